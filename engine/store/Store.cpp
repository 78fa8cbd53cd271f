#include "engine/store/Store.h"

#include <sqlite3.h>

#include <fstream>
#include <limits>
#include <utility>

#include "engine/base/Log.h"

namespace {

bool isThere(const std::filesystem::path& file) {
    std::error_code unknown;
    return std::filesystem::exists(file, unknown);
}

struct Finisher {
    void operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }
};
using Statement = std::unique_ptr<sqlite3_stmt, Finisher>;

Statement prepare(sqlite3* file, const char* sql) {
    sqlite3_stmt* statement = nullptr;
    sqlite3_prepare_v2(file, sql, -1, &statement, nullptr);
    return Statement(statement);
}

int run(sqlite3* file, const char* sql) { return sqlite3_exec(file, sql, nullptr, nullptr, nullptr); }

/// Runs a statement that returns nothing, and resets it for its next values.
int run(const Statement& statement) {
    if (!statement) return SQLITE_ERROR;  // it could not be prepared
    sqlite3_step(statement.get());
    return sqlite3_reset(statement.get());
}

void fill(const Statement& to, int place, std::string_view text) {
    sqlite3_bind_text64(to.get(), place, text.data(), text.size(), SQLITE_STATIC, SQLITE_UTF8);
}
void fill(const Statement& to, int place, std::int64_t number) { sqlite3_bind_int64(to.get(), place, number); }
void fill(const Statement& to, int place, double number) { sqlite3_bind_double(to.get(), place, number); }

std::string textAt(const Statement& row, int column) {
    const void* text = sqlite3_column_blob(row.get(), column);
    const auto size = static_cast<std::size_t>(sqlite3_column_bytes(row.get(), column));
    return text ? std::string(static_cast<const char*>(text), size) : std::string();
}

/// The log of changes is often larger than the file itself. Once they are all in the file, it can go.
bool makeRoom(sqlite3* file) { return file && run(file, "PRAGMA wal_checkpoint(TRUNCATE)") == SQLITE_OK; }

/// The file grows before its log does. So once the log has taken the last room of a disk, it can still be emptied into
/// the file.
bool grow(sqlite3* file) {
    const Statement bytes = prepare(file, "SELECT page_count * page_size FROM pragma_page_count, pragma_page_size");
    sqlite3_step(bytes.get());
    std::int64_t size = sqlite3_column_int64(bytes.get(), 0);
    int exactly = 1;  // byte; without this, SQLite leaves the file as it is
    sqlite3_file_control(file, "main", SQLITE_FCNTL_CHUNK_SIZE, &exactly);
    return sqlite3_file_control(file, "main", SQLITE_FCNTL_SIZE_HINT, &size) == SQLITE_OK;
}

bool isDamage(int result) { return result == SQLITE_CORRUPT || result == SQLITE_NOTADB; }

bool isWhole(sqlite3* file) {
    const Statement check = prepare(file, "PRAGMA quick_check(1)");
    return sqlite3_step(check.get()) != SQLITE_ROW || textAt(check, 0) == "ok";
}

/// Opens a file that cannot be written, nor any helper file beside it. If the last game was killed, its latest changes
/// are still in the log there. Without a helper file, SQLite reads that log only as the file's sole user, without
/// locks.
std::unique_ptr<sqlite3, Store::Closer> openReadOnly(const std::filesystem::path& path) {
    std::string name = "file:";
    for (char c : path.string()) name += c == '%' ? "%25" : c == '?' ? "%3f" : c == '#' ? "%23" : std::string(1, c);
    name += isThere(path.string() + "-wal") ? "?vfs=unix-none" : "?immutable=1";
    sqlite3* file = nullptr;
    sqlite3_open_v2(name.c_str(), &file, SQLITE_OPEN_READONLY | SQLITE_OPEN_URI, nullptr);
    run(file, "PRAGMA locking_mode=EXCLUSIVE");
    return std::unique_ptr<sqlite3, Store::Closer>(file);
}

}  // namespace

void Store::Closer::operator()(sqlite3* file) const { sqlite3_close(file); }

Store::Store(std::filesystem::path file) : path_(std::move(file)) {
    if (path_.empty()) return;
    const int result = begin();
    isTaken_ = result == SQLITE_BUSY;
    if (result == SQLITE_OK || isTaken_) return;
    told(result);
    load(openReadOnly(path_).get());
}

Store::~Store() { save(); }

template <class T>
T Store::get(std::string_view key, T otherwise) const {
    std::scoped_lock hold(lock_);
    const auto found = values_.find(key);
    const T* value = found == values_.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : otherwise;
}

std::int64_t Store::getInt(std::string_view key, std::int64_t otherwise) const { return get(key, otherwise); }
double Store::getFloat(std::string_view key, double otherwise) const { return get(key, otherwise); }
std::string Store::getText(std::string_view key, std::string_view otherwise) const {
    return get(key, std::string(otherwise));
}

void Store::set(std::string_view key, Value value) {
    std::scoped_lock hold(lock_);
    const auto found = values_.find(key);
    if (found == values_.end())
        values_.emplace(key, std::move(value));
    else if (found->second == value)
        return;
    else
        found->second = std::move(value);
    changed_.emplace(key);
}

bool Store::has(std::string_view key) const {
    std::scoped_lock hold(lock_);
    return values_.contains(key);
}

void Store::erase(std::string_view key) {
    std::scoped_lock hold(lock_);
    const auto found = values_.find(key);
    if (found == values_.end()) return;
    values_.erase(found);
    changed_.emplace(key);
}

void Store::secure() {
    std::scoped_lock hold(lock_);
    isVital_ = true;
}

bool Store::save() {
    std::scoped_lock hold(lock_);
    if (!path_.empty() && !changed_.empty()) {
        int result = repaired(file_ ? SQLITE_OK : open());
        if (result == SQLITE_OK) result = write();
        if (isDamage(result) && repaired(result) == SQLITE_OK) result = write();
        if (result != SQLITE_OK && makeRoom(file_.get())) result = write();
        if (result != SQLITE_OK) return told(result);
        isVital_ = false;
        if (std::exchange(troubled_, false)) setMark();
    }
    changed_.clear();
    return true;
}

/// After a power failure, a phone's file may be damaged or empty; then the copy replaces it.
int Store::begin() {
    constexpr int stillClosing = 1000;  // milliseconds, in which the last game may release the file
    int result = open(stillClosing);
    const bool isLost = isDamage(result) || (result == SQLITE_OK && values_.empty());
    if (isLost && isThere(copy())) {
        isDamage(result) ? setAside() : file_.reset();
        std::error_code failed;  // then there is no file, and a new one is begun
        std::filesystem::copy_file(copy(), path_, std::filesystem::copy_options::overwrite_existing, failed);
        result = open();
    }
    result = repaired(result);
    isBehind_ = result != SQLITE_OK || isLost || values_.empty() || !wasMarked();
    if (result != SQLITE_OK) return result;
    setMark();
    if (!values_.empty()) keepCopy();
    return SQLITE_OK;
}

/// Older versions of the game left no mark. This number is in the file since they do.
static bool leavesMark(sqlite3* file) {
    const Statement version = prepare(file, "PRAGMA user_version");
    return sqlite3_step(version.get()) == SQLITE_ROW && sqlite3_column_int(version.get(), 0) == 1;
}

bool Store::wasMarked() const { return !leavesMark(file_.get()) || isThere(mark()); }

void Store::setMark() {
    if (std::ofstream(mark()) && !leavesMark(file_.get())) run(file_.get(), "PRAGMA user_version = 1");
}

/// The last copy stays until the new one is complete.
void Store::keepCopy() {
    const std::filesystem::path fresh = copy().string() + ".new";
    std::error_code failed;
    std::filesystem::remove(fresh, failed);
    const Statement write = prepare(file_.get(), "VACUUM INTO ?");
    const std::string name = fresh.string();
    fill(write, 1, name);
    if (run(write) == SQLITE_OK)
        std::filesystem::rename(fresh, copy(), failed);
    else
        std::filesystem::remove(fresh, failed);
}

int Store::open(int patience) {
    std::error_code ignored;  // a missing folder shows when the file is opened
    std::filesystem::create_directories(path_.parent_path(), ignored);
    sqlite3* opened = nullptr;
    int result = sqlite3_open_v2(path_.c_str(), &opened, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr);
    std::unique_ptr<sqlite3, Closer> file(opened);
    sqlite3_busy_timeout(opened, patience);
    // Only one game at a time uses the file. That avoids the shared index, for which a full disk has no room.
    if (result == SQLITE_OK)
        result = run(opened,
                     "PRAGMA locking_mode=EXCLUSIVE; PRAGMA journal_mode=WAL; PRAGMA synchronous=NORMAL;"
                     "CREATE TABLE IF NOT EXISTS entries(key TEXT PRIMARY KEY, value) WITHOUT ROWID");
    if (result == SQLITE_OK) result = isWhole(opened) ? load(opened) : SQLITE_CORRUPT;
    sqlite3_busy_timeout(opened, 0);
    if (result == SQLITE_OK) file_ = std::move(file);
    return result;
}

/// Takes over the values in the file, except for those that were changed here.
int Store::load(sqlite3* file) {
    const Statement row = prepare(file, "SELECT key, value FROM entries");
    if (!row) return sqlite3_errcode(file);
    std::map<std::string, Value, std::less<>> found;
    int result = SQLITE_OK;
    while ((result = sqlite3_step(row.get())) == SQLITE_ROW) {
        Value& value = found[textAt(row, 0)];
        switch (sqlite3_column_type(row.get(), 1)) {
            case SQLITE_INTEGER: value = sqlite3_column_int64(row.get(), 1); break;
            case SQLITE_FLOAT: value = sqlite3_column_double(row.get(), 1); break;
            case SQLITE_NULL: value = std::numeric_limits<double>::quiet_NaN(); break;  // SQLite stores it as NULL
            default: value = textAt(row, 1);
        }
    }
    if (result != SQLITE_DONE) return result;
    for (auto& [key, value] : found)
        if (!changed_.contains(key)) values_[key] = std::move(value);
    return SQLITE_OK;
}

/// All changes in one transaction: the file has either all of them or none.
int Store::write() {
    run(file_.get(), isVital_ ? "PRAGMA synchronous=FULL" : "PRAGMA synchronous=NORMAL");
    int result = run(file_.get(), "BEGIN IMMEDIATE");
    const Statement put = prepare(file_.get(),
                                  "INSERT INTO entries(key, value) VALUES(?, ?)"
                                  " ON CONFLICT(key) DO UPDATE SET value = excluded.value");
    const Statement drop = prepare(file_.get(), "DELETE FROM entries WHERE key = ?");
    for (const std::string& key : changed_) {
        if (result != SQLITE_OK) break;
        const auto found = values_.find(key);
        const Statement& statement = found == values_.end() ? drop : put;
        fill(statement, 1, key);
        if (found != values_.end()) std::visit([&](const auto& value) { fill(put, 2, value); }, found->second);
        result = run(statement);
    }
    if (result == SQLITE_OK && !grow(file_.get())) result = SQLITE_FULL;
    if (result == SQLITE_OK) result = run(file_.get(), "COMMIT");
    if (result != SQLITE_OK) run(file_.get(), "ROLLBACK");
    return result;
}

/// If the file is damaged, keeps it under another name and opens a new one. Other results are returned as they are.
int Store::repaired(int result) {
    if (!isDamage(result)) return result;
    setAside();
    return open();
}

void Store::setAside() {
    file_.reset();
    std::filesystem::path aside = path_;
    aside += ".damaged";
    for (int i = 2; isThere(aside); ++i) aside.replace_extension(".damaged" + std::to_string(i));
    std::error_code failed;
    std::filesystem::rename(path_, aside, failed);
    if (failed) return;
    std::error_code ignored;  // there may be no log
    std::filesystem::rename(path_.string() + "-wal", aside.string() + "-wal", ignored);
    fault("the store " + path_.string() + " is damaged: it is kept as " + aside.string() + ", and " +
          (values_.empty() && isThere(copy()) ? "that of the last start takes its place" : "a new one is begun"));
    for (const auto& [key, value] : values_) changed_.insert(key);
}

/// Reports once why the file cannot be written; returns false, for `save`.
bool Store::told(int result) {
    if (!troubled_)
        fault("the store " + path_.string() + " cannot be written (" + sqlite3_errstr(result) +
              "): its values stay in memory, and every save tries again");
    std::error_code ignored;  // it is missing if even the start has failed
    std::filesystem::remove(mark(), ignored);
    troubled_ = true;
    return false;
}

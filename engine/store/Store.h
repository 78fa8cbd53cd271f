#pragma once
#include <cstdint>
#include <filesystem>
#include <map>
#include <memory>
#include <mutex>
#include <set>
#include <string>
#include <string_view>
#include <variant>

struct sqlite3;

/// The player's values under fixed keys: whole numbers, floats and texts. Everything is read and written in memory;
/// `save`, called at the end of each frame, writes the frame's changes to the file in one go, so that a process killed
/// at any moment loses at most its last frame. Errors with the file are reported once and lose nothing: the values stay
/// in memory, and every later save tries again. Each start makes a copy beside the file, which replaces it if it comes
/// back damaged or empty. May be called from any thread of the game.
class Store {
public:
    /// Without a file, the values only live as long as the store.
    explicit Store(std::filesystem::path file = {});
    ~Store();
    Store(const Store&) = delete;
    Store& operator=(const Store&) = delete;

    // The value under the key, or `otherwise` when there is none of that type.
    std::int64_t getInt(std::string_view key, std::int64_t otherwise = 0) const;
    double getFloat(std::string_view key, double otherwise = 0) const;
    std::string getText(std::string_view key, std::string_view otherwise = {}) const;

    void setInt(std::string_view key, std::int64_t value) { set(key, value); }
    void setFloat(std::string_view key, double value) { set(key, value); }
    void setText(std::string_view key, std::string_view value) { set(key, std::string(value)); }

    /// Whether another running game uses the file: each would undo what the other saves.
    bool isTaken() const { return isTaken_; }
    /// Whether the last game may have known more than what was found at this start: the file was new, lost or damaged,
    /// or could not be written in the end.
    bool isBehind() const { return isBehind_; }
    /// Whether changes cannot be saved at the moment, perhaps since the disk is full.
    bool isFailing() const { return troubled_; }

    bool has(std::string_view key) const;
    void erase(std::string_view key);

    /// Writes what changed since the last save. False if that failed; the next save tries again.
    bool save();
    /// After a power failure, the saves of the last seconds may be gone. The next one will not be, nor those before it.
    /// That takes some milliseconds, so it is only for what the player must not lose.
    void secure();

    struct Closer {
        void operator()(sqlite3* file) const;
    };

private:
    using Value = std::variant<std::int64_t, double, std::string>;

    template <class T>
    T get(std::string_view key, T otherwise) const;
    void set(std::string_view key, Value value);

    // Each returns SQLite's result code.
    int begin();
    int open(int patience = 0);
    int load(sqlite3* file);
    int write();
    int repaired(int result);

    std::filesystem::path copy() const { return path_.string() + ".last"; }
    /// An empty file that is there as long as all changes are saved. Once a disk is full, a file can still be removed.
    /// A phone's backup should leave it out. Then the game knows when the backup has brought back an older store.
    std::filesystem::path mark() const { return path_.string() + ".saved"; }
    bool wasMarked() const;
    void setMark();
    void keepCopy();
    void setAside();
    bool told(int result);

    const std::filesystem::path path_;
    mutable std::mutex lock_;
    std::map<std::string, Value, std::less<>> values_;
    std::set<std::string, std::less<>> changed_;  ///< keys that were set or erased since the file was last written
    bool isVital_ = false;                        ///< see `secure`
    std::unique_ptr<sqlite3, Closer> file_;       ///< none while it cannot be opened
    bool isTaken_ = false, isBehind_ = false;
    bool troubled_ = false;  ///< the last save failed, and that was reported
};

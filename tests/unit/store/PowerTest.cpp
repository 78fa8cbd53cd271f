#include <gtest/gtest.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <map>

#include "engine/store/Store.h"
#include "tests/Folder.h"

namespace fs = std::filesystem;

/// The files as the disk has them. What was written since then is lost in a power failure.
static std::map<std::string, std::string>& disk() {
    static thread_local std::map<std::string, std::string> files;
    return files;
}

/// SQLite calls this to have a file written to the disk at once.
extern "C" int fdatasync(int file) {
    const fs::path path = fs::read_symlink("/proc/self/fd/" + std::to_string(file));
    std::ifstream in(path, std::ios::binary);
    if (!fs::is_directory(path)) disk()[path.filename()] = std::string(std::istreambuf_iterator<char>(in), {});
    return static_cast<int>(syscall(SYS_fdatasync, file));
}

TEST(Store, APowerFailureTakesNothingThatWasSecured) {
    const Folder folder, after;
    disk().clear();
    Store store(folder / "store");
    store.setInt("score", 10);
    store.save();
    store.setInt("coins", 500);
    store.secure();
    store.save();
    store.setInt("coins", 501);
    store.save();
    for (const auto& [name, content] : disk())
        if (fs::exists(folder / name.c_str())) std::ofstream(after / name.c_str(), std::ios::binary) << content;

    const Store left(after / "store");
    EXPECT_EQ(left.getInt("score"), 10);
    EXPECT_EQ(left.getInt("coins"), 500) << "501 shows that this test does not see what is lost";
}

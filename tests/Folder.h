#pragma once
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <string>

/// An empty folder that is removed at the end of the test.
class Folder {
public:
    Folder() {
        std::string name = std::filesystem::temp_directory_path() / "vantra-XXXXXX";
        path_ = mkdtemp(name.data());
    }
    ~Folder() { std::filesystem::remove_all(path_); }
    Folder(const Folder&) = delete;
    Folder& operator=(const Folder&) = delete;

    const std::filesystem::path& path() const { return path_; }
    std::filesystem::path operator/(const char* name) const { return path_ / name; }

private:
    std::filesystem::path path_;
};

/// Makes a folder and its files read-only. Root could write them anyway, so a test that runs as root becomes `nobody`.
class ReadOnly {
public:
    explicit ReadOnly(std::filesystem::path folder) : folder_(std::move(folder)) {
        allow(0555, 0444);
        if (getuid() == 0 && seteuid(65534) != 0) std::abort();
    }
    ~ReadOnly() {
        if (getuid() == 0 && seteuid(0) != 0) std::abort();
        allow(0755, 0644);
    }
    ReadOnly(const ReadOnly&) = delete;
    ReadOnly& operator=(const ReadOnly&) = delete;

private:
    void allow(int forFolder, int forFiles) {
        for (const auto& file : std::filesystem::directory_iterator(folder_))
            std::filesystem::permissions(file, std::filesystem::perms(forFiles));
        std::filesystem::permissions(folder_, std::filesystem::perms(forFolder));
    }

    std::filesystem::path folder_;
};

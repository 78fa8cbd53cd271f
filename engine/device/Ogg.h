#pragma once
#include <filesystem>
#include <memory>
#include <optional>
#include <string>

/// The samples of an Ogg file, one moment after the other. The file lies in memory, so nobody waits for a disk.
class Ogg {
public:
    /// None when it cannot be read, which is told.
    static std::unique_ptr<Ogg> open(const std::filesystem::path& file);
    ~Ogg();

    float seconds() const;
    int rate() const;
    /// The next moment as the left and the right ear hear it; none at the end.
    std::optional<vec2> next();
    void rewind();

private:
    Ogg();
    struct Reader;
    std::unique_ptr<Reader> reader_;
};

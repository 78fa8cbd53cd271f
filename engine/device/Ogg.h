#pragma once
#include <filesystem>
#include <memory>
#include <optional>
#include <string>

#include "engine/base/Maths.h"

/// Decodes an Ogg file sample by sample. The file is held in memory, so playing never waits for the disk.
class Ogg {
public:
    /// None when the file cannot be read, which is reported.
    static std::unique_ptr<Ogg> open(const std::filesystem::path& file);
    ~Ogg();

    float seconds() const;
    int rate() const;
    /// The next sample, left and right; none at the end.
    std::optional<vec2> next();
    void rewind();

private:
    Ogg();
    struct Reader;
    std::unique_ptr<Reader> reader_;
};

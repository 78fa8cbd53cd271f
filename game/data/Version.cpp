/*
 * Splits a version text at its dots into whole numbers and compares versions by these.
 */
#include "game/data/Version.h"

#include "engine/base/Parse.h"

Version::Version(std::string text) : versionWithDot_(std::move(text)) {
    std::vector<int> codes;
    for (std::string_view part : split(versionWithDot_, '.'))
        if (!parse(part, codes.emplace_back())) return;
    // Set only after every part was read, so no half-read version gets compared.
    codes_ = std::move(codes);
}

std::partial_ordering Version::operator<=>(const Version& other) const {
    if (!codes_ || !other.codes_) return std::partial_ordering::unordered;
    return *codes_ <=> *other.codes_;
}

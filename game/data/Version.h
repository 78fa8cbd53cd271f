#pragma once
#include <compare>
#include <optional>
#include <string>
#include <vector>

/// A version number such as "1.0.56", compared part by part: 1.9 < 1.10 < 1.10.0. If a part is not a whole number,
/// every comparison except "not equal" is false.
class Version {
public:
    explicit Version(std::string text);

    /// False when the text is no version.
    bool isKnown() const { return codes_.has_value(); }
    const std::string& VersionWithDot() const { return versionWithDot_; }

    std::partial_ordering operator<=>(const Version& other) const;
    bool operator==(const Version& other) const { return std::is_eq(*this <=> other); }

private:
    std::string versionWithDot_;
    std::optional<std::vector<int>> codes_;
};

#pragma once
#include <compare>
#include <optional>
#include <string>
#include <vector>

/// A version number such as "1.0.56", ordered part by part: 1.9 < 1.10 < 1.10.0. One that has other parts than whole
/// numbers stands in no order to any: every comparison with it is false, but for "is another one".
class Version {
public:
    explicit Version(std::string text);

    const std::string& VersionWithDot() const { return versionWithDot_; }

    std::partial_ordering operator<=>(const Version& other) const;
    bool operator==(const Version& other) const { return std::is_eq(*this <=> other); }

private:
    std::string versionWithDot_;
    std::optional<std::vector<int>> codes_;
};

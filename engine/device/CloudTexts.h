#pragma once
#include <string>
#include <string_view>

/// Named sections of configuration that the game's maker keeps in the cloud and the phone fetches. A desktop has none.
class CloudTexts {
public:
    virtual ~CloudTexts() = default;

    /// Empty when there is no such section.
    virtual std::string section(int /*kind*/, std::string_view /*name*/) { return ""; }
    /// Sections come in this language ("en"), or in `otherwise` when they lack it.
    virtual void setLanguage(std::string_view /*language*/, std::string_view /*otherwise*/) {}
};

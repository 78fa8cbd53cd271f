#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

/// Builds the texts in which managers describe themselves to developers: entries with an optional prefix, each followed
/// by a line mark.
class StringBuffer {
public:
    static constexpr std::string_view SPACE = "   ";
    static constexpr std::string_view ChangeLine = "--->";

    StringBuffer() = default;
    explicit StringBuffer(std::string_view space) : space_(space) {}

    bool AddChangeLine = true;
    std::string Key;

    StringBuffer& append(std::string_view value = {}) {
        text_.append(space_).append(value);
        if (AddChangeLine) text_ += ChangeLine;
        return *this;
    }
    StringBuffer& append(const char* value) { return append(std::string_view(value)); }
    const std::string& getMessage() const { return text_; }

    // Kept for others: the game itself calls none of these
    StringBuffer& append(std::int64_t value) { return append(std::to_string(value)); }
    StringBuffer& append(int value) { return append(std::to_string(value)); }
    StringBuffer& append(float value) { return append(std::to_string(value)); }
    StringBuffer& append(bool value) { return append(value ? "True" : "False"); }
    StringBuffer& append(const StringBuffer& other) {
        text_ += other.text_;
        return *this;
    }
    StringBuffer& appendNotChange(std::string_view value) {
        text_ += value;
        return *this;
    }
    void setSpace(std::string_view space) { space_ = space; }
    void clear() { text_.clear(); }
    std::size_t len() const { return text_.size(); }
    bool isEmpty() const { return text_.empty(); }
    StringBuffer& addColor(std::string_view colour) {
        return appendNotChange("-><color=#" + std::string(colour) + ">");
    }
    StringBuffer& appendOfColor(std::string_view content, std::string_view colour) {
        return append("-><color=#" + std::string(colour) + ">" + std::string(content) + "</color>");
    }
    /// Leaves out line ends, because the log adds its own.
    void setIsLog(std::string_view key) {
        AddChangeLine = false;
        Key = key;
    }
    StringBuffer& closeColor() { return appendNotChange("</color>"); }
    std::string getMessageOfReplaceLine() const;
    std::string getMessageOfNotChange() const;  ///< without the line marks
    /// Splits a text into pieces of 40 characters; the last one may be shorter.
    static std::vector<std::string> getStringLst(std::string_view text);

private:
    std::string text_, space_;
};

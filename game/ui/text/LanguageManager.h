#pragma once
#include <map>
#include <string>
#include <string_view>
#include <unordered_map>

#include "game/core/Language.h"
#include "game/core/Singleton.h"

/// Gives every text of the game in the player's language, by its id in `assets/CSV/language`. All languages are loaded
/// once; changing the language only changes where texts are looked up.
class LanguageManager : public Singleton<LanguageManager> {
public:
    /// Settles the language, the saved one before the device's, and loads the texts. Once, at the start.
    void OnStart();

    /// The text, or a text that shows what is missing.
    std::string getLanguageByTID(TextId tid) const;
    /// The same with "<n" as line breaks.
    std::string getLanguageByTIDWithLine(TextId tid) const;

    int getLanguageType() const { return type_; }
    /// Saves nothing and refreshes nothing: the settings do both.
    void setLanguageType(int code);
    /// Lets everything on the screen read its texts again.
    void updateUILanguage();

private:
    using Texts = std::unordered_map<std::string, std::string>;
    void LoadData();
    const std::string* find(TextId tid) const;
    std::string missing(TextId tid) const;

    int type_ = eLanguageEnglish;
    std::map<int, Texts> data_;  // by language code
};

/// A text in the player's language: `text("quit"_tid)`.
std::string text(TextId id);

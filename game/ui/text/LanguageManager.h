#pragma once
#include <map>
#include <string>
#include <string_view>
#include <unordered_map>

#include "game/core/Language.h"
#include "game/core/Singleton.h"

/// Finds the texts of the game in the player's language, by their ids in `assets/CSV/language`. All languages are
/// loaded once, so a change of language takes effect at once.
class LanguageManager : public Singleton<LanguageManager> {
public:
    /// Chooses the saved language or, if there is none, the device's, and loads the texts. Called once at the start.
    void OnStart();

    /// The text for an id. If it is missing, returns a text that says so.
    std::string getLanguageByTID(TextId tid) const;
    /// The same, with "<n" replaced by line breaks.
    std::string getLanguageByTIDWithLine(TextId tid) const;

    int getLanguageType() const { return type_; }
    /// Only changes the language. The settings also save it and update the screen.
    void setLanguageType(int code);
    /// Updates all texts on the screen.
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

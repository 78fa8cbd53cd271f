/*
 * Chooses the game's language and looks up its texts. OnStart settles the saved language, applies
 * it and then loads the texts of all languages, so a later setLanguageType needs no new reading.
 * Lookups use the current language and the text's ID, and a miss returns a visible placeholder.
 * Changing the language does not refresh what is on screen; updateUILanguage does that.
 */
#include "game/core/LanguageManager.h"

#include <algorithm>
#include <array>

#include "engine/base/Parse.h"
#include "engine/draw/Font.h"
#include "engine/widget/Label.h"
#include "game/core/Debugger.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameLogic.h"
#include "game/core/NativeDataManager.h"
#include "game/data/Table.h"
#include "game/match/GameValues.h"
#include "game/platform/DeviceHelper.h"

namespace {

struct Language {
    int code;
    std::string_view name;
    std::string_view font;
};

// The order is that of the table's columns, because LoadData finds the language by position.
constexpr std::array<Language, 8> columns{{{eLanguageChineseSimplified, "ChineseSimplified", "zh_cn"},
                                           {eLanguageEnglish, "English", "en"},
                                           {eLanguagePortuguese, "Portuguese", "pt"},
                                           {eLanguageSpanish, "Spanish", "es"},
                                           {eLanguageRussian, "Russian", "ru"},
                                           {eLanguageChineseTraditional, "ChineseTraditional", "zh_tw"},
                                           {eLanguageJapanese, "Japanese", "ja"},
                                           {eLanguageKorean, "Korean", "ko"}}};

const Language* languageOf(int code) {
    const auto found = std::ranges::find(columns, code, &Language::code);
    return found == columns.end() ? nullptr : &*found;
}

/// The game's language for a device that speaks `code`.
int nearest(int code) {
    // This code is not among the columns, so without this line such a device would get English.
    if (code == eLanguageChinese) return eLanguageChineseSimplified;
    return languageOf(code) ? code : eLanguageEnglish;
}

}  // namespace

void LanguageManager::OnStart() {
    NativeDataManager& saved = *NativeDataManager::Instance();
    // 0 means that no language is saved yet. Only then is the device asked, so a saved choice
    // outlives a change of the phone's language.
    if (saved.GetLanguage() == 0) saved.SetLanguage(nearest(DeviceHelper::systemLanguage()));
    setLanguageType(saved.GetLanguage());
    LoadData();
}

void LanguageManager::LoadData() {
    constexpr int headerLines = 4;
    constexpr std::size_t idColumn = 1, firstLanguage = 3;
    std::size_t width = 0;
    for (const Table::Row& row : Table("CSV/language", 0)) {
        if (row.line == 0) width = std::min(row.size(), firstLanguage + columns.size());
        if (row.line < headerLines) continue;
        // Column 3 is simplified Chinese, column 4 English. If an ID occurs twice, the later row
        // wins.
        for (std::size_t column = firstLanguage; column < width; ++column)
            data_[columns[column - firstLanguage].code].insert_or_assign(std::string(row[idColumn]), row[column]);
    }
    Game::current().log().info("data length : " + std::to_string(width));
}

const std::string* LanguageManager::find(std::string_view tid) const {
    const auto texts = data_.find(type_);
    if (texts == data_.end()) return nullptr;
    const auto text = texts->second.find(std::string(tid));
    return text == texts->second.end() ? nullptr : &text->second;
}

std::string LanguageManager::missing(std::string_view tid) const {
    const Language* language = languageOf(type_);
    std::string text = "无" + (language ? std::string(language->name) : std::to_string(type_));
    // The ID is added only if the language has texts at all: "无English - quitGameOver" means one
    // missing text, "无English" a language that was not loaded.
    if (data_.contains(type_)) text.append(" - ").append(tid);
    Debugger::Log(text);
    return text;
}

std::string LanguageManager::getLanguageByTID(std::string_view tid) const {
    const std::string* text = find(tid);
    return text ? *text : missing(tid);
}

std::string LanguageManager::getLanguageByTIDWithLine(std::string_view tid) const {
    const std::string* text = find(tid);
    // The table writes a line break as "<n", so "A<nB" becomes two lines.
    return text ? replaced(*text, "<n", "\n") : missing(tid);
}

void LanguageManager::setLanguageType(int code) {
    DeviceHelper::pullCloudDataByLanguage(code, eLanguageEnglish);
    type_ = code;
    // An unsupported code gets the English font but stays in `type_`, so its lookups return
    // placeholders.
    const Language* language = languageOf(code);
    game().part<Fonts>().choose(language ? language->font : "en");
}

void LanguageManager::updateUILanguage() {
    EventDispatcher::shared().InvokeEvent(eEventRefreshLanguage);
    // The label is skipped if it is not set or has no Label component.
    Object* quit = GameValues::Instance()->quitBtnLabel.get();
    if (Label* label = quit ? quit->get<Label>() : nullptr) label->setText(getLanguageByTID("quitGameOver"));
}

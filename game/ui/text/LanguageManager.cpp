/*
 * Keeps one map of texts for each language code and looks ids up in the map of the current
 * `type_`. The start settles the saved code, applies it and then loads the table; a lookup before
 * that finds no map and returns a placeholder. A later change of language replaces `type_` and the
 * font without loading the table again, and `updateUILanguage` then sends the event on which
 * listeners fetch their texts anew.
 */
#include "game/ui/text/LanguageManager.h"

#include "engine/base/Parse.h"
#include "engine/draw/text/Font.h"
#include "engine/widget/Label.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameValues.h"
#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/core/debug/Debugger.h"
#include "game/core/text/Table.h"
#include "game/platform/DeviceHelper.h"

template class Singleton<LanguageManager>;

/// The supported language that is closest to `code`.
static int nearest(int code) {
    // Tested first, so the general code for Chinese always becomes Simplified. Any other
    // unsupported code becomes English.
    if (code == eLanguageChinese) return eLanguageChineseSimplified;
    return languageOf(code) ? code : eLanguageEnglish;
}

void LanguageManager::OnStart() {
    // This also replaces a saved code that is not supported. The choice is saved at once, so the
    // device's language is not consulted again while that code stays valid.
    if (!languageOf(saved().GetLanguage())) saved().SetLanguage(nearest(DeviceHelper::systemLanguage()));
    setLanguageType(saved().GetLanguage());
    LoadData();
}

void LanguageManager::LoadData() {
    constexpr int headerLines = 4;
    constexpr std::size_t idColumn = 1, firstLanguage = 3;
    const Table table("CSV/language", 0);
    // The first row sets the width. An empty table gives 0, and the loop below does not run.
    const std::size_t width = table.begin() == table.end() ? 0 : table.begin()->size();
    Log& log = game().log();
    log.info("data length : " + std::to_string(width));
    // Columns belong to languages by position: column 3 to `languages[0]`, column 4 to
    // `languages[1]`. The order of `languages` must therefore match the table. Surplus columns are
    // ignored, and languages without a column get no map.
    for (std::size_t column = firstLanguage; column < std::min(width, firstLanguage + languages.size()); ++column) {
        log.info("j : " + std::to_string(column));
        Texts& texts = data_[languages[column - firstLanguage].code];
        // If an id occurs twice, the later row wins.
        for (const Table::Row& row : table)
            if (row.line >= headerLines) texts.insert_or_assign(std::string(row[idColumn]), row[column]);
    }
}

const std::string* LanguageManager::find(TextId tid) const {
    const auto texts = data_.find(type_);
    if (texts == data_.end()) return nullptr;
    const auto text = texts->second.find(std::string(tid));
    // The pointer leads into `data_`, so it must not be kept across a change of that entry.
    return text == texts->second.end() ? nullptr : &text->second;
}

std::string LanguageManager::missing(TextId tid) const {
    const Language* language = languageOf(type_);
    std::string text = "无" + (language ? std::string(language->name) : std::to_string(type_));
    // The id is added only if the language has a map. A placeholder without an id thus means that
    // the whole language is absent.
    if (data_.contains(type_)) text.append(" - ").append(tid);
    Debugger::Log(text);
    return text;
}

std::string LanguageManager::getLanguageByTID(TextId tid) const {
    const std::string* text = find(tid);
    return text ? *text : missing(tid);
}

std::string LanguageManager::getLanguageByTIDWithLine(TextId tid) const {
    const std::string* text = find(tid);
    return text ? replaced(*text, "<n", "\n") : missing(tid);
}

void LanguageManager::setLanguageType(int code) {
    DeviceHelper::pullCloudDataByLanguage(code, eLanguageEnglish);
    type_ = code;
    // The font follows the nearest supported code, while `type_` keeps the code as given.
    game().part<Fonts>().choose(DeviceHelper::getLanguageStr(nearest(code)));
}

void LanguageManager::updateUILanguage() {
    EventDispatcher::shared().InvokeEvent(eEventRefreshLanguage);
    Object* quit = GameValues::Instance()->quitBtnLabel.get();
    if (Label* label = quit ? quit->get<Label>() : nullptr) label->setText(getLanguageByTID("quitGameOver"_tid));
}

std::string text(TextId id) { return LanguageManager::Instance()->getLanguageByTID(id); }

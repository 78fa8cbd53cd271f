#pragma once
#include <algorithm>
#include <array>
#include <string_view>

/// Language codes as the device reports them. Everything that stores or sends a language uses these codes.
enum SystemLanguage {
    eLanguageChinese = 6,  ///< script not specified; only ever read from the device
    eLanguageEnglish = 10,
    eLanguageJapanese = 22,
    eLanguageKorean = 23,
    eLanguagePortuguese = 28,
    eLanguageRussian = 30,
    eLanguageSpanish = 34,
    eLanguageChineseSimplified = 40,
    eLanguageChineseTraditional = 41,
};

/// The languages in the order of the text table's columns.
enum ELanguageType { eCN = 1, eEN, eBaXi, eES, eRU, eCN_TR, eJP, eKR, eEND };

/// A language that the game supports.
struct Language {
    SystemLanguage code;
    std::string_view name;
    std::string_view tag;  ///< used by the device, fonts and the maker's cloud
};

/// In the order of `ELanguageType`.
inline constexpr std::array<Language, eEND - eCN> languages{
    {{eLanguageChineseSimplified, "ChineseSimplified", "zh_cn"},
     {eLanguageEnglish, "English", "en"},
     {eLanguagePortuguese, "Portuguese", "pt"},
     {eLanguageSpanish, "Spanish", "es"},
     {eLanguageRussian, "Russian", "ru"},
     {eLanguageChineseTraditional, "ChineseTraditional", "zh_tw"},
     {eLanguageJapanese, "Japanese", "ja"},
     {eLanguageKorean, "Korean", "ko"}}};

/// Null for a language that the game does not support.
constexpr const Language* languageOf(int code) {
    const auto* found = std::ranges::find(languages, code, &Language::code);
    return found == languages.end() ? nullptr : found;
}

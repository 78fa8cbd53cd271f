/*
 * Checks which language the texts start in and how they are looked up. `OnStart` takes the stored
 * language if there is one, otherwise that of the device, and stores what it picked; a later
 * change of the type switches the texts alone.
 */
#include "game/core/NativeDataManager.h"
#include "game/ui/text/LanguageManager.h"
#include "tests/unit/platform/Phone.h"

using LanguageTest = Phone;

TEST_F(LanguageTest, BeginsInTheLanguageOfTheDevice) {
    struct Case {
        const char* device;
        int code;
        const char* text;  // the text "quit"
    };
    // An unsupported language falls back to English, a region as in "es_MX" does not matter, and
    // "zh" alone means simplified characters.
    for (const auto& [device, code, text] : {Case{"fr", eLanguageEnglish, "Press again to close the game"},
                                             Case{"es_MX", eLanguageSpanish, "Pulsa otra vez para cerrar el juego"},
                                             Case{"zh", eLanguageChineseSimplified, "再按一次关闭游戏"},
                                             Case{"ja", eLanguageJapanese, "もう一度押すとゲームを終了します"}}) {
        SCOPED_TRACE(device);
        // Each case needs a new game, because a language stored by the one before would win over
        // the device's.
        Game fresh;
        ScriptedPhone::in(fresh).language = device;
        LanguageManager::Instance()->OnStart();
        EXPECT_EQ(LanguageManager::Instance()->getLanguageType(), code);
        EXPECT_EQ(NativeDataManager::Instance()->GetLanguage(), code);
        EXPECT_EQ(LanguageManager::Instance()->getLanguageByTID("quit"_tid), text);
    }
}

TEST_F(LanguageTest, KeepsThePlayersChoiceAndMarksMissingTexts) {
    // Has to be stored before `OnStart`, which reads it.
    NativeDataManager::Instance()->SetLanguage(eLanguageChineseTraditional);
    LanguageManager& texts = *LanguageManager::Instance();
    texts.OnStart();
    EXPECT_EQ(texts.getLanguageByTID("quit"_tid), "再按一次關閉遊戲");
    texts.setLanguageType(eLanguageRussian);
    EXPECT_EQ(texts.getLanguageByTID("quit"_tid), "Нажмите ещё раз, чтобы закрыть игру");
    EXPECT_EQ(NativeDataManager::Instance()->GetLanguage(), eLanguageChineseTraditional) << "the settings save it";
    texts.setLanguageType(eLanguageEnglish);
    // A missing text yields a visible marker with the language and the key instead of an empty
    // string.
    EXPECT_EQ(texts.getLanguageByTID("nowhere"_tid), "无English - nowhere");
}

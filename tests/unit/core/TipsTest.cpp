/*
 * Checks what the player is told on the screen and for how long: short toasts, team messages and
 * banners about skills. `TipsManager` puts them all under one panel, whose children `shown` joins
 * into one text, and the tests let time pass and read that text again. Toasts stand together and
 * push one another up, whereas banners queue and show one at a time.
 */
#include "engine/widget/Label.h"
#include "engine/widget/Panels.h"
#include "engine/widget/Sprite.h"
#include "game/combat/SkillManager.h"
#include "game/core/GameConfigs.h"
#include "game/core/GameValues.h"
#include "game/core/Notices.h"
#include "game/data/UserDataManager.h"
#include "game/ui/text/LanguageManager.h"
#include "game/ui/tips/TeamTipsEasy.h"
#include "game/ui/tips/TipsManager.h"
#include "tests/unit/platform/Phone.h"

struct TipsTest : Phone {
    TipsManager& tips = *TipsManager::Instance();
    Object& panel = game.world().addObject("Tips");

    void SetUp() override {
        LanguageManager::Instance()->OnStart();
        tips.OnStart();
        panel.add<Panel>();
        // Messages become children of this object, which is why `shown` can find them there.
        GameValues::Instance()->UITipsPanel = GameValues::Instance()->UIRoot = panel;
        UserDataManager::Instance()->setIsFirstGame();  // the first match is over
    }
    // Oldest first, with the first label of each message; an empty panel gives an empty text.
    std::string shown() const {
        std::string all;
        for (const Object* toast : panel.children())
            all += (all.empty() ? "" : ", ") + toast->getInChildren<Label>()->text();
        return all;
    }
};

TEST_F(TipsTest, AtMostThreeToastsShowAndOlderOnesMakeRoom) {
    tips.showTipOnce("alone", {0, 0, 0});
    // The two waits pin the life of a short toast between 1.7 and 2 s.
    wait(1.7);
    EXPECT_EQ(shown(), "alone");
    wait(0.3);
    EXPECT_EQ(shown(), "");

    for (const char* text : {"one", "two", "three", "four"}) tips.showTipOnce(text, {0, 0, 0});
    // The fourth toast drives out the oldest one at once, without waiting for its time to end.
    EXPECT_EQ(shown(), "two, three, four");
    const auto height = [&](int toast) { return panel.children()[toast]->transform().position().y; };
    EXPECT_EQ(height(0) - height(1), 10);
    wait(0.5);
    EXPECT_NEAR(panel.children()[0]->transform().alpha(), 0.7f, 0.03f) << "still readable";
    wait(1.8);
    EXPECT_EQ(shown(), "");
}

TEST_F(TipsTest, LongToastsStayUntilTheyAreRead) {
    // Seconds, each checked 0.2 before and after. The time follows characters and script, not
    // bytes: 54 English characters need 5.1, 44 Russian ones 4.4, but 25 Japanese ones already
    // 4.9.
    for (const auto& [text, needed] : {std::pair{"Try again", 2.1},
                                       {"The store is not available right now. Try again later.", 5.1},
                                       {"Магазин сейчас недоступен. Попробуйте позже.", 4.4},
                                       {"現在ショップを利用できません。あとでお試しください", 4.9}}) {
        tips.showTipOnce(text, {0, 0, 0});
        wait(needed - 0.2);
        EXPECT_EQ(shown(), text);
        wait(0.4);
        EXPECT_EQ(shown(), "") << text;
    }
}

TEST_F(TipsTest, OlderToastsMakeMoreRoomOnLargerScreens) {
    game.part<Panels>().setScreen({2560, 1440});
    for (const char* text : {"one", "two"}) tips.showTipOnce(text, {0, 0, 0});
    // Twice the 10 of the smaller screen at first; the older toast then glides on to about 100.
    EXPECT_EQ(panel.children()[0]->transform().position().y, 20);
    wait(0.5);
    EXPECT_NEAR(panel.children()[0]->transform().position().y, 100, 4);
}

TEST_F(TipsTest, TellPlayerShowsAToast) {
    tellPlayer("server_tips_signal_weak"_tid);
    EXPECT_EQ(shown(), LanguageManager::Instance()->getLanguageByTID("server_tips_signal_weak"_tid));
}

TEST_F(TipsTest, NoToastSaysThatTheNetworkIsMissingWhileThereIsOne) {
    const std::string text = LanguageManager::Instance()->getLanguageByTID("no_network_connection"_tid);
    settings("server = http://localhost:1");
    tips.showTipOnce(text, {0, 0, 0});
    EXPECT_EQ(shown(), "") << "there is a network";
    // The last argument shows the text even though there is a network.
    tips.showTipOnce(text, {0, 0, 0}, true);
    EXPECT_EQ(shown(), text);
    // Lets the forced toast vanish, or the next check would find it instead of a new one.
    wait(3);
    phone.online = false;
    tips.showTipOnce(text, {0, 0, 0});
    EXPECT_EQ(shown(), text);
}

TEST_F(TipsTest, ALongSkillDescriptionTakesTwoLines) {
    SkillManager::Instance()->initCSV();
    const std::string text = LanguageManager::Instance()->getLanguageByTID("skill_content_des_8"_tid);
    // Narrow enough to force the description onto a second line.
    GameConfigs::shared().width = 100;
    tips.showTips(9);
    const auto lines = panel.allInChildren<Label>();
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_TRUE(lines[1]->object().isShown());
    // Joined without a space, so the break must not lose a character.
    EXPECT_TRUE((lines[0]->text() + lines[1]->text()).ends_with("[-]: " + text));
    EXPECT_EQ(panel.getInChildren<Sprite>()->size().y, 59);
}

TEST_F(TipsTest, EachTeamMessageVanishesByItselfOnceItIsRead) {
    const std::string unknown = "That didn't work. Try again.";
    tips.showTeamTips(TeamTipsEasy::isFull);
    wait(1);
    // A number without a message of its own gets the general text.
    tips.showTeamTips(9);
    wait(1);
    EXPECT_TRUE(shown().ends_with(", " + unknown));
    // At 2.4 s the first message is gone, while the second, 1 s younger, still stands.
    wait(0.4f);
    EXPECT_EQ(shown(), unknown);
    wait(1.6f);
    EXPECT_EQ(shown(), "");
}

TEST_F(TipsTest, BannersShowOneAfterAnother) {
    SkillManager::Instance()->initCSV();
    tips.showTips(1);
    tips.showTips(999'999);  // no such skill: its banner must not block the next
    tips.showTips(9);
    // The other two are waiting, not stacked.
    ASSERT_EQ(panel.children().size(), 1u);
    const std::string first = shown();
    wait(2.7);
    EXPECT_NE(shown(), first);
    wait(2.7);
    // Skill 9 is up 5.4 s after the start, and at 8.1 s the panel is empty.
    EXPECT_NE(shown().find("[1abcf1]"), std::string::npos);
    wait(2.7);
    EXPECT_EQ(shown(), "");
}

TEST_F(TipsTest, TheBannerOfAFoundSkillStaysUntilItIsRead) {
    SkillManager::Instance()->initCSV();
    // With `true` the banner outlasts 3.5 s, whereas the ordinary first one above has made way by
    // 2.7 s.
    tips.showTips(95, true);
    EXPECT_EQ(shown(), "[1abcf1]Bomb Bee[-]: Drops bombs on rivals nearby");
    wait(3.5);
    EXPECT_NE(shown(), "");
    wait(0.3);
    EXPECT_EQ(shown(), "");
}

/*
 * Drives the dialog TeamTipsSelected by taps in a running game with a test server: what each
 * question shows, what its opener is told, and how a watched video gives diamonds. SetUp syncs the
 * player first; ask then opens a dialog and gathers its answers in told, which the tests compare
 * at the end. Widgets are waited for before they are tapped.
 */
#include <gtest/gtest.h>

#include "engine/widget/Label.h"
#include "engine/widget/Sight.h"
#include "game/ui/UIManager.h"
#include "game/ui/tips/TeamTipsSelected.h"
#include "tests/Finger.h"
#include "tests/unit/visits/Visit.h"

namespace {

using enum TeamTipsSelected::Question;
constexpr int no = TeamTipsSelected::no, yes = TeamTipsSelected::yes;

/// A player with 5 diamonds in the lobby, and what the confirm dialog has reported to its opener.
struct ConfirmTest : testing::Test {
    // The order matters: visit is built from player and server, so both must exist before it and
    // be destroyed after it.
    const LearntPlayer player;
    const GameServer server;
    Visit visit{player, &server};
    using Told = std::vector<std::pair<int, int>>;
    Told told;

    void SetUp() override {
        ASSERT_TRUE(visit.untilSynced());
        profile().setDiamondNum(5);
    }
    TeamTipsSelected& ask(TeamTipsSelected::Question question) {
        auto* dialog = UIManager::open<TeamTipsSelected>(UI_TeamSelectTips);
        dialog->setTips(question);
        dialog->setButtonCallback([this](int about, int button) {
            EXPECT_FALSE(UIManager::GetUI(UI_TeamSelectTips)) << "it closes first";
            told.push_back({about, button});
        });
        return *dialog;
    }
    /// Opens the dialog as a shop does when the player cannot afford a hero.
    TeamTipsSelected& askForDiamonds() {
        TeamTipsSelected& dialog = ask(moreDiamonds);
        dialog.Button_FreeVido->show();
        dialog.Button_RtBy->show();
        dialog.Button_ok->hide();
        return dialog;
    }
    bool untilSeen(std::string_view widget) {
        return visit.until([widget] { return findWidget(widget) != nullptr; });
    }
    // The tests take an empty answer for a tap that worked; any other text shows up in the failed
    // check.
    std::string tap(std::string_view button) { return finger::tap(visit.game, "bg/" + std::string(button)); }
    void setVideos(int left) { server.setAccount(DeviceHelper::getDeviceId(), {{"videos", left}}); }
};

TEST_F(ConfirmTest, AsksAndReportsTheAnswer) {
    ask(leaveTeam);
    ASSERT_TRUE(untilSeen("Label_Leave"));
    EXPECT_FALSE(findWidget("Label_Dissolve"));
    EXPECT_EQ(tap("Cancel_button"), "");
    ask(leaveTeam);
    ASSERT_TRUE(untilSeen("Confirm_button"));
    EXPECT_EQ(tap("Confirm_button"), "");
    EXPECT_EQ(server.asked(24), 0u) << "who leaves is offered no videos";

    setVideos(0);
    ask(closeTeam);
    // Unlike leaveTeam, closeTeam asks the server, and the buttons are judged only after that.
    ASSERT_TRUE(visit.until([&] { return server.asked(24) == 1; }));
    ASSERT_TRUE(untilSeen("Label_Dissolve"));
    EXPECT_FALSE(findWidget("ZJBuy_button")) << "there is nothing to buy";
    EXPECT_EQ(tap("close"), "");
    ask(moreCoins);
    ASSERT_TRUE(untilSeen("Label_Gold"));
    EXPECT_EQ(tap("ZJBuy_button"), "") << "who lacks coins can get some";
    // Cancel_button and close both answer no, Confirm_button and ZJBuy_button yes.
    EXPECT_EQ(told, (Told{{leaveTeam, no}, {leaveTeam, yes}, {closeTeam, no}, {moreCoins, yes}}));
}

TEST_F(ConfirmTest, SellsAHero) {
    // Opened without ask, because the config has to be filled between open and setTips.
    auto* dialog = UIManager::open<TeamTipsSelected>(UI_TeamSelectTips);
    dialog->config.id = 2;
    dialog->config.buy = 1;
    dialog->config.skinPrice = 300;
    dialog->setTips(buyHero);
    ASSERT_TRUE(untilSeen("Label_Pay"));
    EXPECT_TRUE(findText("Buy Puppy for 300 Coins?"));
}

TEST_F(ConfirmTest, AWatchedVideoGivesDiamondsThoughTheDialogHasClosed) {
    const auto video = [&](AdEvent::Kind kind) { visit.phone.tell({AdUnit::rewardedVideo, kind}); };
    std::vector<int> shown;
    TeamTipsSelected::diamondsShown().add(profile(), [&shown](int diamonds) { shown.push_back(diamonds); });
    // The server's 40 differs from the 5 in the profile, so a count taken from the server can be
    // told from one reckoned in the game.
    server.setAccount(DeviceHelper::getDeviceId(), {{"profile", {{"gamedata", {{"diamond", 40}}}}}});
    setVideos(1);
    askForDiamonds();
    ASSERT_TRUE(visit.until([] {
        const Object* left = findWidget("btn_text/times");
        return left && left->get<Label>()->text() == "1";
    }));
    EXPECT_EQ(tap("Free_button"), "");
    // Without a ready video the tap must also leave the dialog open, since the next tap uses the
    // same button.
    EXPECT_TRUE(visit.phone.take("ad show").empty()) << "none is ready";

    visit.phone.readyAds = {AdUnit::rewardedVideo};
    EXPECT_EQ(tap("Free_button"), "");
    EXPECT_EQ(visit.phone.take("ad show").size(), 1u);
    // Closes the dialog between the start of the video and its reward, so the reward cannot depend
    // on it.
    UIManager::PopAll();
    video(AdEvent::rewarded);
    video(AdEvent::closed);
    // The shown count goes from 5 to 15 at once, and later follows the profile to 55.
    EXPECT_EQ(shown, std::vector{15});
    ASSERT_TRUE(visit.until([] { return profile().DiamondNum() == 55; }));
    EXPECT_EQ(shown.back(), 55);

    // The reward for a second video is refused, and no diamond is lost.
    TeamTipsSelected::OnVideoAdComplete(nullptr);
    ASSERT_TRUE(visit.until([&] { return shown.back() == 55; }));
    EXPECT_EQ(profile().DiamondNum(), 55);

    askForDiamonds();
    ASSERT_TRUE(untilSeen("ZJBuy_button"));
    // The only video has been used, so buying is what remains.
    EXPECT_FALSE(findWidget("Free_button"));
    EXPECT_EQ(tap("ZJBuy_button"), "");
    // Neither the taps on Free_button nor the closing by PopAll has reported an answer.
    EXPECT_EQ(told, (Told{{moreDiamonds, yes}}));
}

}  // namespace

#include <gtest/gtest.h>

#include "game/data/props/PropVarDataManger.h"
#include "game/platform/DeviceHelper.h"
#include "game/store/heroes/ChooseHeroPanel.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"
#include "tests/Finger.h"
#include "tests/unit/visits/Visit.h"

namespace {

/// Thirty pieces make a hero. Whatever happens to the reply, the player ends up with what the server says: the hero or
/// the pieces.
TEST(SynthesisTest, AHeroIsMadeOnceWhateverHappensToTheReply) {
    constexpr int ghost = 201, pieces = 1201, needed = 30, forAPiece = 50;
    for (const char* fault : {"", "late", "doubled", "cut", "refused", "half"})
        for (const bool isClosed : {false, true}) {
            SCOPED_TRACE(std::string(fault) + (isClosed ? ", closed meanwhile" : ""));
            const LearntPlayer player;
            const GameServer server;
            Visit visit(player, &server);
            ASSERT_TRUE(visit.untilAnswered());
            server.setAccount(DeviceHelper::getDeviceId(), {{"profile", {{"propAllStr", "1201:45"}}}});
            ASSERT_EQ(visit.sync(), AccountSync::synced);
            const auto held = [] { return PropVarDataManger::Instance()->GetPropVarDataItemOfPropId(pieces)->propNum; };
            ASSERT_EQ(held(), 45);
            UIManager::CreateUI(UI_ChooseHeroPanel);
            visit.game.step();
            UIManager::find<ChooseHeroPanel>(UI_ChooseHeroPanel)->clickHeroById(ghost);
            if (*fault) server.fault(213, fault, 1, 300);
            ASSERT_TRUE(visit.until([&] { return finger::tap(visit.game, "CompositeButton").empty(); }));
            finger::tap(visit.game, "CompositeButton");
            if (isClosed) UIManager::RemoveUI(UI_ChooseHeroPanel);
            ASSERT_TRUE(visit.untilAnswered());
            const auto toasts = Visit::toasts();
            const bool isTold = std::ranges::find(toasts, text("composite_success"_tid)) != toasts.end();
            EXPECT_TRUE(!isTold || profile().getIsUnlockSkinId(ghost)) << "no hero";
            EXPECT_EQ(visit.sync(), AccountSync::synced);
            const bool isMade = fault != std::string("refused");
            EXPECT_EQ(profile().getIsUnlockSkinId(ghost), isMade);
            EXPECT_EQ(held(), isMade ? 0 : 45);
            EXPECT_EQ(profile().CoinNum(), isMade ? (45 - needed) * forAPiece : 0) << "for pieces that nobody needs";
        }
}

TEST(SynthesisTest, AHeroMadeOnAnotherDeviceIsThereOnceItsButtonIsPressed) {
    constexpr int ghost = 201;
    const LearntPlayer player;
    const GameServer server;
    Visit visit(player, &server);
    ASSERT_TRUE(visit.untilAnswered());
    server.setAccount(DeviceHelper::getDeviceId(), {{"profile", {{"propAllStr", "1201:30"}}}});
    ASSERT_EQ(visit.sync(), AccountSync::synced);
    UIManager::CreateUI(UI_ChooseHeroPanel);
    visit.game.step();
    UIManager::find<ChooseHeroPanel>(UI_ChooseHeroPanel)->clickHeroById(ghost);
    server.setAccount(DeviceHelper::getDeviceId(),
                      {{"profile", {{"propAllStr", "1201:0"}, {"gamedata", {{"skinList", "1,201"}}}}}});
    ASSERT_TRUE(visit.until([&] { return finger::tap(visit.game, "CompositeButton").empty(); }));
    EXPECT_TRUE(visit.until([] { return profile().getIsUnlockSkinId(ghost); }));
}

}  // namespace

/*
 * Makes a hero out of pieces against a test server and checks that the game and the server agree
 * afterwards. The fixture stores an account on the server, syncs it into the game and opens the
 * hero's page. The tests then press the button, disturb the reply or change the account behind the
 * game's back, and read the profile once the game has caught up.
 */
#include <gtest/gtest.h>

#include "game/data/props/PropVarDataManger.h"
#include "game/platform/DeviceHelper.h"
#include "game/store/heroes/ChooseHeroPanel.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"
#include "tests/Finger.h"
#include "tests/unit/visits/Visit.h"

namespace {

/// A player with pieces of a hero, whose page is open.
struct Pieces {
    static constexpr int ghost = 201, pieces = 1201, needed = 30;
    // Player and server stand before visit because visit is built from both, and they must outlive
    // it.
    const LearntPlayer player;
    const GameServer server;
    Visit visit{player, &server};

    // The first exchange has to be over before the account is replaced; the sync then brings the
    // held pieces into the game, and the page opens with them.
    explicit Pieces(const std::string& held) {
        EXPECT_TRUE(visit.untilAnswered());
        tell({{"propAllStr", held}});
        EXPECT_EQ(visit.sync(), AccountSync::synced);
        UIManager::CreateUI(UI_ChooseHeroPanel);
        visit.game.step();
        UIManager::find<ChooseHeroPanel>(UI_ChooseHeroPanel)->clickHeroById(ghost);
    }
    void tell(const GameServer::Json& profile) const {
        server.setAccount(DeviceHelper::getDeviceId(), {{"profile", profile}});
    }
    // Steps the game until the tap reports no fault, since the button may not be reachable at
    // once.
    void make() {
        ASSERT_TRUE(visit.until([&] { return finger::tap(visit.game, "CompositeButton").empty(); }));
    }
    static int held() { return PropVarDataManger::Instance()->GetPropVarDataItemOfPropId(pieces)->propNum; }
};

/// Thirty pieces make a hero. Whatever happens to the reply, the player ends up with what the server says: the hero or
/// the pieces.
TEST(SynthesisTest, AHeroIsMadeOnceWhateverHappensToTheReply) {
    constexpr int forAPiece = 50;
    for (const char* fault : {"", "late", "doubled", "cut", "refused", "half"})
        for (const bool isClosed : {false, true}) {
            SCOPED_TRACE(std::string(fault) + (isClosed ? ", closed meanwhile" : ""));
            Pieces one("1201:45");
            Visit& visit = one.visit;
            ASSERT_EQ(Pieces::held(), 45);
            // The empty name stands for an undisturbed reply.
            if (*fault) one.server.fault(213, fault, 1, 300);
            one.make();
            // A second tap must not make or charge anything more. Its result is ignored because
            // the button may no longer be there.
            finger::tap(visit.game, "CompositeButton");
            if (isClosed) UIManager::RemoveUI(UI_ChooseHeroPanel);
            ASSERT_TRUE(visit.untilAnswered());
            const auto toasts = Visit::toasts();
            const bool isTold = std::ranges::find(toasts, text("composite_success"_tid)) != toasts.end();
            // The message of success may be missing, but if it is shown, the hero must already be
            // there, even before the sync.
            EXPECT_TRUE(!isTold || profile().getIsUnlockSkinId(Pieces::ghost)) << "no hero";
            EXPECT_EQ(visit.sync(), AccountSync::synced);
            // Comparing with a std::string compares the characters rather than two pointers.
            const bool isMade = fault != std::string("refused");
            EXPECT_EQ(profile().getIsUnlockSkinId(Pieces::ghost), isMade);
            EXPECT_EQ(Pieces::held(), isMade ? 0 : 45);
            // Of 45 pieces 30 make the hero, and the 15 left over become 15 * 50 = 750 coins.
            // After a refusal the pieces stay and no coins come.
            EXPECT_EQ(profile().CoinNum(), isMade ? (45 - Pieces::needed) * forAPiece : 0)
                << "for pieces that nobody needs";
        }
}

TEST(SynthesisTest, AHeroMadeOnAnotherDeviceIsThereOnceItsButtonIsPressed) {
    Pieces one("1201:30");
    // There is no sync after this, so the game still believes in 30 pieces while the server has
    // none left and already lists hero 201. Pressing the button has to bring that hero in.
    one.tell({{"propAllStr", "1201:0"}, {"gamedata", {{"skinList", "1,201"}}}});
    one.make();
    EXPECT_TRUE(one.visit.until([] { return profile().getIsUnlockSkinId(Pieces::ghost); }));
}

}  // namespace

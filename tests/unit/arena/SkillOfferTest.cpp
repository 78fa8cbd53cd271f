/*
 * Lets a player choose among the three skills that a match offers at its start and after each new
 * level. SkillManager shows the panel and queues further offers, the hero's pool holds what the
 * reels stop at, and a tapped card adds to the hero's learned skills. A card can be chosen only
 * after the reels have stopped, so most steps first wait for the rolling time. Death, a re-spin
 * and a server list with gaps are played through as well.
 */
#include "engine/device/Events.h"
#include "engine/object/World.h"
#include "game/combat/AIManager.h"
#include "game/combat/SkillManager.h"
#include "game/core/GameValues.h"
#include "game/data/GameConfig.h"
#include "game/data/skills/SkillTables.h"
#include "game/hero/LevelManager.h"
#include "game/hero/makeHero.h"
#include "game/hero/skills/SkillController.h"
#include "game/match/Match.h"
#include "game/net/Ask.h"
#include "tests/Finger.h"
#include "tests/unit/visits/Visit.h"

namespace {

/// A player who is offered skills, in a match without rivals.
struct SkillOfferTest : testing::Test {
    SkillOfferTest() {
        profile().setIsFirstGame();
        Match::Instance()->playOffline(eLow, "Fox");
        // Without rivals nobody can stand behind a card or hurt the hero while the reels roll.
        AIManager::Instance()->clear();
        wait(beginning);
    }
    // Seconds from the start of the match to the visible offer, and from there until the reels
    // have surely stopped.
    static constexpr double beginning = 0.4, rolling = 1.9;

    void wait(double seconds) { visit.wait(seconds); }
    const Object& panel() const { return *offers.SkillObject; }
    void tap(const char* card) { EXPECT_EQ(finger::tap(visit.game, &panel().at(card)), ""); }
    static std::size_t learned() { return PlayerEvent::own()->skills().m_learnSkillList.size(); }

    const Folder player;
    Visit visit{player};
    // Comes after the visit, so that the game is already running when the manager is first asked
    // for.
    SkillManager& offers = *SkillManager::Instance();
};

TEST_F(SkillOfferTest, ATappedSkillIsLearnedOnceTheReelsHaveStopped) {
    ASSERT_TRUE(panel().isShown()) << "a match begins with an offer";
    // The answer of this tap is ignored on purpose; only its lack of effect matters.
    finger::tap(visit.game, &panel().at("skill2"));
    EXPECT_EQ(learned(), 0u) << "they still roll";
    wait(rolling);
    // Slot 5 is what the second card shows; slots 2 and 8 belong to the first and the third.
    const int second = PlayerEvent::own()->skills().pool.random(5);
    EXPECT_NE(panel().at<Label>("skill2/title").text(), "");
    tap("skill2");
    EXPECT_EQ(PlayerEvent::own()->skills().m_learnSkillList, std::vector<int>{second});
    EXPECT_FALSE(panel().isShown());
}

TEST_F(SkillOfferTest, AClickOnARivalBehindACardIsAShotButATapChoosesTheCard) {
    wait(rolling);
    Touches& touches = visit.game.part<Touches>();
    const vec2 card = finger::centreOf(&panel().at("skill2")).at;
    // Tells whether the interface took the press. The cancel drops it before a release, so that no
    // card is chosen and the offer stays open for the next try.
    const auto press = [&](int by) {
        const bool isTaken = touches.press(by, card);
        touches.cancel();
        return isTaken;
    };
    EXPECT_TRUE(press(Event::mouse)) << "nobody is behind it";
    const vec3 own = PlayerEvent::own()->transform().position();
    Transform& rival = makeHero({.skinId = 2, .place = own}).transform();
    // The rival is moved back in steps of 0.2 until the card turns translucent, which is the sign
    // that it now stands behind it.
    for (float away = 2; away < 6 && panel().at("skill2").transform().alpha() == 1; away += 0.2f) {  // walks behind it
        rival.setPosition(own - vec3(0, 0, away));
        wait(0.1);
    }
    EXPECT_FALSE(press(Event::mouse));
    EXPECT_TRUE(press(0)) << "the first touch after a click";
    EXPECT_FALSE(press(Event::mouse)) << "and the first click after a touch";
}

TEST_F(SkillOfferTest, SkillsMissingFromTheServersListAreOfferedAsShipped) {
    wait(rolling);
    tap("skill1");
    // The reply lists a single skill. The others must keep their shipped data, or cards would have
    // no title.
    GameConfig::take(GameConfig::Reply(R"({"code":0,"data":{"version":1,"skillDatas":[{"type":27}]}})"));
    EXPECT_TRUE(offers.m_SkillList.contains(Change_Dumbbell)) << "some heroes begin with it";
    offers.showSkill();
    wait(rolling);
    for (const char* title : {"skill1/title", "skill2/title", "skill3/title"})
        EXPECT_NE(panel().at<Label>(title).text(), "") << title;
    const int second = PlayerEvent::own()->skills().pool.random(5);
    tap("skill2");
    EXPECT_TRUE(PlayerEvent::own()->skills().knows(second));
}

TEST_F(SkillOfferTest, LevelsGainedAtOnceOfferSkillsOneAfterAnother) {
    LevelManager::Instance()->addExp(30);  // levels 2 and 3
    // Only the two levels are counted as waiting; the offer from the start is already on display,
    // which makes three choices in all.
    EXPECT_EQ(offers.skillCount(), 2);
    for (const std::size_t known : {1, 2, 3}) {
        wait(rolling);
        tap("skill1");
        EXPECT_EQ(learned(), known);
    }
    EXPECT_FALSE(panel().isShown());
}

TEST_F(SkillOfferTest, AReSpinOffersAgainAndAnEmptyTileTeachesNothing) {
    wait(rolling);
    tap("skill1");
    SkillTables::shared().m_skillWeight = {{1, {Special_RandomAgain1}}};
    // The pool is rebuilt after each change of the weights, since the next draw has to come from
    // the new table.
    PlayerEvent::own()->skills().pool = {};
    PlayerEvent::own()->skills().pool.initCurrentList();
    offers.showSkill();
    wait(rolling);
    // A re-spin as the only skill left is not offered, and the tiles stay empty.
    for (int slot : {2, 5, 8}) EXPECT_EQ(PlayerEvent::own()->skills().pool.random(slot), SkillPool::none);
    tap("skill3");
    EXPECT_EQ(learned(), 1u);
    EXPECT_FALSE(panel().isShown());

    SkillTables::shared().m_skillWeight = {{1, {1, 2, Special_RandomAgain1, 3, 4}}};
    PlayerEvent::own()->skills().pool = {};
    PlayerEvent::own()->skills().pool.initCurrentList();
    const char* again = nullptr;
    // The draw is random, so offers are repeated until one of the cards holds the re-spin. The
    // slots can be read right after showSkill, before the reels have stopped.
    while (!again) {
        offers.clear();
        offers.showSkill();
        for (const auto& [slot, card] : {std::pair(2, "skill1"), std::pair(5, "skill2"), std::pair(8, "skill3")})
            if (PlayerEvent::own()->skills().pool.random(slot) == Special_RandomAgain1) again = card;
    }
    wait(rolling);
    tap(again);
    EXPECT_TRUE(panel().isShown());
}

TEST_F(SkillOfferTest, ADeadHeroIsOfferedNothingUntilItIsRevived) {
    for (const bool isChosen : {false, true}) {
        // In the first round the hero dies 0.3 seconds before the reels stop, in the second after
        // a skill has been chosen.
        wait(isChosen ? rolling : rolling - 0.3);
        if (isChosen) tap("skill1");
        PlayerEvent::own()->playFellGround();
        offers.showSkill();
        EXPECT_FALSE(panel().isShown());
        EXPECT_EQ(offers.skillCount(), 0);
        // Longer than the 0.3 seconds that were left, so reels that kept rolling would have
        // stopped by now.
        wait(0.4);
        EXPECT_FALSE(offers.canChooseSkill) << "the reels do not go on unseen";
        Match::Instance()->createPlayer(true);
        offers.resume();
        // An offer cut short by death returns with the new hero, and the second round then chooses
        // from it; one already used up does not return.
        EXPECT_EQ(panel().isShown(), !isChosen);
    }
}

}  // namespace

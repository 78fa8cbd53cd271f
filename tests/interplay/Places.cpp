/*
 * Describes the places of the game as ways that lead there, each a list of steps to be taken in
 * order. Small functions make the steps: some prepare the server or the phone, some tap, and some
 * wait until the game has got somewhere. A step that waits in vain throws, so that a place which
 * was not reached is not mistaken for one that was. Steps rely on those before them: a fault or a
 * room setting has to be in force before the tap that it is meant for.
 */
#include "tests/interplay/Place.h"

#include "engine/object/Template.h"
#include "engine/widget/Touches.h"
#include "engine/widget/controls/TextInput.h"
#include "game/core/GameValues.h"
#include "game/data/UserDataManager.h"
#include "game/hero/LevelManager.h"
#include "game/hero/PlayerEvent.h"
#include "game/lobby/SettingPanelManager.h"
#include "game/match/Entrance.h"
#include "game/match/Tutorial.h"
#include "game/match/online/BattleStartNet.h"
#include "game/net/online/Whereabouts.h"
#include "game/ui/Openings.h"
#include "game/ui/UIManager.h"
#include "tests/Finger.h"

namespace {

using Account = Visitor::Json;

// Runs the game until the condition holds. The exception names what was awaited, which is all that
// tells one failed step from another.
void await(Visitor& one, const char* what, const std::function<bool()>& so) {
    if (!one.until(so)) throw std::runtime_error(std::string(what) + " does not come");
}

// Only the panel on top counts. One that is open but covered by another does not end the wait.
Step front(UIType panel) {
    return [=](Visitor& one) {
        await(one, panelKinds()[panel].name.data(), [=] { return UIManager::GetStackTopUIType() == panel; });
    };
}
/// Taps a button until its panel is open, which may also happen by itself.
Step leads(const char* button, UIType panel) {
    // The comma makes the condition false after a tap, so the game runs a step before the panel is
    // looked for again. The look comes first: a panel that has opened by itself is not tapped at.
    return [=](Visitor& one) {
        await(one, button, [&] { return UIManager::GetStackTopUIType() == panel || (one.tap(button), false); });
    };
}
// Asks only whether the widget is there. Unlike a press, it does not mind if something covers it.
Step sees(const char* widget) {
    return [=](Visitor& one) { await(one, widget, [=] { return findWidget(widget) != nullptr; }); };
}
// Has to stand before the button that asks for the room, as in "royale queue", where the setting
// comes before "online/battleRoyale".
Step rooms(const Account& settings) {
    return [=](Visitor& one) { one.server.setRooms(settings); };
}
/// The answers to this request come late: the player sees what waits for them.
Step late(int request, int times = 1) {
    // The fault is set on the server, which outlives the game. Therefore late(40) may stand before
    // a restart and still catch the request that the new game sends.
    return [=](Visitor& one) { one.server.fault(request, "late", times, 700); };
}
// For places with no panel of their own to wait for, such as an answer that is still on its way.
// It is game time, so the wait is the same on a slow machine.
Step wait(double seconds) {
    return [=](Visitor& one) { one.pass(seconds); };
}
// Goes on as soon as the main scene is there, without waiting for the sync. The next steps meet a
// game that is still starting.
const Step starts = [](Visitor& one) { one.restart(true); };
const Step seeks = [](Visitor& one) {
    await(one, "the search", [] { return BattleStartNet::Instance()->isSeeking(); });
};
const Step fights = [](Visitor& one) {
    // Being in the room is not enough: the hero must exist and the room must have told its time,
    // which is 0 until then. The steps that follow use both the hero and the room.
    await(one, "the match",
          [] { return PlayerEvent::own() && Whereabouts::now().isInRoom() && Whereabouts::now().serverTime != 0; });
    one.pass(1);
};
/// Waits on the way into a room, while its server takes the connection but says nothing.
const Step enters = [](Visitor& one) {
    await(one, "the room", [] { return Whereabouts::now().gameState == E_Game_Paring; });
    one.pass(0.5);
};
// Stands first on its way, since the fault must be there before the game connects. The flag keeps
// look() from noting a message about the missing network, which is to be expected here.
const Step isMute = [](Visitor& one) {
    one.server.fault("socket", "missing");
    one.wasCutOff = true;
};
// Needs a running match. Offline the own hero falls at once; in a room the server is told, and the
// game hears of it during the steps that follow.
const Step falls = [](Visitor& one) { one.fall(); };
// Ends matches by their clock where falls ends them by the hero. The ways to timed, ranked and
// team results use it.
const Step timeIsOver = [](Visitor& one) { one.endRooms(); };
// Adds just what is missing to the next level: if the list asks for 100 and the hero has 30, it
// gets 70. The loop relies on addExp() raising the level within the call, as no game step runs in
// between.
const Step grows = [](Visitor&) {
    LevelManager& own = *LevelManager::Instance();
    while (own.getLevel() < 10) own.addExp(own.m_expList.at(own.getLevel()) - own.CurrentExp());
};
// Stands before the match, so that the phone has a video ready by the time the gift box opens.
const Step hasVideos = [](Visitor& one) { one.phone().readyAds = {AdUnit::rewardedVideo}; };
// The reward is told before the video closes. Both reach the game before it runs another step.
const Step watches = [](Visitor& one) {
    one.phone().tell({AdUnit::rewardedVideo, AdEvent::rewarded});
    one.phone().tell({AdUnit::rewardedVideo, AdEvent::closed});
    one.pass(0.5);
};
// The friend can join only once there is a party, hence the first wait. The second lets the
// captain press start only when the friend's name is on the screen.
const Step hasFriend = [](Visitor& one) {
    await(one, "the party", [] { return UIManager::GetStackTopUIType() == UI_Team; });
    one.server.callFriend("join", profile().UserId());
    await(one, "the friend", [] { return findText("Ada") != nullptr; });
};
// The first press gives the field the focus, and the typing goes to whatever has it, so the order
// matters. The code comes from a party that the friend opens at this moment.
const Step entersCode = [](Visitor& one) {
    one.press("join/input");
    one.game().part<Touches>().focus()->type(one.server.callFriend("host"));
    one.press("join/enter");
};
// Waits for the hero as well as for the lesson, since learn() moves the sticks at once.
const Step isTaught = [](Visitor& one) {
    await(one, "the lesson", [] { return Tutorial::now() && PlayerEvent::own(); });
};
// The aiming stick divides the lessons: this one is done when the stick becomes active.
const Step eats = [](Visitor& one) { one.learn([] { return GameValues::Instance()->arrowJoy->isActive(); }); };
// Done when the aiming stick is no longer active. Without eats before it, that would be true from
// the start and nothing would be learnt.
const Step hits = [](Visitor& one) { one.learn([] { return !GameValues::Instance()->arrowJoy->isActive(); }); };
// Plays the remaining lessons, then waits until the player is no longer in the match.
const Step leaves = [](Visitor& one) {
    one.learn();
    await(one, "the first match", [] { return Whereabouts::now().isAtHome(); });
};

const Step learns = [](Visitor& one) { one.learn(); };
// Gives the newcomer a name, which other players already have in their store, and starts the
// online match through its entrance instead of a button. The way then waits for the lesson a
// second time, as this match teaches too.
const Step wantsOthers = [](Visitor&) {
    UIManager::goHome();
    profile().setNickName("Bo");
    Entrance::find("publicPorted")->start();
};

/// Takes what a gift box holds, with or without the video that would bring more.
const Step take = [](Visitor& one) {
    await(one, "the gift box",
          [&] { return one.tap("scaleContainer/take").empty() || one.tap("receiveLabel").empty(); });
};

/// A panel that opens by itself, as its turn has come.
Step offered(UIType panel) {
    return [=](Visitor& one) {
        // The panel is put in the queue instead of being opened here, so it waits for its turn
        // like the game's own offers. The function tells the queue whether a panel has really
        // opened.
        Openings::Instance()->wait(Openings::offer, [=] { return UIManager::CreateUI(panel) != nullptr; });
        await(one, "the offer", [=] { return UIManager::GetStackTopUIType() == panel; });
    };
}
// Copied straight under the root, without UIManager. That is why its place waits half a second
// instead of asking for a panel on top.
const Step identity = [](Visitor& one) {
    one.game().part<Templates>().copy("UIPanels/ViewRealNamePanel"_template, GameValues::Instance()->UIRoot.get());
};

// As a room setting it outlasts any wait here, so a search that uses it stays where it is.
constexpr int never = 1'000'000;
constexpr auto match = "matches/offline", skill = "SkillOffer/skill2", start = "right/buttons/start";

}  // namespace

// A text among the steps becomes a press, which throws if the button cannot be tapped in time. An
// entry without an account starts with an empty one, and only the lessons and guided matches are
// for newcomers.
std::vector<Place> places() {
    const Account poor{{"profile", {{"gamedata", {{"coin", 10}, {"diamond", 60}}}}}};
    const Account fair{{"festival", {{"christmas", "rich"}}}, {"eggs", {{"weekend", "rich"}}}};
    // "open room, again" shows why the order counts: late(12) stands right before "buttons/again",
    // as at the beginning it would hold up the first search instead. "party result" needs no
    // timeIsOver, since its room is set to close early, with an open_time of 3 where "party match"
    // has 15.
    return {
        {"lobby", {}},
        {"start", {late(40), starts}},
        {"start, before the sync is over", {late(40), starts, front(UI_Start)}},
        {"name being typed", {"name/input"}},
        {"settings", {"settings/settingButton"}},
        {"data pages",
         {"settings/settingButton",
          [](Visitor&) { UIManager::find<SettingPanelManager>(UI_SettingPanel)->ShowDataPages(); }}},
        {"arenas", {"arena/card"}},
        {"heroes", {"row/SkinButton"}},

        {"lesson: eat", {isTaught}, Account::object(), true},
        {"lesson: shoot", {isTaught, eats}, Account::object(), true},
        {"lesson: leave", {isTaught, eats, hits}, Account::object(), true},
        {"guided match", {isTaught, leaves}, Account::object(), true},
        {"guided match with a skill", {isTaught, leaves, "SkillOffer/skill1"}, Account::object(), true},
        {"guided match, level 10",
         {isTaught, leaves, "SkillOffer/skill1", wait(1), grows, front(UI_GuideEnd)},
         Account::object(),
         true},
        {"guided match online", {isTaught, wantsOthers, isTaught, learns, fights}, Account::object(), true},

        {"skill offer", {match, wait(2)}},
        {"match", {match, skill, wait(1)}},
        {"fallen", {match, skill, grows, falls, front(UI_RelivePanel)}, poor},
        {"fallen, in the store", {match, skill, grows, falls, front(UI_RelivePanel), "bg/coins", "Buy", wait(1)}, poor},
        {"gift box", {match, skill, grows, falls, "bg/Return", front(UI_GIFT_BOX)}},
        {"gift box, video watched",
         {hasVideos, match, skill, grows, falls, "bg/Return", "scaleContainer/Button_Play", watches}},
        {"result", {match, skill, grows, falls, "bg/Return", take, front(UI_GameOver)}},

        {"way into an open room", {late(12), "online/everybody", seeks}},
        {"open room, mute", {isMute, "online/everybody", enters}},
        {"open room", {"online/everybody", fights}},
        {"open room, fallen", {"online/everybody", fights, falls, front(UI_RelivePanel)}},
        {"open room, result", {"online/everybody", fights, falls, "bg/Return", take, front(UI_GameOver)}},
        {"open room, again",
         {"online/everybody", fights, falls, "bg/Return", take, front(UI_GameOver), late(12), "buttons/again"}},
        {"way into a timed room", {late(12), "online/timed", seeks}},
        {"timed room", {"online/timed", fights}},
        {"timed room, fallen", {"online/timed", fights, falls, wait(0.5)}},
        {"timed room, gift box", {"online/timed", fights, timeIsOver, front(UI_GIFT_BOX)}},
        {"timed room, result", {"online/timed", fights, timeIsOver, take, front(UI_SingleLimitedResultView)}},
        {"timed room, again",
         {"online/timed", fights, timeIsOver, take, front(UI_SingleLimitedResultView), late(12), "buttons/again"}},

        {"royale queue", {rooms({{"gathers", never}}), "online/battleRoyale", front(UI_BattleRoyalePanel)}},
        {"royale, mute", {isMute, "online/battleRoyale", enters}},
        {"royale", {"online/battleRoyale", fights}},
        {"royale, result", {"online/battleRoyale", fights, falls, front(UI_BattleRoyaleEndPanel)}},

        {"ranked", {"online/ranked", front(UI_QualifyingReady)}},
        {"ranked, searching", {rooms({{"finds_mates", never}}), "online/ranked", start, sees("right/buttons/cancel")}},
        {"ranked, choosing a hero",
         {rooms({{"finds_rivals", never}}), "online/ranked", start, front(UI_QualifyingSelect)}},
        {"ranked match", {"online/ranked", start, fights}},
        {"ranked result", {"online/ranked", start, fights, timeIsOver, front(UI_QualifyingSettlement)}},

        {"5v5", {"online/team5v5", front(UI_Team5V5Panel)}},
        {"5v5, searching", {rooms({{"finds_mates", never}}), "online/team5v5", start, wait(1)}},
        {"5v5, before the match", {rooms({{"finds_rivals", never}}), "online/team5v5", start, front(UI_Team5V5Pre)}},
        {"5v5 match", {"online/team5v5", start, fights}},
        {"5v5 result", {"online/team5v5", start, fights, timeIsOver, take, front(UI_Team5V5Over)}},

        {"way to a party", {"online/party", front(UI_CreateTeam)}},
        {"party, captain", {"online/party", front(UI_CreateTeam), wait(0.5), "make", front(UI_Team)}},
        {"party, member", {"online/party", front(UI_CreateTeam), wait(0.5), entersCode, front(UI_Team)}},
        {"party match, mute",
         {isMute, "online/party", front(UI_CreateTeam), wait(0.5), "make", hasFriend, start, enters}},
        {"party match",
         {rooms({{"open_time", 15}}), "online/party", front(UI_CreateTeam), wait(0.5), "make", hasFriend, start,
          fights}},
        {"party result",
         {rooms({{"open_time", 3}}), "online/party", front(UI_CreateTeam), wait(0.5), "make", hasFriend, start, take,
          front(UI_RoomOver)}},

        {"store", {"home_diamond/diamondButton", wait(0.5)}},
        {"first purchase, offered", {offered(UI_FirstCharge)}},
        {"newcomer's card, offered", {offered(UI_NewPlayerPanel)}},
        {"more diamonds, offered", {offered(UI_RechargeActivityPanel)}},
        {"hero sale, offered", {offered(UI_BuyHeroActivities)}},
        {"update, offered", {offered(UI_UpdateTips2)}},
        {"identity page", {identity, wait(0.5)}},
        {"purchase unanswered", {"firstCharge", "all/buy", wait(0.3)}},
        {"festival", {front(UI_DoubleDenierPanel)}, fair},
        {"festival, swap unanswered",
         {front(UI_DoubleDenierPanel), wait(1), late(211), "ExchangeItem1/SureButton", wait(0.3)},
         {{"festival", {{"christmas", "rich"}}}, {"goods", "602:500"}}},
        {"festival, tapped at once", {late(215, 6), starts, leads("row/festival", UI_DoubleDenierPanel)}, fair},
        {"match, festival's answer late", {late(215, 6), starts, match, wait(1)}, fair},
        {"eggs", {"turnToEgg", front(UI_ActivityEggPanel)}, fair},
        {"eggs, draw unanswered", {"turnToEgg", late(214), "buttons/OneEggBtn", wait(0.3)}, fair},
        {"egg reveal", {"turnToEgg", "buttons/OneEggBtn", wait(1.5)}, fair},
        {"seven gifts", {front(UI_SevenLoginActivity)}, {{"gifts", {{"week", "rich"}}}}},
        {"seven gifts, tapped at once",
         {starts, leads("row/gifts", UI_SevenLoginActivity)},
         {{"gifts", {{"week", "rich"}}}}},
        {"christmas", {"row/christmas", front(UI_ChristmasPanel)}, {{"gifts", {{"christmas", "rich"}}}}},
        {"letters, claim unanswered",
         {"settings/mail", "Weekend is here!", late(252), "acceptButton"},
         {{"mail", "live"}}},
        {"notices", {"settings/notices", front(UI_NoticePanel)}, {{"board", "live"}}},
        {"notices, tapped at once",  // they open by themselves after the first match
         {match, skill, falls, front(UI_GameOver), late(82, 2), "buttons/home", "settings/notices",
          front(UI_NoticePanel)},
         {{"board", "live"}}},
    };
}

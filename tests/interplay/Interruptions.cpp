/*
 * Builds the list of events that can break into a visit: links and invitations, a phone that
 * sleeps or is killed, an account that changes on the server, a network or an answer that fails.
 * An event acts through the visitor on the server, the phone or the running game, and usually lets
 * game time pass so that the game can react. Two flags tell the visitor what to excuse: isCutOff
 * holds while the server cannot be used, and wasCutOff stays set afterwards.
 */
#include "game/data/UserDataManager.h"
#include "game/net/NetManager.h"
#include "game/net/online/Whereabouts.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"
#include "game/ui/tips/CommonTips.h"
#include "tests/Finger.h"
#include "tests/interplay/Place.h"

namespace {

void openLink(Visitor& one, std::string_view link) {
    one.phone().tell("openInvite", link);
    one.pass(3);
}
// Waits up to 12 seconds of game time for the invitation. If its button does not come, nothing is
// tapped and the visit goes on without a note.
void accept(Visitor& one) {
    one.server.callFriend("invite", profile().UserId());
    if (one.until([] { return findWidget("moveContainer2/accept"); }, 12)) one.tap("moveContainer2/accept");
    one.pass(3);
}
// wasCutOff outlives findNetwork(), because look() must still excuse the message about the missing
// network and knowsScore() any score that the game shows.
void loseNetwork(Visitor& one, double seconds) {
    NetManager::Instance()->patience = std::chrono::milliseconds(500);
    one.phone().online = false;
    one.server.freeze(true);
    one.isCutOff = one.wasCutOff = true;
    one.pass(seconds);
}
// Undoes loseNetwork() except for wasCutOff. With isCutOff cleared, goHome() may end a match
// through the server again.
void findNetwork(Visitor& one) {
    one.server.freeze(false);
    one.isCutOff = false;
    one.phone().online = true;
    NetManager::Instance()->patience = std::chrono::seconds(10);
    one.pass(1);
}
void switchFestivals(Visitor& one, const char* how) {
    one.sync({{"festival", {{"weekend", how}, {"christmas", how}, {"new_year", how}}},
              {"eggs", {{"weekend", how}, {"christmas", how}}},
              {"gifts", {{"week", how}, {"christmas", how}, {"hunt", how}}}});
    one.pass(2);
}
void speak(Visitor& one) {
    constexpr int russian = 30;
    LanguageManager::Instance()->setLanguageType(russian);
    LanguageManager::Instance()->updateUILanguage();
    one.pass(0.5);
}
/// The button in front; none while there is nothing to press.
std::optional<vec2> frontButton() {
    const auto all = seenWidgets();
    const auto isInReach = [](const Seen& seen) { return seen.kind == "button" && aimAt(*seen.object).fault.empty(); };
    const auto front = std::ranges::find_if(all | std::views::reverse, isInReach);
    // Gives the place, not the widget, so that tapTwice() can hit the same spot again when the
    // button is gone.
    return front == std::ranges::rend(all) ? std::nullopt : std::optional(aimAt(*front->object).at);
}
/// Twice at the same place: the second tap may hit what the first has uncovered.
void tapTwice(Visitor& one) {
    const auto place = frontButton();
    if (!place) return;
    one.tap(*place);
    one.tap(*place);
    one.pass(1);
}
/// A dialog opens under a finger that is already down. Lifting it must press neither the dialog nor what lies below.
void holdFinger(Visitor& one) {
    const auto place = frontButton();
    if (!place) return;
    Touches& touches = one.game().part<Touches>();
    // Pressed directly, since Visitor::tap() would lift the finger one step later.
    touches.press(0, *place);
    one.pass(0.1);
    auto* dialog = UIManager::open<CommonTips>(UI_CommonTips);
    // The finger goes up here as well, or it would stay down during all that follows.
    if (!dialog) return touches.release(0, *place);
    dialog->SetTips(SINGLE_BUTTON, "Look!", [](TpisClickType) { UIManager::RemoveUI(UI_CommonTips); });
    // The dialog's only button removes it. If this reference is empty at the end, the lifted
    // finger has pressed that button.
    const Ref<Object> opened = dialog->object();
    one.pass(0.5);
    touches.release(0, *place);
    one.pass(0.5);
    if (!opened) one.wrong.insert("a finger that was down before a dialog has pressed something");
}
/// The server is slow to answer what the player asks for with the next tap.
void answerLate(Visitor& one) {
    // wasCutOff is not set here, so unless an earlier event has set it, look() notes a message
    // about a missing network during these 8 seconds.
    one.server.freeze(true);
    if (const auto place = frontButton()) one.tap(*place);
    one.pass(8);
    one.server.freeze(false);
    one.pass(2);
}
void startInSilence(Visitor& one) {
    constexpr double longerThanAnyPatience = 40;
    one.server.freeze(true);
    one.wasCutOff = true;
    // The start is watched, as an ordinary one would wait for a sync that cannot end while the
    // server is frozen.
    one.restart(true);
    one.pass(longerThanAnyPatience);
    one.server.freeze(false);
    one.pass(2);
}

}  // namespace

std::vector<Interruption> interruptions() {
    // The entries are plain function pointers, so their lambdas cannot capture anything.
    // "midnight" sleeps 21 hours because a visit begins at noon: the player wakes after 9 in the
    // morning, past the own midnight and past the server's, which comes at 8.
    return {
        {"nothing", [](Visitor&) {}, true},
        {"friend's link", [](Visitor& one) { openLink(one, one.server.callFriend("share")); }},
        {"dead link", [](Visitor& one) { openLink(one, "1001_99"); }},
        {"invitation", accept},
        {"pause", [](Visitor& one) { one.sleep(1); }, true},
        {"sleep", [](Visitor& one) { one.sleep(2 * 3600); }},
        {"midnight", [](Visitor& one) { one.sleep(21 * 3600); }},  // the server's comes 8 hours after the player's
        {"back", [](Visitor& one) { one.pressBack(); }},
        {"back x5",
         [](Visitor& one) {
             // Any press may end the game. If the third one does, the loop stops there and the
             // game is started anew.
             for (int i = 0; i < 5 && !one.game().isQuitting(); ++i) one.pressBack(), one.pass(0.4);
             if (one.game().isQuitting()) one.restart();
         }},
        {"network gone for 20 s", [](Visitor& one) { loseNetwork(one, 20), findNetwork(one); }},
        {"festivals begin", [](Visitor& one) { switchFestivals(one, "rich"); }},
        {"festivals end", [](Visitor& one) { switchFestivals(one, "finished"); }},
        {"money",
         [](Visitor& one) {
             one.sync({{"profile", {{"gamedata", {{"coin", 777}, {"diamond", 99}}}}}});
             one.pass(1);
             if (profile().CoinNum() == 777) one.fewest = {777, 99};  // or the device has not heard of it yet
         }},
        {"language", speak, true},
        {"purchase",
         [](Visitor& one) {
             // Raised before the payment is told: a player with 60 diamonds must then have at
             // least 120.
             one.fewest.diamonds = profile().DiamondNum() + 60;
             one.phone().tell("payCallBack", one.server.buy(Player::deviceId(), "diamonds_60").dump());
             one.pass(1);
         }},
        {"kill", [](Visitor& one) { one.restart(); }},
        {"double tap", tapTwice},
        {"finger down", holdFinger},
        {"late answer", answerLate},
        {"silent start", startInSilence},
        {"network gone", [](Visitor& one) { loseNetwork(one, 3); }},  // the last, since the server cannot do any more
    };
}

/*
 * Leads the player from a tap into an online match as one cancellable routine. `follow` drops the
 * previous way and runs the new one inside `walk`, which takes the waiting sign down at the end. A
 * usual way goes through `find`, which registers the player and asks for a room, then `enter`,
 * which stores the reply for `BattleManager` and waits until pairing is over; failures end in
 * `refuse`. `turns_` ties it together: it rises with each cancellation, so an outdated routine can
 * tell that it no longer owns the shared state.
 */
#include "game/match/online/BattleStartNet.h"

#include "engine/base/Parse.h"
#include "game/core/GameValues.h"
#include "game/core/Notices.h"
#include "game/core/SingletonMade.h"
#include "game/core/debug/Debugger.h"
#include "game/core/mode/ModeRules.h"
#include "game/core/text/Fill.h"
#include "game/data/UserDataManager.h"
#include "game/data/sync/registerPlayer.h"
#include "game/match/Entrance.h"
#include "game/match/Match.h"
#include "game/match/Tutorial.h"
#include "game/net/Ask.h"
#include "game/net/NetManager.h"
#include "game/net/NetUtil.h"
#include "game/net/ReportServer.h"
#include "game/net/online/Identity.h"
#include "game/net/online/LobbyTerms.h"
#include "game/net/online/OneMatch.h"
#include "game/net/online/UpMove.h"
#include "game/net/online/WayBack.h"
#include "game/net/online/Whereabouts.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/KqTK.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"

template class Singleton<BattleStartNet>;

namespace {

/// Closes a result panel that would cover the lobby.
void checkGameOverPanel() {
    constexpr std::array results{UI_GameOver, UI_SingleLimitedResultView, UI_RoomOver, UI_Team5V5Over};
    if (std::ranges::find(results, UIManager::GetStackTopUIType()) != results.end()) UIManager::PopUI();
}

std::string pairUrl(const MatchPlan& plan, int userId) {
    const UpMove& view = UpMove::now();
    const Debugger& client = Debugger::shared();
    return NetConfig::shared().HttpUrl +
           filled("/vantra/operation?content=%7BuserId:{0},w:{1},h:{2},roomType:{3},skinId:{4},pairType:{5}%7d", userId,
                  view.width, view.height, static_cast<int>(plan.arena), profile().getSkinId(),
                  static_cast<int>(plan.mode)) +
           filled("&key={0}&protocolVer={1}&user={2}&checkout={3}&lang={4}&cv={5}&os={6}", NetConfig::PairKey,
                  NetConfig::httpProtocolVer, userId, NetConfig::checkout,
                  LanguageManager::Instance()->getLanguageType(), client.cv, client.os);
}

/// Logs for developers how long a request took.
void sendDelay(std::int64_t since) {
    // Must stay in falling order, as the first threshold reached wins: 420 ms passes 1000 and 600
    // and stops at 400. The last entry is 0 and `taken` is never negative, even if the clock was
    // set back, so the search always finds a step.
    constexpr std::pair<int, std::string_view> steps[]{
        {1000, "大于1000 "}, {600, "600 - 1000 "}, {400, "400 - 600 "}, {350, "350 - 400 "}, {300, "300 - 350 "},
        {250, "250 - 300 "}, {200, "200 - 250 "},  {150, "150 - 200 "}, {100, "100 - 150 "}, {0, "小于100 "},
    };
    const std::int64_t taken = std::max<std::int64_t>(NetUtil::GetTimeStamp() - since, 0);
    const auto* step = std::ranges::find_if(steps, [=](const auto& one) { return taken >= one.first; });
    Debugger::Log(std::string(step->second) + (DeviceHelper::isNetworkReady() ? "Wifi" : "没有网络"));
}

/// Reports to the maker how long players wait for a public room.
void reportWait(const MatchPlan& plan, std::int64_t since) {
    if (plan.mode != eOneUnlimitedRoomNew) return;
    // Rounds up to whole seconds: 2001 ms gives 3000 / 1000 = 3, while exactly 2000 ms stays 2.
    const std::int64_t seconds = std::max<std::int64_t>(NetUtil::GetTimeStamp() - since + 999, 0) / 1000;
    KqTK::TKEventOfValue(KqTK::TK_TIME_CONSUME_UNLIMITED, filled("匹配大乱斗耗时{0}秒", seconds));
}

// Everybody against everybody, in the arena that the lobby shows
Routine enterPublic() {
    const bool isNew = LobbyTerms::now().OneUnlimitedMode() == 1;
    co_await BattleStartNet::Instance()->find(
        {.mode = isNew ? eOneUnlimitedNew : eOneUnlimitedRoomNew, .arena = profile().getArenaType()});
}
const Entrance everybody{"publicPorted", {}, enterPublic};

// A match with a time limit
Routine enterTimed() { co_await BattleStartNet::Instance()->find({.mode = eOneLimited, .arena = eHeigh}); }
const Entrance timed{"TimeLimited", {.clicked = KqTK::TKE_1220_LIMTED_ACTIVITY_CLICK}, enterTimed};

/// Why the server offers no room.
enum Refusal {
    crowded = -1,
    stillFull = -3,
    unknownPlayer = -22,
    outOfService = -503,
    tooOld = -999,
    restarting = 5000
};

/// The name under which others see the player.
std::string nameInRoom() {
    GameValues& scene = *GameValues::Instance();
    scene.isTesting = scene.isTestPlayer;
    return scene.isTestPlayer ? std::string(trimmed(scene.getRandomName())) : profile().NickName();
}

}  // namespace

void BattleStartNet::setSeeking(bool isSeeking) {
    isSeeking_ = isSeeking;
    // The old sign goes first, so a new way never inherits one and an ended way leaves none
    // behind.
    sign_.reset();
    if (isSeeking && UIManager::GetStackTopUIType() != UI_Start) sign_.emplace();  // the lobby has a sign of its own
}

void BattleStartNet::cancelAll() {
    // Raised before the routine is stopped: if stopping it destroys its `End`, that sees a newer
    // turn and leaves the sign alone.
    ++turns_;
    stop(way_);
    setSeeking(false);
    // A match already under way is not touched here. Only pairing and the lessons are broken off.
    if (Whereabouts::now().gameState == E_Game_Paring || Tutorial::now()) Match::Instance()->resetAndPause();
}

/// The first steps of `way` may already lead elsewhere, as a newcomer's do.
void BattleStartNet::follow(std::string_view button, Routine way) {
    if (isSeeking_ && button == button_) return;
    cancelAll();
    button_ = button;
    setSeeking(true);
    // `run` may carry out the first steps before it returns. If `turns_` is 5 here and those steps
    // call `cancelAll`, it becomes 6. `way_` may then belong to a newer way, so this routine is
    // stopped instead of being stored over it.
    const int turn = turns_, routine = run(walk(std::move(way), turn));
    if (turn == turns_)
        way_ = routine;
    else
        stop(routine);
}

// Takes the turn as a parameter, because `turns_` may have moved on by the time the way ends. Only
// the current way may clear the seeking state; otherwise a late ending would remove the sign of
// its successor.
Routine BattleStartNet::walk(Routine way, int turn) {
    /// The destructor also runs when the routine is dropped because its answer will never come.
    struct End {
        BattleStartNet& net;
        int turn;
        ~End() {
            if (turn == net.turns_) net.setSeeking(false);
        }
    } const end{*this, turn};
    co_await way;
}

void BattleStartNet::startOnlineGame(const MatchPlan& plan) { follow(ModeRules::of(plan.mode).name, find(plan)); }

void BattleStartNet::enterFound(std::string_view reply, const MatchPlan& plan) {
    // It also clears `isSeeking_`, without which `follow` would take a second room of the same
    // mode for a repeated tap and ignore it. The reply is copied below because the routine may
    // outlive the view.
    cancelAll();  // the newest room counts
    follow(ModeRules::of(plan.mode).name, enter(std::string(reply), plan));
}

void BattleStartNet::requestRegister(std::string_view nickName) {
    // Comes before the start, since `find` takes the name from the profile unless this is a test
    // player.
    profile().setNickName(nickName);
    MatchPlan next = MatchPlan::now();
    next.lesson = Lesson::none;
    startOnlineGame(next);
}

Routine BattleStartNet::find(MatchPlan plan) {
    if (!Entrance::CheckInputname()) co_return;
    if (profile().getIsFirstGame()) {
        Match::Instance()->playOffline(eLow, profile().NickName());
        co_return Tutorial::now()->leadTo(plan);
    }
    const std::string name = nameInRoom();
    // Taken once, before registering, so the reported wait covers both tries. `asked` is taken
    // anew for each request and measures only that one.
    const std::int64_t since = NetUtil::GetTimeStamp();
    // This value reaches `refuse` if registration fails in the first round, before any room was
    // asked for.
    int code = ReplyHead::lost;
    // A second round happens only after `unknownPlayer`, and only once. Any other refusal, or the
    // same one again, leaves the loop with its code.
    for (const bool isLastTry : {false, true}) {
        const auto player = co_await registerPlayer(name);
        if (player.data.value_or(0) <= 0) break;
        Identity::now().nickName = name;
        profile().setUserId(*player.data);
        profile().setNickName(name);

        const std::int64_t asked = NetUtil::GetTimeStamp();
        auto answer = askUrl<record::Unread>(pairUrl(plan, *player.data), ReportHttpTaskType::HttpTaskType_PAIR);
        // Started before the room's answer is awaited, so neither measurement waits for the other.
        // It runs apart from this way and is not stopped with it.
        run(sendCheckTime());
        const auto room = co_await answer;
        sendDelay(asked);
        if (room) {
            reportWait(plan, since);
            co_return co_await enter(room.text, plan);
        }
        code = room.code;
        if (code != unknownPlayer || isLastTry) break;
        profile().setUserId(-1);  // registers the player anew
    }
    refuse(code);
}

Routine BattleStartNet::enter(std::string reply, MatchPlan plan) {
    if (Whereabouts::now().isInRoom()) Match::Instance()->resetAndPause();
    plan.isOnline = true;
    Match::Instance()->begin(plan);
    // Stored before the connection is started, because `BattleManager::initData` reads the room
    // from here. The loop at the end keeps the routine, and with it the waiting sign, alive while
    // the state is pairing; any other state ends it, whether or not the match began.
    OneMatch::now().pairJsonData = record::parse(reply);
    Whereabouts::now().setOut();
    NetManager::Instance()->onConnectSocket();
    while (Whereabouts::now().gameState == E_Game_Paring) co_await nextFrame();
}

/// A request of its own, sent beside the one for a room: it is so simple that it shows how fast the server is.
Routine BattleStartNet::sendCheckTime() {
    const std::string url =
        NetConfig::shared().HttpUrl + filled("/vantra/operation?key={0}&protocolVer={1}&checkout={2}",
                                             NetConfig::CheckTimeKey, NetConfig::httpProtocolVer, NetConfig::checkout);
    const std::int64_t asked = NetUtil::GetTimeStamp();
    const auto answer = co_await askUrl(url);
    // A lost answer is not logged, as its time would say nothing about the server's speed.
    if (answer) sendDelay(asked);
}

/// Tells the player why there is no room. Where others only have to leave first, the panel stays open.
void BattleStartNet::refuse(int code) {
    switch (code) {
        // Returns instead of breaking, which skips the steps toward the lobby below.
        case stillFull: return tellPlayer("room_crowded"_tid);
        case ReplyHead::unreadable:
        case crowded:
        case outOfService: tellPlayer("room_crowded"_tid); break;
        case restarting: tellPlayer("off_server_again"_tid); break;
        case tooOld: tellPlayer("update_content"_tid); break;
        default: tellNoAnswer();
    }
    // During a game the message is enough. Otherwise a covering result panel is closed first, and
    // the lobby is created only if it doesn't exist yet.
    if (Whereabouts::now().isInGame) return;
    checkGameOverPanel();
    if (!UIManager::GetUI(UI_Start)) UIManager::CreateUI(UI_Start);
}

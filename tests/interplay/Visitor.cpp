/*
 * Plays the whole game in this process, with a scripted phone, a clock that can be set and a
 * server of its own. Time moves in steps: waiting, tapping and learning all come down to running
 * the game, and after a step of the visitor look() compares what is on the screen with what was
 * there before. Faults that do not stop the visit are noted, while a button that cannot be pressed
 * throws. A restart replaces the game but keeps the server and the stored data, so the visitor's
 * memory of panels is cleared and that of scores is not.
 */
#include "tests/interplay/Visitor.h"

#include <fmt/format.h>

#include <fstream>
#include <thread>

#include "engine/device/AudioSource.h"
#include "engine/device/Keys.h"
#include "engine/device/Sticks.h"
#include "engine/object/World.h"
#include "engine/space/Collider.h"
#include "engine/store/Store.h"
#include "engine/widget/Label.h"
#include "engine/widget/controls/BackKey.h"
#include "game/arena/AgeManager.h"
#include "game/arena/GuideManager.h"
#include "game/boot/Start.h"
#include "game/combat/AIController.h"
#include "game/core/GameValues.h"
#include "game/core/debug/Debugger.h"
#include "game/core/mode/ModeRules.h"
#include "game/data/UserDataManager.h"
#include "game/data/sync/AccountSync.h"
#include "game/hero/LevelManager.h"
#include "game/hero/PlayerEvent.h"
#include "game/hero/Shot.h"
#include "game/match/Tutorial.h"
#include "game/match/online/BattleStartNet.h"
#include "game/net/ProtocolDataManage.h"
#include "game/net/online/Whereabouts.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"
#include "tests/Finger.h"
#include "tests/copyStore.h"

// The number is used as an index into the table of panels, so it must be one of theirs.
std::string Visitor::nameOf(int panel) { return std::string(panelKinds()[static_cast<std::size_t>(panel)].name); }

/// The number in a text, whatever groups its digits.
static int numberIn(std::string_view text) {
    std::string digits;
    std::ranges::copy_if(text, std::back_inserter(digits), [](char one) { return one >= '0' && one <= '9'; });
    // "1,234" and "1 234" both give 1234, and a sign or a decimal point is dropped too: "1.5"
    // gives 15. Nine digits still fit into an int; more would make stoi throw, so they count as no
    // number.
    return digits.empty() || digits.size() > 9 ? -1 : std::stoi(digits);
}

// Gives -1 both when the widget is missing and when its text has no usable number. The widget
// itself must have a label.
int Visitor::numberOn(std::string_view label) {
    const Object* shown = findWidget(label);
    return shown ? numberIn(shown->get<Label>()->text()) : -1;
}

/// When the player first starts the game.
static std::unique_ptr<SetClock> noon() { return std::make_unique<SetClock>(2026, 3, 1, 12, 0, 8 * 60); }

Visitor::Visitor(bool isNew, const Json& account) : isNewcomer(isNew) {
    // Server and game start from the same noon. sleep() moves both, so that they agree on the day.
    server.setDate(noon()->unixMilliseconds());
    // With 0 for mates, rivals, countdown and gathering, nothing holds up the way into a match.
    // Places that want to stay in a search set one of these to a huge number.
    server.setRooms({{"spread", 9},
                     {"open_time", 40},
                     {"level", 3},
                     {"finds_mates", 0},
                     {"finds_rivals", 0},
                     {"counts_down", 0},
                     {"gathers", 0},
                     {"crowd", 4},
                     {"company", {{{"name", "Al"}, {"skin", 7}}, {{"name", "Cy"}, {"skin", 4}}}}});
    // Someone who has played before gets a store with a name, the finished guide and old scores.
    // It must be saved before start(), which hands this folder to the game.
    if (!isNewcomer) {
        Store store(*folder_ / "store.db");
        store.setText("nickname", "Bo");
        for (const auto& [key, value] : {std::pair("guide", 1),
                                         {"finalScore", lastScore},
                                         {"bestScore", bestScore},
                                         {"FOUI_FIRST_PAY_NUM", 5},
                                         {"FOUI_NEW_PLAYER_NUM", 5}})
            store.setInt(key, value);
        store.save();
    }
    // This must be the id that Player::deviceId() gives in the game, or sync() would later change
    // another account.
    server.setAccount("testphone_ModelT1", account);
    start();
}
Visitor::~Visitor() = default;

// The log is heard and the server's address written before the game starts, so errors of the start
// itself are noted too. When watched, it returns as soon as the main scene is there; otherwise it
// waits until the account is known and no request is open.
void Visitor::start(bool isWatched) {
    game_ = std::make_unique<Game>(noon());
    phone_ = &ScriptedPhone::in(*game_);
    phone_->hasShop = true;
    Debugger::shared().ifLog = true;
    game_->log().listen([this](Log::Level level, std::string_view line) {
        const bool isAnswer = line.starts_with("the server refused");  // which is its right
        if (level == Log::Level::error && !isAnswer) note("log: " + std::string(line.substr(0, 150)));
    });
    std::ofstream(*folder_ / "settings.txt") << "server = " << server.http() << "\n";
    startGame(*game_, folder_->path());
    while (game_->world().sceneName() != "Main") game_->step();
    // Panels and times of a former game mean nothing in this one. If they stayed, the first panels
    // after a restart would seem to open again.
    seen_.clear();
    front_ = 0;
    tapped_ = 0;
    if (isWatched) return;
    until([] {
        return profile().UserId() != -1 && !AccountSync::Instance()->localSyncDataIng &&
               ProtocolDataManage::shared().GetAllOnlySendCount() == 0;
    });
}

/// While nobody has to answer, the game runs as fast as it can.
void Visitor::step() {
    game_->step();
    const bool isOnline = Whereabouts::now().isInRoom() || BattleStartNet::Instance()->isSeeking();
    // Even an idle game gives the server a turn every eighth step, so that what begins there, such
    // as a friend's invitation, still arrives.
    if (isOnline || game_->steps() % 8 == 0 || ProtocolDataManage::shared().GetAllOnlySendCount() > 0) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        server.takeTurn();
    }
    look();
}

// Rounds to whole steps; less than half a step runs none.
void Visitor::pass(double seconds) {
    for (long steps = std::lround(seconds * Game::stepsPerSecond); steps > 0; --steps) step();
}

// The condition is asked before the first step and once more before giving up, so one that is
// already true costs no time. It may act as well as ask: press() taps in it. The limit is in game
// time.
bool Visitor::until(const std::function<bool()>& so, double longest) {
    for (const double end = game_->time() + longest; !so();) {
        if (game_->time() > end) return false;
        step();
    }
    return true;
}

/// Notes a panel that opens by itself, though the player has seen it already. Remembers the scores of results.
void Visitor::look() {
    if (!GameValues::Instance()->UIRoot) return;  // the game has not begun
    constexpr std::array results{UI_RelivePanel, UI_GIFT_BOX, UI_GameOver, UI_SingleLimitedResultView, UI_RoomOver};
    // In an online match with teams the score is not remembered.
    const bool hasScore = !GameValues::Instance()->OnNet || !ModeRules::now().hasTeams;
    if (hasScore && std::ranges::any_of(results, UIManager::GetUI)) scores_.insert(profile().getFinalScore());
    for (const Object* toast : GameValues::Instance()->UITipsPanel->children())
        if (const Label* label = toast->get<Label>();
            label && !wasCutOff && label->text() == text("no_network_connection"_tid))
            note("it says that there is no network");
    const UIType front = UIManager::GetStackTopUIType();
    // What follows is judged once for each change of the front panel, not at every step.
    if (front == front_) return;
    front_ = front;
    std::fprintf(stderr, "%7.2f %s\n", game_->time(), nameOf(front).c_str());
    // Only panels above the start screen are judged; in a match they may come again.
    if (!UIManager::GetUI(UI_Start) || front == UI_Start) return;
    constexpr double itsDoing = 1.5;  // seconds in which a tap still counts as the cause
    const auto before = seen_.find(front);
    // A panel that was merely covered is still the same object when it comes back to the front.
    // Only another object means that it was opened anew.
    const bool isNew = before == seen_.end() || before->second.panel != UIManager::GetUI(front);  // not just uncovered
    const int today = game_->clock().dayNumber();  // a new day brings new gifts
    const bool isAnswer = front == UI_CommonTips || front == UI_NewHeroPanel || front == UI_TeamSelectTips;
    const bool isOffer = front == UI_FirstCharge || front == UI_NewPlayerPanel;  // may come again after a match
    // After a tap at 10.0 a known panel that opens at 11.2 is put down to the tap, while one at
    // 11.6 is noted.
    if (before != seen_.end() && isNew && before->second.day == today && !isAnswer && !isOffer &&
        game_->time() > tapped_ + itsDoing)
        note(nameOf(front) + " opens again by itself");
    // Stored only after the comparison, since it overwrites the earlier panel and day.
    if (isNew) seen_[front] = {UIManager::GetUI(front), today};
    std::set<std::string> panels;
    for (const Object* panel : GameValues::Instance()->UIRoot->children()) {
        const bool isOpen = panel->isAlive() && panel->isShown() && panel->get<OpenPanel>();
        if (isOpen && !panels.insert(panel->name()).second) note(panel->name() + " is open twice");
    }
}

// Looks for a widget of that name first, then for a text on the screen. Returns what prevented the
// tap, or an empty text if it went through; the time is kept in either case.
std::string Visitor::tap(std::string_view button) {
    const Object* target = findWidget(button);
    tapped_ = game_->time();
    return finger::tap(*game_, target ? target : findText(button));
}

// The step in between lets the game see the finger down before it is lifted. What lies at the
// place is not checked.
void Visitor::tap(vec2 place) {
    tapped_ = game_->time();
    game_->part<Touches>().press(0, place);
    step();
    game_->part<Touches>().release(0, place);
    step();
}

// Tries again at every step, as a button may still be covered or on its way. The exception carries
// the fault of the last try and the panel that was in front.
void Visitor::press(std::string_view button) {
    std::string fault;
    const bool isDone = until([&] { return (fault = tap(button)).empty(); });
    if (!isDone)
        throw std::runtime_error(std::string(button) + " " + fault + ", in front is " +
                                 nameOf(UIManager::GetStackTopUIType()));
}

// Runs no step after letting go, so the caller has to let time pass before the game can answer.
void Visitor::pressBack() {
    Keys& keys = game_->part<Keys>();
    keys.press(Key::escape);
    step();
    keys.release(Key::escape);
    tapped_ = game_->time();
}

// Walks to the right, then aims and lets go, until the lesson is over or enough has been learnt.
// Twenty tries of at most 1.5, 0.3 and 0.5 seconds make about 46 seconds. The sticks are let go
// before each return, so that the hero does not walk on.
void Visitor::learn(const std::function<bool()>& isEnough) {
    Sticks& sticks = game_->part<Sticks>();
    const auto isOver = [&] { return !Tutorial::now() || isEnough(); };
    for (int tries = 0; tries < 20 && !isOver(); ++tries) {
        sticks.lean(Sticks::move, {1, 0});
        until(isOver, 1.5);
        sticks.letGo(Sticks::move);
        if (isOver()) return;
        sticks.lean(Sticks::aim, {1, 0});
        pass(0.3);
        sticks.letGo(Sticks::aim);
        until(isOver, 0.5);
    }
    if (!isOver()) note("the lessons do not end");
}

bool Visitor::isAtHome() const {
    const Object* start = findWidget("matches/offline");
    // The panel on top is not enough: a search may be running, or the button for a match may be
    // out of reach.
    return UIManager::GetStackTopUIType() == UI_Start && !Whereabouts::now().isInGame && !Tutorial::now() &&
           !BattleStartNet::Instance()->isSeeking() && start && aimAt(*start).fault.empty();
}

// Takes one way out per call and tells whether a tap has hit. The named buttons come first, then
// the frontmost widget that answers the back key, and last the one that quits a match.
bool Visitor::leave() {
    const auto tap = [this](const Object* target) { return target && finger::tap(*game_, target).empty(); };
    for (const char* way : {"bg/Confirm_button", "right/buttons/cancel", "question/leave"})
        if (tap(findWidget(way))) return true;
    const auto all = seenWidgets();
    for (const Seen& seen : all | std::views::reverse)
        if (seen.object->get<BackKey>() && aimAt(*seen.object).fault.empty()) return tap(seen.object);
    return tap(findWidget("wayOut/quit"));
}

void Visitor::goHome() {
    constexpr double patience = 60, moment = 2.5;
    const double began = game_->time();
    double left = began, home = -1;
    // Home counts only after 2.5 seconds there without a break, since a panel may still open by
    // itself. Anything else in front sets the count back.
    while (home < 0 || game_->time() < home + moment) {
        if (game_->time() > began + patience)
            return note("no way home from " + nameOf(UIManager::GetStackTopUIType()) +
                        (Whereabouts::now().isInGame ? ", in a match" : ""));
        if (isAtHome()) {
            if (home < 0) home = game_->time();
            pass(0.25);
            continue;
        }
        home = -1;
        const int seconds = numberOn("clock/number");  // for a way back into the match
        // With a clock in sight the wait is longer than a second, so its number must have changed
        // by the next look.
        pass(seconds > 0 ? 1.1 : 0.7);
        if (seconds > 0 && numberOn("clock/number") == seconds) note("the clock of an offer stands still");
        if (Tutorial::now()) learn();
        if (leave()) left = game_->time();
        // After 8 seconds in a room without any way out, the match is ended through the server.
        // While cut off this is left out, as the frozen server could not answer.
        if (game_->time() < left + 8 || !Whereabouts::now().isInRoom() || isCutOff) continue;
        endRooms();  // the match runs on until its time is over or the hero has fallen
        fall();
    }
}

// After a restart in the middle of a match, or once the network was gone, nobody can tell which
// score was kept, so any is accepted.
bool Visitor::knowsScore(int score) const {
    return score == lastScore || hasFought_ || wasCutOff || scores_.contains(score);
}

void Visitor::sleep(double seconds) {
    // Notes the score of a result that is open now, before the sleep can take it away.
    look();
    game_->world().pause(true);
    if (Whereabouts::now().isInGame) scores_.insert(profile().getFinalScore());  // kept, as the match may be lost
    auto& clock = static_cast<SetClock&>(game_->clock());
    // The seconds are lost when the clock is set: 12:00:40 and two hours later gives 14:00.
    const auto then = clock.local(clock.unixMilliseconds() + std::lround(seconds * 1000));
    if (seconds < 60)
        clock.step(seconds);
    else  // a phone that sleeps counts no time for its apps
        clock.set(then.year, then.month, then.day, then.hour, then.minute);
    // For the server the time goes on, so its rooms are over when the player wakes.
    if (seconds >= 60) endRooms();
    server.setDate(clock.unixMilliseconds());
    game_->world().pause(false);
}

void Visitor::endRooms() {
    for (const Json& room : server.rooms()) server.setRoom({{"room", room["number"]}, {"open_time", 0}});
}

void Visitor::fall() {
    // Offline the hero must exist already. In a room the server decides, so it is told to set the
    // health of the hero with the player's id to 0.
    if (!Whereabouts::now().isInRoom()) return PlayerEvent::own()->playFellGround();
    for (const Json& room : server.rooms())
        for (const Json& hero : room["heroes"])
            if (hero["user"] == profile().UserId())
                server.setRoom(
                    {{"room", room["number"]}, {"hero", hero["entity"]}, {"set", {{"entered", 0}, {"health", 0}}}});
}

// Changes the account on the server first, then has the game ask for it. The answer comes only
// while the game runs, so the caller has to let time pass.
void Visitor::sync(const Json& account) {
    server.setAccount(Player::deviceId(), account);
    AccountSync::Instance()->checkAccountSync();
}

// Works like a kill: the store is copied while the game still runs, so nothing that it writes on
// closing is kept. Whether a match was on must be asked before the game is gone, and the old
// folder goes only after it.
void Visitor::restart(bool isWatched) {
    auto left = std::make_unique<Folder>();
    copyStore(*folder_, *left);
    hasFought_ = Whereabouts::now().isInGame;
    game_.reset();
    folder_ = std::move(left);
    start(isWatched);
}

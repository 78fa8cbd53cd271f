/*
 * Registers the ways into a match and guards them. Each Entrance adds itself to one list when it
 * is constructed, and find searches that list by name. A start first runs the checks of mayEnter
 * at once, then hands the routine lead to BattleStartNet, which syncs the account before the
 * mode's own function is called. A failed check or sync tells the player and goes no further.
 */
#include "game/match/Entrance.h"

#include <algorithm>
#include <vector>

#include "game/activities/AllActivityVarSystem.h"
#include "game/core/Notices.h"
#include "game/data/ActivityConstant.h"
#include "game/data/UserDataManager.h"
#include "game/data/Version.h"
#include "game/data/sync/AccountSync.h"
#include "game/match/GameLogic.h"
#include "game/match/online/BattleStartNet.h"
#include "game/platform/CloudSection.h"
#include "game/platform/KqTK.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/UIManager.h"
#include "game/ui/tips/TipsManager.h"

namespace {

/// Filled while the program starts.
std::vector<const Entrance*>& entrances() {
    // Created at the first call, because entrances are static objects in several files and the
    // order in which those are constructed is not fixed.
    static std::vector<const Entrance*> all;
    return all;
}

/// The address of a newer version, if the maker demands an update: the section names the last version that is too old.
std::string updateUrl() {
    struct Update {
        std::optional<std::string> version, url;
        WIRE(version, url)
    };
    const auto update = cloudSection<Update>("section_update");
    // A missing section or field means that no update is demanded.
    if (!update || !update->version || !update->url) return "";
    // If the section names 1.4, a player with 1.4 gets the address and one with 1.5 gets an empty
    // text.
    return Version(DeviceHelper::getVersionCode()) <= Version(*update->version) ? *update->url : "";
}

bool hasNetwork(bool isForced) {
    if (DeviceHelper::isNetworkReady()) return true;
    TipsManager::Instance()->showTipOfTID("no_network_connection"_tid, isForced);
    return false;
}

/// Reports to the maker how many players come for a festival.
void reportClick(std::string_view event) {
    constexpr int timed = ActivityConstant::MATCH_TIME_ID;
    if (AllActivityVarSystem::Instance()->GetAllActivityVarItemOfActivityGameType(timed).activityGame == timed)
        KqTK::TKEvent(event);
}

}  // namespace

// Keeps a pointer to the entrance and only a view of its name, so both must live as long as the
// list is searched.
Entrance::Entrance(std::string_view name, Needs needs) : name_(name), needs_(needs) { entrances().push_back(this); }
Entrance::Entrance(std::string_view name, Needs needs, void (*enter)()) : Entrance(name, needs) { enter_ = enter; }
// The return type of `enter` picks the constructor, so just one of enter_ and ask_ is set; lead
// relies on that.
Entrance::Entrance(std::string_view name, Needs needs, Routine (*enter)()) : Entrance(name, needs) { ask_ = enter; }

const Entrance* Entrance::find(std::string_view name) {
    const auto found = std::ranges::find(entrances(), name, &Entrance::name_);
    return found == entrances().end() ? nullptr : *found;
}

Signal<>& Entrance::nameMissed() {
    struct Reminder : Shared<Reminder> {
        Signal<> given;
    };
    return Reminder::shared().given;
}

bool Entrance::CheckInputname() {
    if (!profile().NickName().empty()) return true;
    tellPlayer("inputname"_tid);
    nameMissed()();
    return false;
}

bool Entrance::mustUpdate() {
    const std::string url = updateUrl();
    if (url.empty()) return false;
    GameLogic::shared().SetUpdateUrl(url);
    UIManager::CreateUI(UI_UpdateTips);
    return true;
}

// The first check that fails stops the others, so the player gets one message at a time. The name
// is tested inside a lambda because CheckInputname shows its reminder as soon as it runs.
bool Entrance::mayEnter() const {
    const auto hasName = [this] { return !needs_.needsName || CheckInputname(); };
    if (needs_.asksNetworkFirst) return hasNetwork(true) && !mustUpdate() && hasName();
    return hasName() && !mustUpdate() && hasNetwork(false);
}

void Entrance::press() const {
    if (!needs_.clicked.empty()) reportClick(needs_.clicked);
    start();
}

void Entrance::start() const {
    if (mayEnter()) BattleStartNet::Instance()->follow(name_, lead());
}

Routine Entrance::lead() const {
    Later<int> ended;
    AccountSync::Instance()->checkAccountSync(ended.teller());
    // Anything but a completed sync ends the routine here, before the mode has done anything.
    if (co_await ended != AccountSync::synced) co_return tellNoAnswer();
    // A mode with a routine is awaited, so lead lasts until the room is found or given up; a plain
    // function is just called.
    if (ask_) co_return co_await ask_();
    enter_();
}

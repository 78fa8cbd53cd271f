/*
 * Implements the parts of the singleton `TempNetData`. Each `now()` returns the same object as one
 * of its base classes, so a change made through one part is seen by whoever holds the whole.
 * `clear` resets the match by assigning fresh values to some of these bases, and `onFrame` runs
 * the battle royale countdown.
 */
#include "game/net/TempNetData.h"

#include "game/core/AtConfig.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameConfigs.h"
#include "game/core/Player.h"
#include "game/core/SingletonMade.h"
#include "game/net/NetUtil.h"
#include "game/net/battle/EscapeConfig.h"

template class Singleton<TempNetData>;

Identity& Identity::now() { return *TempNetData::Instance(); }
Whereabouts& Whereabouts::now() { return *TempNetData::Instance(); }
OneMatch& OneMatch::now() { return *TempNetData::Instance(); }
UpMove& UpMove::now() { return *TempNetData::Instance(); }
WayBack& WayBack::now() { return *TempNetData::Instance(); }
Royale& Royale::now() { return *TempNetData::Instance(); }
Traffic& Traffic::now() { return *TempNetData::Instance(); }
LobbyTerms& LobbyTerms::now() { return *TempNetData::Instance(); }

namespace {
struct ConfiguredTerms {
    int homeModeRun = 1;         ///< the room that the lobby's main button leads to
    int battleRoyaleCDTime = 0;  ///< seconds until the player may enter a battle royale again
    WIRE(homeModeRun, battleRoyaleCDTime)
};

void takeTerms(const ConfiguredTerms& told) {
    LobbyTerms::now().setOneUnlimitedMode(told.homeModeRun);
    Royale::now().BattleRoyaleCDTime = static_cast<float>(told.battleRoyaleCDTime);
}

const AtConfig terms{takeTerms};
}  // namespace

// 0 and -1 both count as unknown. The id is then taken from `Player` and kept, or asked for again
// next time if it is still one of these.
int Identity::userId() {
    if (uid == 0 || uid == -1) uid = Player::shared().id;
    return uid;
}

void Royale::setBattleRoyaleStartTime(std::int64_t time) {
    BattleRoyaleStartTime = circleStartTime = time;
    // `time` is in milliseconds but the schedule in seconds: the last entry, 310, puts the end
    // 310,000 after the start. The local start time below is kept in seconds.
    circleEndTime = time + EscapeConfig::escapeTime.back() * 1000;
    BattleRoyaleStartLocalTime = NetUtil::GetTimeStamp() / 1000;
}

void LobbyTerms::setOneUnlimitedMode(int mode) {
    // Modes outside 1 to 3 become 1. The event follows even if the mode is unchanged.
    oneUnlimitedMode_ = mode >= 1 && mode <= 3 ? mode : 1;
    EventDispatcher::shared().InvokeEvent(eEventUpdateOneUnlimitedMode);
}

void TempNetData::clear() {
    static_cast<OneMatch&>(*this) = {};
    static_cast<UpMove&>(*this) = {};
    static_cast<Fallen&>(*this) = {};
    static_cast<Gas&>(*this) = {};
    // `Royale` is not assigned as a whole, because that would also wipe the running
    // `BattleRoyaleCDTime`.
    EscapeAlivePlayer = EscapeRank = 0;
    // Must come after the reset of `UpMove`, which discards the computed view size.
    takeView();
}

void UpMove::takeView() {
    width = static_cast<int>(farther * static_cast<float>(GameConfigs::shared().width));
    height = static_cast<int>(farther * static_cast<float>(GameConfigs::shared().height));
}

void TempNetData::onFrame() {
    if (BattleRoyaleCDTime <= 0) return;
    BattleRoyaleCDTime -= Game::stepTime;
    if (BattleRoyaleCDTime >= 0) return;
    // Back at exactly 0, later frames return at the top, so the event is not repeated.
    BattleRoyaleCDTime = 0;
    EventDispatcher::shared().InvokeEvent(eEventUpdateBattleRoyaleState);
}

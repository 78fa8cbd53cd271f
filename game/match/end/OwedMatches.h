#pragma once
#include <optional>
#include <vector>

#include "engine/object/Routine.h"
#include "game/core/Singleton.h"
#include "game/core/text/Record.h"
#include "game/match/end/Outcome.h"

struct BattleResultData;
struct BattleRoyaleGiftData;

/// A match that is over and not settled yet.
struct PlayedMatch {
    int roomId = 0, pairType = 0;  ///< the room, and the mode
    int coinNum = 0;               ///< the coins that the next answer should bring: at home, as far as the day allows
    int score = 0;                 ///< points for a festival
    int addProcess = 0;            ///< beaten beasts
    std::optional<int> place;      ///< in a battle royale, until the server has rewarded it
    bool isAsked = false;          ///< it was sent, so the server may know of it
    int number = -1;               ///< that of its `Outcome`, not saved
    WIRE(roomId, pairType, coinNum, score, addProcess, place, isAsked)
};

/// Matches that the server has not confirmed. They are reported one after the other, as soon as the server knows the
/// player.
///
/// Each match is saved until then, so no coin is lost or paid twice, even if the answer is lost or the app is closed.
/// After a lost answer, the next profile sync shows what happened: if it finds coins that nothing else explains, the
/// match was paid. If not, the match is reported again. The same holds for matches that come back with an older copy of
/// the store, since the device no longer knows that they were settled.
class OwedMatches : public Singleton<OwedMatches> {
public:
    /// Called at the start, when matches may still be owed.
    void onStart();

    /// The last match, while its worth may still change: `save` keeps it, too, but it is not reported yet.
    std::optional<PlayedMatch> last;
    void save() const;
    /// Its worth is certain, so the server is told.
    void reportLast();
    /// A match is over, and its coins are certain.
    void add(const PlayedMatch& match);

    /// The player waits until everything is settled, by the server's answer or by the sync that follows a lost one.
    /// Ends early when no request is running, and in any case after so many seconds.
    Routine untilPaid(float longest);

    /// Pays all of them on the device, where no server is configured.
    void payHere();

    /// Whether the server's next answer should be about the match in this room.
    bool isAwaited(int room) const;
    /// Whether the server has yet to settle the match in this room.
    bool isOwed(int room) const;

private:
    Routine tell();
    bool isAsking() const;
    void goOn();
    void afterSync();
    void takeFound(int coins);
    void confirm();
    void notePaid(const Paid& what) const;
    static void takeResult(const BattleResultData& reply);
    static void takeReward(const BattleRoyaleGiftData& reply);

    std::vector<PlayedMatch> owed_;      // oldest first
    int askedOn_ = 0;                    // the day on which the last one was reported, as `DayLimit` counts
    std::weak_ptr<const void> telling_;  // exists while `tell` runs
    bool isWaitedFor_ = false;           // the player waits for the next report
};

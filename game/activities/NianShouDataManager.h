#pragma once
#include "game/core/Singleton.h"
#include "game/core/text/Record.h"

/// When the New-Year beast is hunted, and when its rewards are paid.
struct DragonActivity {
    int activityIsActive = 0;  ///< 1: kills count
    int rewardIsActive = 0;    ///< 1: rewards can be claimed
    std::string startDate, endDate, rewardStartDate, rewardEndDate;
    WIRE(activityIsActive, rewardIsActive, startDate, endDate, rewardStartDate, rewardEndDate)
};

/// The hunt for the New-Year beast. It lives in the open rooms of the first two arenas. The server counts monsters, not
/// beasts: so once a beast has fallen, the next monster that the player is credited with was it.
class NianShouDataManager : public Singleton<NianShouDataManager> {
public:
    std::optional<DragonActivity> activityData;  ///< of the last sync; none when there is no hunt
    Ref<Object> killNianShouUi;                  ///< counts the beasts of a match on the screen
    int nianShouKill = 0;                        ///< those that the server was not told of yet, 20 at most

    /// Beasts count in the match that is played, or was played last.
    bool canReporteKillNianShou() const;

    /// An online match begins.
    void beginMatch();
    /// A beast has fallen, to whomever.
    void SetBigDragonStatus(bool isDead) { bigDragonDead_ = isDead; }
    /// What the ranking says of the player.
    void countMonsters(int beaten);

    void RefreshKillNum();
    void SetNianShouKillUI(bool shown);

private:
    bool bigDragonDead_ = false;
    int monsters_ = 0;  // that the player has beaten in this match
};

#pragma once
#include "game/combat/EnemyManager.h"
#include "game/combat/PlayerMove.h"
#include "game/match/end/Settlement.h"

/// Drives an online match.
///
/// The way of an online match: `BattleStartNet` finds a room, `BattleSocket` connects to it. On the signals of that the
/// room is built (`initData`) and, when the socket has opened, the heroes come (`onCreateHeros`). From then on each
/// frame tells the server what the own hero does (`BattleNet`), and plays what the server has sent: the own hero takes
/// it from `PlayerMove`, all others from `EnemyManager`. Who fell is missing in that until it comes back. In the end
/// `MatchEnd` leads to the result, or `Eviction` to the lobby when the link is lost.
class BattleManager : public Singleton<BattleManager> {
public:
    /// From then on it hears of each match.
    void onStart();

    /// Lays out the room of the last pair reply. False when something that it needs is missing, or it has closed.
    bool initData();
    /// The socket is open: the match begins.
    void onCreateHeros();
    /// A frame of it: calls these, in their order.
    void onPlaying();
    void onUpdate();                 ///< tells the server where the own hero is
    void onEnemysMove();             ///< plays what the server sent
    void checkLimitedNetOver();      ///< ends a match whose time is over
    void Team5V5Over();              ///< the same between teams, when the last blows were seen
    void updateBattleRankingList();  ///< shows the ranks

    // What it earns is settled by `Settlement`.
    static Routine BattleEnd() { return Settlement::Instance()->BattleEnd(); }
    static int GetAnyTypeCoinReward() { return Settlement::Instance()->GetAnyTypeCoinReward(); }
    static void resetReward() { Settlement::Instance()->resetReward(); }

    // For developers
    static std::string getKillMessage();  ///< from where the own hero's victims are counted
    static void testUploadBattleResult() { Settlement::Instance()->testUploadBattleResult(); }

private:
    void enter();
    void connect() const;
    void handleSocketData(const HerosList& frame);
    void createPlayer(const EnemyManager::Heros& heros, bool isRevived);
    void awaitReturn(const EnemyManager::Heros& heros);
    void updateOwn(const EnemyManager::Heros& heros);
    static void countKills(const SocketHeroData& told);
    void offerSkill() const;
    void mindBeingAlone();

    Ref<PlayerMove> own_;     // while there is an own hero
    vec3 oldPosition_{0};     // where it was last
    int untilOffer_ = 0;      // frames
    bool hasNews_ = false;    // since the last frame of the game
    double aloneSince_ = -1;  // in game time
};

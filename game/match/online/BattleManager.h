#pragma once
#include "game/combat/EnemyManager.h"
#include "game/combat/PlayerMove.h"
#include "game/match/end/Settlement.h"
#include "game/net/online/OneMatch.h"

/// Drives an online match.
///
/// `BattleStartNet` finds a room and `BattleSocket` connects to it. On the socket's signals the room is built
/// (`initData`) and, once the socket is open, the player's hero is made (`onCreateHeros`). From then on each frame
/// tells the server what that hero does (`BattleNet`), and shows what the server has sent: `PlayerMove` handles the
/// player's hero, `EnemyManager` all others. A fallen hero is missing from the server's frames until it comes back. In
/// the end `MatchEnd` leads to the result, or `Eviction` to the lobby if the connection is lost.
class BattleManager : public Singleton<BattleManager> {
public:
    /// Called once at the start, to be notified of every match from then on.
    void onStart();

    /// Lays out the room of the last pair reply. False when something is missing from the reply, or the room has
    /// closed.
    bool initData();
    /// The socket is open: the match begins.
    void onCreateHeros();
    /// Called every frame of the match. Calls the next five, in this order.
    void onPlaying();
    void onUpdate();                 ///< tells the server where the player's hero is
    void onEnemysMove();             ///< shows what the server has sent
    void checkLimitedNetOver();      ///< ends a match whose time is over
    void Team5V5Over();              ///< the same for team matches, after the last blows have been seen
    void updateBattleRankingList();  ///< shows the ranks

    // Kept for others: the game itself calls none of these
    static Routine BattleEnd() { return Settlement::Instance()->settle(); }
    static int GetAnyTypeCoinReward() { return Settlement::GetAnyTypeCoinReward(); }
    static void resetReward() { Settlement::Instance()->payRest(); }
    static vec3 GetLastPlayerServerPos() { return OneMatch::now().lastPlayerServerPos; }

    // For developers
    static std::string getKillMessage();  ///< the numbers from which kills are counted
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

    Ref<PlayerMove> own_;    // null while the player has no hero
    vec3 oldPosition_{0};    // where the hero was last
    std::int64_t told_ = 0;  // when the reply that leads into the room was read, on the client's clock
    int untilOffer_ = 0;     // frames
    bool hasNews_ = false;   // since the last frame of the game
    double aloneSince_ = 0;  // in game time
};

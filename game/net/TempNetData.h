#pragma once
#include "game/core/Singleton.h"
#include "game/net/OneMatch.h"
#include "game/net/ScoreData.h"
#include "game/net/SummerActivityContent.h"
#include "game/net/Untold.h"

/// Where the player is: in the lobby, on the way into a room, in it, or between.
enum GameState { E_Game_Node = 1, E_Game_In_Start, E_Game_Paring, E_Game_Reconnecting, E_Game_In_Game };

/// Why the last match connection ended.
enum CloseType { E_Type_None = 1, E_Type_Pause, E_Type_Exit_Game, E_Type_ReCon_Fail };

/// What the client knows of itself on the server and of the online match in progress. Whoever owns a value writes it
/// here directly. The main thread's, but for the few atomic values that the network worker writes.
class TempNetData : public Singleton<TempNetData>, public OneMatch, public Untold {
public:
    // Who the player is on the server
    /// The profile's id until a match entry brings one.
    int userId();
    void setUserId(int id) { uid = id; }
    int uid = -1;
    std::string nickName;     ///< played under online
    std::string loginLogStr;  ///< marks of the account sync; goes up once with a match result

    // The match
    /// Whoever leads the player on writes it.
    GameState gameState = E_Game_Node;
    bool isInRoom() const { return gameState == E_Game_In_Game; }  ///< an online match runs
    bool isAtHome() const { return isInGame && !isInRoom(); }      ///< a match against bots does
    std::atomic<bool> isInGame = false;                            ///< either
    CloseType closeType = E_Type_None;
    std::int64_t enterRoomTime = 0;  ///< by the own clock
    std::int64_t receiveNetDataTime = 0;
    vec3 lastPlayerServerPos{0, 1, 0};                   ///< where the own hero last stood for the server
    std::atomic<bool> bQuitByAverageQualityBad = false;  ///< the link was so bad that the client left
    bool isSendCheckProcess = false;

    // Written by the network worker from battle frames
    std::atomic<std::int64_t> serverTime = 0;
    std::atomic<int> EscapeAlivePlayer = 0, EscapeRank = 0;

    // Goes up with every message, as it is (what does so once: see `Untold`)
    float moveX = 0, moveY = 0;    ///< where the own hero aimed last
    float enemyX = 0, enemyY = 0;  ///< where the hero stood that it hit last

    // The last thing that it ate, so that the server hears of it once
    float eatObjX = -1000, eatObjY = -1000;
    int eatOldId = -1;

    // The view, and traffic for the developer overlay
    int width = 0, height = 0;
    std::int64_t flow = 0, uploadTime = 0, jsonTime = 0, receiveTime = 0, sendTime = 0;

    // Scores
    int playerLevel = 0;
    int myAllKills = 0, enemyAllKills = 0, myKill = 0;
    std::vector<ScoreData> myScoreData;

    // Reviving
    int ReliveLevel = 2;
    int ReliveTimesInOneRound = 1'000'000;
    int ReliveByAdVideoIndex = 0;
    int ReviveTimeout = 120;  ///< seconds
    int ReliveTimes = 0, ShowRevivePanelTimes = 0;
    void addReviveTime() { ++ReliveTimes; }
    void addShowRevivePanelTimes() { ++ShowRevivePanelTimes, ++ReviveTimesInARound; }
    int battleReviveType = 0;
    double revivePow = 0, reviveBaseCoin = 0, revieviveBaseDiamoud = 0;
    double ReliveDiamondCost = 0;
    int ReliveCoinCost = 0;
    int mReviveTimes = 0;
    vec3 m_offLinePlayerPos{0};

    // Battle royale
    void setBattleRoyaleStartTime(std::int64_t time);  ///< in milliseconds of the server's clock
    float circleRadius = 0, circleRadiusNext = 0, circleScaleTime = 0;
    float BattleRoyaleCDTime = 0;  ///< seconds until it may be entered again

    // The lobby
    int OneUnlimitedMode() const { return oneUnlimitedMode_; }
    void setOneUnlimitedMode(int mode);
    int m_nFirstChargeRewardSkinId = 137, m_nFirstChargeRewardDiamond = 240;
    int summerOpen = 0;  ///< the summer's offer of diamonds
    std::optional<SummerActivityContent> summerActivity;

    /// Forgets the match. Who the player is, the phase and the lobby's values stay.
    void clear();

    void onCreate() override { takeView(); }
    void onFrame() override;

private:
    void takeView();

    int oneUnlimitedMode_ = 2;
};

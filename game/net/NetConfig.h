#pragma once
#include "game/core/Player.h"

/// The addresses of the servers and the types of requests. If there is no address, there is no server: the game is
/// played offline, and every request fails at once.
class NetConfig : public Shared<NetConfig> {
public:
    /// The types of requests; the number is sent as `key`. Some operations share a number and differ only in their
    /// content.
    enum HttpTaskType : int {
        HttpTaskType_REGISTER = 10,
        HttpTaskType_PAIR = 12,
        HttpTaskType_CREATE_TEAM = 15,
        HttpTaskType_JOIN_TEAM = 16,
        HttpTaskType_KICKOFF = 16,
        HttpTaskType_QUIT_TEAM = 16,
        HttpTaskType_DISSOLVE = 16,
        HttpTaskType_TEAM_START = 17,
        HttpTaskType_QUIT = 19,
        HttpTaskType_SENDUSER_ALIVE = 20,
        HttpTaskType_SENDINVITEMATE = 21,
        HttpTaskType_MESSAGE_LIST = 22,
        HttpTaskType_OperateDiamond = 23,
        HttpTaskType_GetVedioCountDown = 24,
        HttpTaskType_RECENTMATE = 29,
        HttpTaskType_CREATE_5V5TEAM = 30,
        HttpTaskType_UPDATE_5V5TEAM = 31,
        HttpTaskType_DISSOLVE_5V5TEAM = 32,
        HttpTaskType_JOIN_5V5TEAM = 32,
        HttpTaskType_QUIT_5V5TEAM = 32,
        HttpTaskType_KICKOFF_5V5TEAM = 32,
        HttpTaskType_PAIR_5V5 = 33,
        HttpTaskType_CHECK_STATE_5V5 = 33,
        HttpTaskType_CANCEL_PAIR_5V5 = 34,
        HttpTaskType_Marquee = 35,
        HttpTaskType_START_PAIR_5V5 = 36,
        HttpTaskType_BattleResult = 37,
        HttpTaskType_ACCEPT_AWARD = 38,
        HttpTaskType_SyncData = 40,
        HttpTaskType_CoinChange = 41,
        HttpTaskType_ChristmasActivityData = 50,
        HttpTaskType_ChristmasActivityGetReward = 51,
        HttpTaskType_SevenLoginActivity = 52,
        HttpTaskType_OpenGiftBox = 60,
        HttpTaskType_Limit_OVER = 61,
        HttpTaskType_FirstCharge = 62,
        HttpTaskType_Config = 63,
        HttpTaskType_UpdateTips2 = 64,
        HttpTaskType_WeekCardReward = 65,
        HttpTaskType_WeekCardStateRefresh = 66,
        HttpTaskType_Notice = 70,
        HttpTaskType_Notice_Reward = 71,
        HttpTaskType_BattleRoyale = 80,
        HttpTaskType_CancelBattleRoyale = 81,
        HttpTaskType_NewNotice = 82,
        HttpTaskType_NewNoticeReward = 83,
        HttpTaskType_BattleRoyaleGiftInfo = 84,
        HttpTaskType_Qualifying_SeasonReward = 90,
        HttpTaskType_Qualifying_CreateTeam = 91,
        HttpTaskType_Qualifying_StartMatchTeam = 92,
        HttpTaskType_Qualifying_PollingStatus = 93,
        HttpTaskType_Qualifying_CancelMatchTeam = 94,
        HttpTaskType_Qualifying_Settlement = 95,
        HttpTaskType_QUIT_ROOM = 100,
        HttpTaskType_RegisterGameCenter = 100,
        HttpTaskType_Get_Token = 101,
        HttpTaskType_Buy_New_Player_Card = 202,
        HttpTaskType_New_Player_Card = 203,
        HttpTaskType_Exchange_Prop = 211,
        HttpTaskType_Achievement_Prop = 212,
        HttpTaskType_Synthesis_Skin = 213,
        HttpTaskType_UseActivityEgg = 214,
        HttpTaskType_Get_Activity_data = 215,
        HttpTaskType_test_216 = 216,
        HttpTaskType_Buy_Shop = 217,
        HttpTaskType_Test_Buy = 218,
        HttpTaskType_Get_New_Email = 250,
        HttpTaskType_Get_Email_Data = 251,
        HttpTaskType_Get_Email_Reward = 252,
        HttpTaskType_Delete_Email = 253,
        HttpTaskType_Get_Nian_Shou_Data = 261,
        HttpTaskType_Get_Nian_Shou_Reward = 262,
        HttpTaskType_Report_Http = 10002,
        HttpTaskType_Report_Websocket = 10003,
    };

    /// Reads the addresses from the settings.
    NetConfig();

    // Base addresses, such as "https://play.example.org"
    std::string HttpUrl;               ///< the game server
    std::string messageServerHttpUrl;  ///< presence, invitations and the marquee
    std::string SocketUrl;             ///< battles; the server may name another one when it assigns a room
    std::string ReportUrl;             ///< where measurements go
    std::string reportKey;             ///< signs the measurements

    bool hasServer() const { return !HttpUrl.empty(); }

    // The names and types of the library's loops
    static constexpr std::string_view HttpTastType = "OT_ActiveHttpTaskLoop";
    static constexpr std::string_view RepeatedTastType = "OT_RepeatedHttpTaskLoop";
    static constexpr std::string_view SocketTastType = "OT_BridgeWsTaskLoop";
    static constexpr std::string_view HttpName = "Vantra_Http";      ///< all requests of the lobby
    static constexpr std::string_view HttpName_2 = "Vantra_Http_2";  ///< measurements, which must not delay the others
    static constexpr std::string_view SocketName = "Vantra_Ws";

    // Sent with each request
    static constexpr int httpProtocolVer = 27;
    static constexpr std::string_view checkout = "1";
    static constexpr std::string_view platform = Player::platform;
    static constexpr std::string_view RegisterKey = "10";
    static constexpr std::string_view PairKey = "12";
    static constexpr std::string_view CheckTimeKey = "14";
    static constexpr std::string_view RoomKey = "19";

    // Kept for others: the game itself calls none of these
    /// Uses one game server for everything.
    void useServer(std::string_view httpUrl, std::string_view socketUrl);
};

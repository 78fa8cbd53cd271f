#pragma once
#include "game/core/Singleton.h"
#include "game/core/text/Record.h"
#include "game/net/NetConfig.h"

/// The kind of request that triggered a batch of HTTP measurements.
enum class ReportHttpTaskType : int {
    HttpTaskType_REGISTER = 1001,
    HttpTaskType_PAIR,
    HttpTaskType_CREATE_TEAM,
    HttpTaskType_JOIN_TEAM,
    HttpTaskType_KICKOFF,
    HttpTaskType_QUIT_TEAM,
    HttpTaskType_DISSOLVE,
    HttpTaskType_TEAM_START,
    HttpTaskType_QUIT,
    HttpTaskType_QUIT_ROOM,
    HttpTaskType_SENDUSER_ALIVE,
    HttpTaskType_SENDINVITEMATE,
    HttpTaskType_MESSAGE_LIST,
    HttpTaskType_OperateDiamond,
    HttpTaskType_GetVedioCountDown,
    HttpTaskType_RECENTMATE,
    HttpTaskType_CREATE_5V5TEAM,
    HttpTaskType_UPDATE_5V5TEAM,
    HttpTaskType_DISSOLVE_5V5TEAM,
    HttpTaskType_JOIN_5V5TEAM,
    HttpTaskType_QUIT_5V5TEAM,
    HttpTaskType_KICKOFF_5V5TEAM,
    HttpTaskType_PAIR_5V5,
    HttpTaskType_CHECK_STATE_5V5,
    HttpTaskType_CANCEL_PAIR_5V5,
    HttpTaskType_START_PAIR_5V5,
    HttpTaskType_Marquee,
    HttpTaskType_BattleResult,
    HttpTaskType_ACCEPT_AWARD,
    HttpTaskType_SyncData,
    HttpTaskType_CoinChange,
    HttpTaskType_OpenGiftBox,
    HttpTaskType_Limit_OVER,
    HttpTaskType_FirstCharge,
    HttpTaskType_Config,
    HttpTaskType_UpdateTips2,
    HttpTaskType_RegisterGameCenter,
    HttpTaskType_WeekCardReward,
    HttpTaskType_WeekCardStateRefresh,
    HttpTaskType_Notice,
    HttpTaskType_Notice_Reward,
    HttpTaskType_BattleRoyale,
    HttpTaskType_CancelBattleRoyale,
};

/// A sample of the battle socket: the distance between the hero's position here and on the server, and the frame rate.
struct WebSocketDelayData {
    std::string net;
    std::int64_t time = 0;
    double delay = 0, fps = 0;
    int state = 0;
    WIRE(net, time, delay, fps, state)
};
struct ReportWebSocketContent {
    std::string model;
    std::vector<WebSocketDelayData> list;
    WIRE(model, list)
};

/// A reply that was handled: how long it took and how it ended.
struct HttpDelayData {
    std::int64_t state = 0;
    std::string net;
    std::int64_t delay = 0, time = 0;
    WIRE(state, net, delay, time)
};
struct ReportHttpContent {
    std::string model;
    std::vector<HttpDelayData> list;
    WIRE(model, list)
};

/// Measures the quality of the connection and reports it to the report server about once a minute.
class ReportServer : public Singleton<ReportServer> {
public:
    static constexpr float REPORTINTERVAL = 60;  ///< seconds of battle covered by one report

    void OnStart() {}
    /// Sets the latest frame rate.
    void setFPS(float rate) { fps = rate; }
    float FPS() const { return fps; }

    /// The kind under which requests of this type are measured; empty if they are not. If several kinds share the
    /// number, the first.
    static std::optional<ReportHttpTaskType> kindOf(NetConfig::HttpTaskType type);
    /// Records a reply that was handled. Does nothing unless `KqProcessFlag` enables it, which releases do not.
    void ReportHttp(ReportHttpTaskType reportType, std::int64_t state, std::int64_t startTime);

    void onFrame() override;

private:
    void ReportSocket();

    float fps = 0;
    float oneTime = 0.17f;  // until the next sample of the socket
    float m_fReportInterval = REPORTINTERVAL;
    std::vector<WebSocketDelayData> m_listWebSocketDatas;
    std::vector<HttpDelayData> m_listHttpDelayDatas;
    std::int64_t m_lLastSendHttpDelayDataTime = 0;
};

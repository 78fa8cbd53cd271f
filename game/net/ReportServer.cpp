#include "game/net/ReportServer.h"

#include "game/core/Debugger.h"
#include "game/core/GameValues.h"
#include "game/core/KqProcessFlag.h"
#include "game/match/BattleManager.h"
#include "game/net/NetManager.h"
#include "game/net/NetUtil.h"
#include "game/platform/DeviceHelper.h"

namespace {
constexpr std::string_view network = "WIFT";  // the server knows no other spelling
constexpr float lookEvery = 0.17f;
constexpr int ok = 200, noNetwork = 601;
constexpr std::int64_t reportAfter = 59'999;  // milliseconds

double rounded(double value, double parts) { return std::nearbyint(value * parts) / parts; }
}  // namespace

std::string ReportWebSocketContent::encode() {
    std::erase(model, ' ');
    std::ranges::transform(model, model.begin(), [](unsigned char letter) { return std::toupper(letter); });
    return record::encode(*this);
}

void ReportServer::onFrame() {
    if (!NetManager::Instance()->GetSocketState()) return;
    oneTime -= Game::stepTime;
    if (oneTime > 0) return;
    oneTime = lookEvery;
    ReportSocket();
}

void ReportServer::ReportSocket() {
    const Object* player = GameValues::Instance()->player.get();
    if (!player) return;
    const float distance =
        glm::distance(player->transform().position(), BattleManager::Instance()->GetLastPlayerServerPos());
    m_listWebSocketDatas.push_back(
        {std::string(network), NetUtil::GetTimeStamp(), rounded(distance, 1000), rounded(fps, 100), ok});

    m_fReportInterval -= lookEvery;
    if (m_fReportInterval > 0 || !DeviceHelper::isNetworkReady()) return;
    m_fReportInterval = REPORTINTERVAL;
    ReportWebSocketContent content;
    content.model = DeviceHelper::getDeviceModel();
    content.list = std::exchange(m_listWebSocketDatas, {});
    NetManager::Instance()->reportNetworkDelay(NetConfig::HttpTaskType_Report_Websocket, 1000, content.encode());
}

void ReportServer::ReportHttp(ReportHttpTaskType reportType, std::int64_t state, std::int64_t startTime) {
    if (!KqProcessFlag::shared().canRunReport()) return;
    const auto now = NetUtil::GetTimeStamp();
    const bool hasNetwork = DeviceHelper::isNetworkReady();
    m_listHttpDelayDatas.push_back({hasNetwork ? state : noNetwork, std::string(network), now - startTime, now});

    if (m_lLastSendHttpDelayDataTime == 0) {
        m_lLastSendHttpDelayDataTime = now;
        return;
    }
    const bool isDue = now - m_lLastSendHttpDelayDataTime > reportAfter && hasNetwork;
    if (!isDue && !KqDebug::shared().TEST_FALSE) return;
    m_lLastSendHttpDelayDataTime = now;
    ReportHttpContent content;
    content.model = DeviceHelper::getDeviceModel();
    content.list = std::exchange(m_listHttpDelayDatas, {});
    NetManager::Instance()->reportNetworkDelay(NetConfig::HttpTaskType_Report_Http, static_cast<int>(reportType),
                                               content.encode());
}

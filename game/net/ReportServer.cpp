/*
 * Collects two independent streams of measurements and passes each to `NetManager` in batches.
 * `onFrame` samples the battle socket at intervals while it is in use, whereas `ReportHttp` is
 * called once for each reply. Each stream has its own list, which is emptied as it is sent, and
 * its own clock: the socket's counts samples, the other compares time stamps.
 */
#include "game/net/ReportServer.h"

#include <algorithm>

#include "game/core/GameValues.h"
#include "game/core/KqProcessFlag.h"
#include "game/core/SingletonMade.h"
#include "game/core/debug/Debugger.h"
#include "game/net/NetManager.h"
#include "game/net/NetUtil.h"
#include "game/net/online/OneMatch.h"
#include "game/platform/DeviceHelper.h"

template class Singleton<ReportServer>;

namespace {
constexpr std::string_view network = "WIFT";  // misspelled, but the server accepts nothing else
constexpr float lookEvery = 0.17f;
constexpr int ok = 200, noNetwork = 601;
constexpr std::int64_t reportAfter = 59'999;  // milliseconds

/// The request type for each kind that is measured, in the order of the kinds.
constexpr std::array measured{10, 12, 15, 16, 16, 16, 16, 17, 19, 100, 20, 21, 22, 23, 24,  29, 30, 31, 32, 32, 32, 32,
                              33, 33, 34, 36, 35, 37, 38, 40, 41, 60,  61, 62, 63, 64, 100, 65, 66, 70, 71, 80, 81};
// The kinds count from 1001, so the last one minus 1000 is their number. This catches a missing
// entry, but not a wrong order.
static_assert(measured.size() == static_cast<int>(ReportHttpTaskType::HttpTaskType_CancelBattleRoyale) - 1000);

// With 1000 parts, 1.23456 becomes 1235 / 1000 = 1.235.
double rounded(double value, double parts) { return std::nearbyint(value * parts) / parts; }

/// For battles, the server expects device models in capitals, without spaces.
std::string inCapitals(std::string model) {
    std::erase(model, ' ');
    // `std::toupper` is undefined for negative values, so bytes above 127 must arrive as unsigned.
    std::ranges::transform(model, model.begin(), [](unsigned char letter) { return std::toupper(letter); });
    return model;
}
}  // namespace

std::optional<ReportHttpTaskType> ReportServer::kindOf(NetConfig::HttpTaskType type) {
    constexpr int first = static_cast<int>(ReportHttpTaskType::HttpTaskType_REGISTER);
    // The search stops at the first match: 16 is found at index 3 and gives 1004, although the
    // next three entries are 16 too.
    const auto* found = std::ranges::find(measured, static_cast<int>(type));
    if (found == measured.end()) return std::nullopt;
    return static_cast<ReportHttpTaskType>(first + static_cast<int>(found - measured.begin()));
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
    // Without a hero there is no distance to measure, and the report interval stands still as
    // well.
    if (!player) return;
    const float distance = glm::distance(player->transform().position(), OneMatch::now().lastPlayerServerPos);
    m_listWebSocketDatas.push_back(
        {std::string(network), NetUtil::GetTimeStamp(), rounded(distance, 1000), rounded(fps, 100), ok});

    // Counted per sample, not per frame: 60 / 0.17 means that a report is due at the 353rd sample.
    m_fReportInterval -= lookEvery;
    // Without a network the samples are kept and the interval stays below zero, so the report
    // leaves with the first sample after the network returns.
    if (m_fReportInterval > 0 || !DeviceHelper::isNetworkReady()) return;
    m_fReportInterval = REPORTINTERVAL;
    const ReportWebSocketContent content{inCapitals(DeviceHelper::getDeviceModel()),
                                         std::exchange(m_listWebSocketDatas, {})};
    NetManager::Instance()->reportNetworkDelay(NetConfig::HttpTaskType_Report_Websocket, 1000, record::encode(content));
}

void ReportServer::ReportHttp(ReportHttpTaskType reportType, std::int64_t state, std::int64_t startTime) {
    if (!KqProcessFlag::shared().canRunReport()) return;
    const auto now = NetUtil::GetTimeStamp();
    const bool hasNetwork = DeviceHelper::isNetworkReady();
    // Without a network, 601 replaces the caller's state, whatever that was.
    m_listHttpDelayDatas.push_back({hasNetwork ? state : noNetwork, std::string(network), now - startTime, now});

    // Zero means that the clock has not started. The first reply starts it, and its sample waits
    // for the first batch.
    if (m_lLastSendHttpDelayDataTime == 0) {
        m_lLastSendHttpDelayDataTime = now;
        return;
    }
    // No timer runs here: a due batch waits until another reply is recorded. `TEST_FALSE` sends at
    // once, even without a network.
    const bool isDue = now - m_lLastSendHttpDelayDataTime > reportAfter && hasNetwork;
    if (!isDue && !KqDebug::shared().TEST_FALSE) return;
    m_lLastSendHttpDelayDataTime = now;
    const ReportHttpContent content{DeviceHelper::getDeviceModel(), std::exchange(m_listHttpDelayDatas, {})};
    NetManager::Instance()->reportNetworkDelay(NetConfig::HttpTaskType_Report_Http, static_cast<int>(reportType),
                                               record::encode(content));
}

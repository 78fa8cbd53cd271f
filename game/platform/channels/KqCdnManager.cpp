/*
 * Fetches the switch file of the current store, reports how the download went, and replaces the
 * switches in memory if the text can be read. The address and the fallback for one member come
 * from the store's row in the support table. The download, the check for a marker and the decoding
 * are judged separately, so one run can send several reports. Until a file is accepted, the
 * previous switches stay in force.
 */
#include "game/platform/channels/KqCdnManager.h"

#include "engine/net/Get.h"
#include "game/core/SingletonMade.h"
#include "game/core/debug/Debugger.h"
#include "game/platform/KqTK.h"
#include "game/platform/KqTimeManage.h"
#include "game/platform/channels/KqChannelCdnSupportManager.h"

template class Singleton<KqCdnManager>;

static const KqChannelCdnSupportItem* row() { return KqChannelCdnSupportManager::Instance()->getCurCdnSupportItem(); }

bool KqCdnManager::canCdnLofic() const {
    const KqChannelCdnSupportItem* store = row();
    Debugger::Log(store ? "the table of stores has a row for this one" : "no row for this store in their table");
    return store && store->canCDN();
}

std::string KqCdnManager::getCdnFullPath() const {
    // The time in units of 100 nanoseconds since the year 1, in local time
    constexpr std::int64_t ticksPerMillisecond = 10'000, ticksOf1970 = 621'355'968'000'000'000;
    const Clock& clock = game().clock();
    const std::int64_t now = clock.unixMilliseconds();
    const std::int64_t local = now + clock.zoneMinutes(now) * 60'000LL;
    // Example for the sum below: 0 ms in a zone of +60 minutes is 3,600,000 ms local, or
    // 36,000,000,000 ticks, which gives 621,356,004,000,000,000. Without a row, the result is the
    // query alone.
    const KqChannelCdnSupportItem* store = row();
    return (store ? store->path : "") + "?time=" + std::to_string(ticksOf1970 + local * ticksPerMillisecond);
}

/// Formats seconds with at most one decimal: "1.2" or "3".
static std::string tenths(double seconds) {
    // Cuts off instead of rounding: 1.29 becomes 12 and then "1.2"; 3.04 becomes 30 and then "3".
    const int all = static_cast<int>(seconds * 10);
    return std::to_string(all / 10) + (all % 10 ? "." + std::to_string(all % 10) : "");
}

Routine KqCdnManager::getWWWCdnData() {
    constexpr std::chrono::seconds patience(5);  // meanwhile the player waits for a match
    KqTimeManage& watches = *KqTimeManage::Instance();
    const double start = game().time();
    const std::string address = getCdnFullPath();
    watches.addStartTime(KqTimeManage::GET_CDN_CONSUME_TIME);
    // Declared outside the block so that the reply outlives the download, which is destroyed
    // before the reports are sent.
    HttpLoop::Reply file;
    {
        Get download(address, patience);
        co_await download;
        file = download.reply();
    }
    watches.setEndTime(KqTimeManage::GET_CDN_CONSUME_TIME);
    const std::string seconds = std::to_string(watches.getDiffSeconds(KqTimeManage::GET_CDN_CONSUME_TIME));
    KqTK::TKEventOfValue(KqTK::TK_TIME_CONSUME_GET_CDN, seconds);
    Debugger::Log("GET_CDN_CONSUME_TIME " + seconds);

    const std::string elapsed = tenths(game().time() - start);
    // This only looks for a member name in the text. A damaged file that contains it counts as a
    // success here and still as a parse error below.
    if (KqChannelCdnSupportManager::CheckWWWDataIsSuccess(file.body)) {
        KqTK::TKEvent(KqTK::TK_CDN_SUCCESS);
    } else {
        KqTK::TKEventOfValue(KqTK::TK_CDN_ERROR, address);
        KqTK::TKEventOfValue(KqTK::TK_CDN_ERROR_TIME, elapsed);
    }
    // The test of file.ok must come first: take treats an empty text as a reset, so a failed
    // download without a body would otherwise discard the current switches.
    if (file.ok && take(file.body)) {
        KqTK::TKEventOfValue(KqTK::TK_CDN_SUCCESS_USE_TIME, elapsed);
    } else {
        game().log().error("读取CDN出错");
        KqTK::TKEventOfValue(KqTK::TK_CDN_PARSE_EXCEPTION, address);
    }
}

/// An empty file restores the defaults; an unreadable one changes nothing.
bool KqCdnManager::take(const std::string& text) {
    // The outer optional tells whether decoding worked, the inner one whether there was an object.
    // "null" decodes to an empty inner one, which value_or turns into the defaults.
    const auto read = record::decode<std::optional<KqCdnData>>(text.empty() ? "null" : text);
    if (!read) return false;
    KqCdnData data = read->value_or(KqCdnData{});
    // After decoding, a missing member and an explicit 2 look the same, so the raw text is
    // searched for the member's name. Only if it is absent does the store's own weight replace the
    // default.
    if (text.find(CDN_TOUTIAO_STR) == std::string::npos)
        if (const KqChannelCdnSupportItem* store = row()) data.inCreaseToutiaoRatio = store->defaultToutiaoWeight;
    setCdnData(std::move(data));
    return true;
}

bool KqCdnConfig::canProtocol63OverSend40() {
    const KqCdnManager& switches = *KqCdnManager::Instance();
    // A store without a switch file always gets true; otherwise the switch decides.
    return !switches.canCdnLofic() || switches.getCdnData().protocol_63_over_send_40;
}

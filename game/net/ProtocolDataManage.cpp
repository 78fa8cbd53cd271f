/*
 * Keeps statistics on how long requests take to be answered, with one `ProtocolDataSystem` per
 * type of request. `putStartProtocol` notes when an id was sent; one of the two `putGetProtocol`
 * functions, chosen by `TIME_LOGIC_IS_NEW`, later takes the id out and adds its duration to the
 * totals. What remains in `allSend` has no counted reply, and `allNotHas` collects replies without
 * a known request. `printMessage` turns all of it into a coloured text.
 */
#include "game/net/ProtocolDataManage.h"

#include <algorithm>

#include "game/core/debug/Debugger.h"
#include "game/net/NetConfig.h"
#include "game/net/NetUtil.h"
#include "game/platform/KqTK.h"

namespace {
// A tick is 100 nanoseconds. The time stamps have milliseconds, so each one is multiplied by
// 10,000 and durations are no finer than that.
constexpr std::int64_t ticksPerSecond = 10'000'000;
constexpr std::string_view green = "[00ff00]";
constexpr std::string_view red = "[ff0000]";
constexpr std::string_view clear = "[-][00ff00]";

std::int64_t now() { return NetUtil::GetTimeStamp() * (ticksPerSecond / 1000); }

/// The seconds part of a time, as a clock would show it.
int secondsOf(std::int64_t ticks) { return ticks < 0 ? 0 : static_cast<int>(ticks / ticksPerSecond % 60); }

std::string redWhen(bool bad, const std::string& text) {
    // `clear` follows in both cases and ends with the green mark, so the caller's next words are
    // green again.
    return (bad ? std::string(red) : "") + text + std::string(clear);
}

std::string timeText(std::int64_t ticks) {
    // The shortest time is negative until a first reply has been counted. Otherwise 3,725 seconds
    // give "1:02:05".
    if (ticks < 0) return "无效";
    const auto seconds = ticks / ticksPerSecond;
    std::array<char, 32> text;
    std::snprintf(text.data(), text.size(), "%d:%02d:%02d", static_cast<int>(seconds / 3600),
                  static_cast<int>(seconds / 60 % 60), static_cast<int>(seconds % 60));
    return text.data();
}

/// The duration of the two steps of the account sync is reported for all players.
void reportTime(const ProtocolDataItem& item) {
    if (item.protocol_id != NetConfig::HttpTaskType_SyncData && item.protocol_id != NetConfig::HttpTaskType_Config)
        return;
    const auto type = std::to_string(item.protocol_id);
    const auto seconds = std::to_string(ProtocolDataManage::GetTimeBig(item.getTime - item.sendTime));
    KqTK::TKEventOfValue("TK_TIME_CONSUME_PROTOCOL" + type, type + "协议 耗时" + seconds + "秒");
}
}  // namespace

std::string ProtocolDataSystem::getMessage() const {
    const Times& times = check();
    const int longest = secondsOf(times.maxTime), average = secondsOf(times.aveTime);
    // The total is made of answered and still unanswered requests; replies without a request are
    // listed separately and not included.
    std::string text = "key" + std::to_string(protocolKey) + "共收到" + std::to_string(answered_ + allSend.size()) +
                       "条协议\r\n其中有发有收" + std::to_string(answered_) + "条 ";
    text += redWhen(!allSend.empty(), "有发无收" + std::to_string(allSend.size()) + "条 ");
    text += redWhen(!allNotHas.empty(), "有收无发" + std::to_string(allNotHas.size()) + "条 ");
    text += "最少时间" + timeText(times.minTime);
    text += redWhen(longest > 0, "最长时间" + std::to_string(longest));
    text += "总用时间" + std::to_string(secondsOf(times.allTime));
    return text + redWhen(average > 0, "平均时间" + std::to_string(average));
}

void ProtocolDataSystem::put(std::string_view guid) {
    // `emplace` does not overwrite: if an id is entered twice, the first sending time stays. The
    // receiving time is 0 until `take` sets it.
    allSend.emplace(guid, ProtocolDataItem{protocolKey, std::string(guid), now(), 0});
}

std::optional<ProtocolDataItem> ProtocolDataSystem::take(const std::string& guid) {
    // Removing the entry ensures that a reply is counted only once; a second one with the same id
    // finds nothing.
    const auto sent = allSend.extract(guid);
    if (!sent) return std::nullopt;
    ProtocolDataItem item = sent.mapped();
    item.getTime = now();
    const std::int64_t time = item.getTime - item.sendTime;
    times_.maxTime = std::max(times_.maxTime, time);
    // A negative minimum means that there is none yet, so the first duration replaces it; a plain
    // `min` would keep the negative value.
    times_.minTime = times_.minTime < 0 ? time : std::min(times_.minTime, time);
    times_.allTime += time;
    // Counts the reply before dividing, so the divisor is never zero. Durations of 2 and 4 seconds
    // give a sum of 6 and an average of 3.
    times_.aveTime = times_.allTime / ++answered_;
    return item;
}

ProtocolDataSystem& ProtocolDataManage::systemOf(int type) {
    const auto system = std::ranges::find(listSystem, type, &ProtocolDataSystem::protocolKey);
    // The first use of a type creates its system. The numbers in `printMessage` therefore follow
    // the order in which types were first used.
    return system == listSystem.end() ? listSystem.emplace_back(type) : *system;
}

void ProtocolDataManage::putStartProtocol(int type, std::string_view guid) { shared().systemOf(type).put(guid); }

void ProtocolDataManage::putGetProtocolOfGuid(std::string_view guid) {
    // This way looks for the id in the systems of all types and ends at the first that knows it.
    // Only here are durations passed to `reportTime`.
    if (!shared().TIME_LOGIC_IS_NEW) return;
    const std::string id(guid);
    for (auto& system : shared().listSystem)
        if (const auto item = system.take(id)) return reportTime(*item);
    Game::current().log().error(KqDebug::GetLogError("guid" + id + "的协议未找到"));
}

void ProtocolDataManage::putGetProtocol(int type, std::string_view guid) {
    // This way trusts the given type and searches its system alone. An unknown id is recorded as a
    // stray reply with sending time 0, not logged as an error.
    if (shared().TIME_LOGIC_IS_NEW) return;
    ProtocolDataSystem& system = shared().systemOf(type);
    const std::string id(guid);
    if (!system.take(id)) system.allNotHas.push_back({type, id, 0, now()});
}

int ProtocolDataManage::GetTimeBig(std::int64_t ticks) {
    // Rounds up, so that even the shortest wait counts as a second: 1 tick gives 1, 10,000,000
    // give 1 and 10,000,001 give 2. Zero and negative durations give 0.
    return ticks <= 0 ? 0 : static_cast<int>((ticks + ticksPerSecond - 1) / ticksPerSecond);
}

int ProtocolDataManage::GetAllOnlySendCount() const {
    std::size_t count = 0;
    // Includes requests whose reply may still come, so a number above zero is normal while the
    // network is busy.
    for (const auto& system : listSystem) count += system.allSend.size();
    return static_cast<int>(count);
}

int ProtocolDataManage::getAllOnlyNotSendCount() const {
    std::size_t count = 0;
    for (const auto& system : listSystem) count += system.allNotHas.size();
    return static_cast<int>(count);
}

std::string ProtocolDataManage::printMessage() {
    const auto& ledger = shared();
    const int unanswered = ledger.GetAllOnlySendCount(), stray = ledger.getAllOnlyNotSendCount();
    std::string text = std::string(green) + NetConfig::shared().HttpUrl + "\r\n共" +
                       std::to_string(ledger.listSystem.size()) + "个协议\r\n";
    text += redWhen(unanswered > 0, "其中有 " + std::to_string(unanswered));
    text += redWhen(stray > 0, " 有发无收:" + std::to_string(stray) + "有收无发\r\n");
    for (std::size_t i = 0; i < ledger.listSystem.size(); ++i)
        text += std::string(green) + "第" + std::to_string(i) + "个协议信息" + ledger.listSystem[i].getMessage() +
                "\r\n\r\n";
    // The report also goes to the error log, so each call leaves an entry there even when nothing
    // is amiss.
    Game::current().log().error(text);
    return text;
}

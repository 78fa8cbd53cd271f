/*
 * Builds a text from the state of the connection, the traffic and the current match, and shows it
 * in a label that is copied from a template. The text is put together anew on each frame, except
 * for the delay, which is kept from the last event that brought a usable one.
 */
#include "game/devtools/NetworkOverlay.h"

#include "engine/object/Template.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameValues.h"
#include "game/devtools/tell.h"
#include "game/net/NetConfig.h"
#include "game/net/NetManager.h"
#include "game/net/ReportServer.h"
#include "game/net/online/OneMatch.h"
#include "game/net/online/Traffic.h"

/// Formats a number without unnecessary digits: "60", "1.5".
static std::string number(double value) {
    std::array<char, 32> text;
    // "%g" drops zeros at the end and keeps six significant digits, so its longest results fit
    // easily into 32 characters.
    std::snprintf(text.data(), text.size(), "%g", value);
    return text.data();
}

/// Formats a number of bytes with the largest suitable unit, cut to two decimals.
static std::string inBytes(std::int64_t bytes) {
    constexpr std::array units{"B", "KB", "MB", "GB"};
    std::size_t unit = 0;
    double size = static_cast<double>(bytes);
    // Ends at the last unit, however large the number is. 1536 bytes become 1.5 KB, and 1023 stay
    // in bytes.
    for (; size >= 1024 && unit + 1 < units.size(); ++unit) size /= 1024;
    // Cuts instead of rounding: 2047 bytes are 1.999 KB and appear as 1.99KB.
    return number(std::trunc(size * 100) / 100) + units[unit];
}

void NetworkOverlay::onCreate() {
    EventDispatcher::shared().AddEventListener(eEventUpdateDelayTime, *this, &NetworkOverlay::onUpdateDelayTime);
    // Without the template there is no label, and `onFrame` then does nothing.
    if (Object* panel = game().part<Templates>().copy("prefab/NetworkOverlay"_template, &object()))
        label_ = panel->getInChildren<Label>();
}

void NetworkOverlay::onUpdateDelayTime() {
    // Not above 0 if the last receipt is no later than the last sending, for example while an
    // answer is still awaited. The previous delay then stays on the screen.
    const std::int64_t delay = Traffic::now().receiveTime - Traffic::now().sendTime;
    if (delay > 0) deltaTimeStr_ = "延迟：" + std::to_string(delay);
}

void NetworkOverlay::onFrame() {
    if (!label_) return;
    const Traffic& traffic = Traffic::now();
    const OneMatch& match = OneMatch::now();
    std::string text = "fps : " + number(ReportServer::Instance()->FPS());
    const auto line = [&text](std::string_view name, const std::string& value) {
        text.append("\n").append(name) += value;
    };
    line("解析时间：", std::to_string(traffic.jsonTime) + "ms");
    line("上传时间：", std::to_string(traffic.uploadTime) + "ms");
    line("流量：", inBytes(traffic.flow));
    line("房间号：", std::to_string(match.roomId));
    // The name is empty because the stored text already begins with its own.
    line("", deltaTimeStr_);
    line("id: ", std::to_string(match.entityId));
    line("ip: ", NetConfig::shared().HttpUrl);
    // These lines appear only while the match has a hero of the player.
    if (match.myHero) {
        line("fight: ", std::to_string(match.myHero->fightNum));
        line("skinId: ", std::to_string(match.myHero->skinId));
    }
    const NetManager& link = *NetManager::Instance();
    line("up shake: ", written(link.isUpstreamOverstock()));
    line("down shake: ", written(link.isDownstreamShake()));
    line("net slow: ", written(link.isNetSlow()) + (", delay = " + std::to_string(link.getDelay())));
    line("net displacement: ", written(link.isDisplacementOverLarge()));
    line("net average: ", written(link.isWarningAverageQualityBad()));
    line("up interval: ", number(link.getUpstreamInterval()));
    line("diagnose open: ", written(link.isDiagnoseOpen()));
    line("max diagnose capacity: ", std::to_string(link.getMaxDiagnoseCapacity()));
    if (const Ref<Object>& hero = GameValues::Instance()->player) {
        const vec3 at = hero->transform().worldPosition();
        line("player cur pos ", number(at.x) + " " + number(at.y) + " " + number(at.z));
    }
    label_->setText(text);
}

/*
 * Turns the counters of the battle traffic into text for the developer panel. `setStart` fixes the
 * moment from which time is measured, and `getMessage` divides the totals by the whole seconds
 * that have passed since then.
 */
#include "game/net/battle/KqNetData.h"

#include "game/core/text/StringBuffer.h"
#include "game/net/NetUtil.h"

void KqNetData::setStart() {
    if (startTime == 0) startTime = NetUtil::GetTimeStamp();
}

std::string KqNetData::getMessage() const {
    // Rounded down to whole seconds: after 2,900 ms this is 2, so a count of 5 is shown as 2.50
    // per second.
    const std::int64_t seconds = startTime == 0 ? 0 : (NetUtil::GetTimeStamp() - startTime) / 1000;
    const auto perSecond = [&](int count) {
        std::array<char, 32> text;
        // In the first second, and before `setStart`, the divisor would be 0, so the average is
        // shown as 0.00.
        std::snprintf(text.data(), text.size(), "%.2f", seconds > 0 ? static_cast<double>(count) / seconds : 0.0);
        return std::string(text.data());
    };
    const auto number = [](std::int64_t count) { return std::to_string(count); };
    StringBuffer text;
    // Parts that a row omits are empty strings, so `{}` appends an empty text.
    for (const auto& [what, value, unit] : std::initializer_list<std::array<std::string, 3>>{
             {"共经过时间", number(seconds), "秒"},
             {" 执行发送次数", number(allSystem), "次"},
             {" 发送", number(allEffectiveSystem), "条有效"},
             {"平均每秒应发", perSecond(allEffectiveSystem), "个"},
             {"真实发送", number(allTrueSendSystem), "条"},
             {"平均每秒真发", perSecond(allTrueSendSystem), "个"},
             {"真实丢失", number(allDiscard), "条"},
             {"平均每秒丢", perSecond(allDiscard), "个"},
             {},
             {"接收逻辑为", number(allReceiveSystemFirstLogic), "次"},
             {"接收第二步为", number(allReceiveSystemSecondLogic), "次"},
             {"不接收的次数", number(allReceiveDiscard), "次"},
             {"实际接收", number(allReceiveSystem)},
             {"平均每秒接收", perSecond(allReceiveSystem), "个"},
             {"同时接收2条的为", number(receive2Count)},
             {"同时接收3条的为", number(receive3Count)},
             {"同时接收4条的为", number(receive4Count)},
             {"同时接收5条的为", number(receive5Count)},
             {"同时接收多条的为", number(receiveOtherCount)},
         })
        text.append(what + value + unit);
    return text.getMessage();
}

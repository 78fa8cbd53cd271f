/*
 * Turns the name of the install channel, as the device reports it, into a number by a linear
 * search in a fixed table.
 */
#include "game/data/NetForNotice.h"

#include "game/core/SingletonMade.h"
#include "game/platform/DeviceHelper.h"

template class Singleton<NetForNotice>;

int NetForNotice::GetChannel() {
    static constexpr int otherChannel = 17;
    static constexpr std::pair<std::string_view, int> channels[] = {
        {"baidu_duoku", 1}, {"baidu_zhushou", 2}, {"baidu_91", 3}, {"baidu_tieba", 4},  {"xiaomi", 5},
        {"jiuyou", 6},      {"wdj", 7},           {"huawei", 8},   {"oppo", 9},         {"vivo", 10},
        {"gionee", 11},     {"lenovo", 12},       {"coolpad", 13}, {"meizu", 14},       {"sisanjj", 15},
        {"ios", 16},        {"taptap", 18},       {"youku", 63},   {"yingyongbao", 64}, {"txphone", 65},
        {"qqbrowser", 66},  {"yyh", 67}};

    const std::string name = DeviceHelper::getChannel();
    const auto* found = std::ranges::find(channels, name, &std::pair<std::string_view, int>::first);
    // The name has to match exactly, case included: xiaomi gives 5, but Xiaomi, like any name
    // outside the table, gives 17.
    return found == std::end(channels) ? otherChannel : found->second;
}

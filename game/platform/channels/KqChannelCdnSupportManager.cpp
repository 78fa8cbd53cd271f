/*
 * Loads the table of stores once, puts its channel names in lower case, and picks the row that
 * applies to this build. The choice is remembered as a pointer into the loaded list, so that list
 * must not be refilled or changed in size afterwards. If no row matches the build, a base row
 * takes its place.
 */
#include "game/platform/channels/KqChannelCdnSupportManager.h"

#include <algorithm>

#include "game/core/SingletonMade.h"
#include "game/core/text/Table.h"
#include "game/platform/channels/KqChannel.h"

template class Singleton<KqChannelCdnSupportManager>;

const std::vector<KqChannelCdnSupportItem>& KqChannelCdnSupportManager::getChannelList() {
    if (!allChannelList_.empty()) return allChannelList_;
    using Item = KqChannelCdnSupportItem;
    // Column 0 is not read. The two paths are trimmed, as stray spaces would end up in the
    // address.
    constexpr std::tuple columns{column(1, &Item::channelType),     column(2, &Item::subType),
                                 column(3, &Item::supportType),     column(4, &Item::path).trim(),
                                 column(5, &Item::testPath).trim(), column(6, &Item::defaultToutiaoWeight)};
    allChannelList_ = Table("CSV/client_channel_cdn_config", 1).records<Item>(columns);
    for (Item& row : allChannelList_) {
        // The rows are searched by exact comparison, so both sides must be in lower case. Callers
        // of getChannelCDNSupportItem have to pass lower-case names themselves.
        row.channelType = lowered(row.channelType);
        row.subType = lowered(row.subType);
    }
    return allChannelList_;
}

const KqChannelCdnSupportItem* KqChannelCdnSupportManager::getChannelCDNSupportItem(std::string_view mainChannel,
                                                                                    std::string_view subChannel) {
    for (const KqChannelCdnSupportItem& row : getChannelList())
        if (row.channelType == mainChannel && row.subType == subChannel) return &row;
    return nullptr;
}

const KqChannelCdnSupportItem* KqChannelCdnSupportManager::getCurCdnSupportItem() {
    // The optional separates "not chosen yet" from "chosen, but there is no row": a null result is
    // remembered too, and the search is not repeated.
    if (!curCdnDataItem_) curCdnDataItem_ = choose();
    return *curCdnDataItem_;
}

/// Domestic builds have a row for each store; all others have one for their group of stores.
const KqChannelCdnSupportItem* KqChannelCdnSupportManager::choose() {
    const KqChannel& channel = *KqChannel::Instance();
    const std::string family = lowered(nameOf(channel.getMainChannel()));
    const bool domestic = channel.getMainChannel() == CN;
    const std::string store = domestic ? lowered(channel.getSubChannel()) : "";
    // For the group Android, the first row with channelType "android" matches, whatever its
    // subType. For CN and a store "OPPO", the row must have "cn" and "oppo"; failing that,
    // "base_cn" is tried, and for other groups "base".
    const auto own = [&](const auto& row) { return row.channelType == family && (!domestic || row.subType == store); };
    const auto& rows = getChannelList();
    if (const auto row = std::ranges::find_if(rows, own); row != rows.end()) return &*row;
    const auto base =
        std::ranges::find(rows, domestic ? BASE_CN_CHANNEL : BASE_CHANNEL, &KqChannelCdnSupportItem::channelType);
    return base == rows.end() ? nullptr : &*base;
}

/*
 * Loads the table of channels when it is first needed and picks the row that fits the running
 * build. The chosen row is a pointer into the loaded list, so the list must not change afterwards.
 * Names are compared in lower case.
 */
#include "game/platform/KqChannelCdnSupportManager.h"

#include "game/data/Table.h"
#include "game/platform/KqChannel.h"

static std::string lower(std::string_view text) {
    // `std::tolower` is undefined for negative values, hence the `unsigned char`.
    std::string small(text);
    std::ranges::transform(small, small.begin(), [](unsigned char c) { return std::tolower(c); });
    return small;
}

const std::vector<KqChannelCdnSupportItem>& KqChannelCdnSupportManager::getChannelList() {
    // An empty list means "not loaded yet", so a table without rows is read again at each call.
    if (!allChannelList_.empty()) return allChannelList_;
    using Item = KqChannelCdnSupportItem;
    constexpr std::tuple columns{reader<Item>(1,
                                              [](std::string_view text, Item& item) {
                                                  item.channelType = lower(text);
                                                  return true;
                                              }),
                                 reader<Item>(2,
                                              [](std::string_view text, Item& item) {
                                                  item.subType = lower(text);
                                                  return true;
                                              }),
                                 column(3, &Item::supportType),
                                 column(4, &Item::path).trim(),
                                 column(5, &Item::testPath).trim(),
                                 column(6, &Item::defaultToutiaoWeight)};
    allChannelList_ = Table("CSV/client_channel_cdn_config", 1).records<Item>(columns);
    return allChannelList_;
}

// Compares exactly, while the table's names were lowered on loading, so both arguments must be in
// lower case.
const KqChannelCdnSupportItem* KqChannelCdnSupportManager::getChannelCDNSupportItem(std::string_view mainChannel,
                                                                                    std::string_view subChannel) {
    for (const KqChannelCdnSupportItem& row : getChannelList())
        if (row.channelType == mainChannel && row.subType == subChannel) return &row;
    return nullptr;
}

const KqChannelCdnSupportItem* KqChannelCdnSupportManager::getCurCdnSupportItem() {
    // A search that finds nothing is remembered too, as a null pointer, and is not repeated.
    if (!curCdnDataItem_) curCdnDataItem_ = choose();
    return *curCdnDataItem_;
}

/// Domestic builds have a row for each store, all others one for their family.
const KqChannelCdnSupportItem* KqChannelCdnSupportManager::choose() {
    const KqChannel& channel = *KqChannel::Instance();
    const std::string family = lower(nameOf(channel.getMainChannel()));
    const bool domestic = channel.getMainChannel() == CN;
    const std::string store = domestic ? lower(channel.getSubChannel()) : "";
    // Outside the domestic family the store is ignored, so the first row of the family wins.
    const auto own = [&](const auto& row) { return row.channelType == family && (!domestic || row.subType == store); };
    const auto& rows = getChannelList();
    if (const auto row = std::ranges::find_if(rows, own); row != rows.end()) return &*row;
    // A build without a row of its own falls back to the base row of its kind; if that is missing
    // too, the result is null and callers must check for it.
    const auto base =
        std::ranges::find(rows, domestic ? BASE_CN_CHANNEL : BASE_CHANNEL, &KqChannelCdnSupportItem::channelType);
    return base == rows.end() ? nullptr : &*base;
}

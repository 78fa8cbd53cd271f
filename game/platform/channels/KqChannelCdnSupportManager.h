#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/core/Singleton.h"

/// Whether a store has a switch file, and where it is.
struct KqChannelCdnSupportItem {
    std::string channelType, subType;  ///< in lower case; `subType` only matters for domestic builds
    int supportType = 0;               ///< 1: it has a file
    std::string path, testPath;
    int defaultToutiaoWeight = 0;

    bool canCDN() const { return supportType == 1; }
};

/// Reads the table "CSV/client_channel_cdn_config" and finds the row for this build.
class KqChannelCdnSupportManager : public Singleton<KqChannelCdnSupportManager> {
public:
    static constexpr const char* BASE_CHANNEL = "base";
    static constexpr const char* BASE_CN_CHANNEL = "base_cn";
    static constexpr std::string_view allCnChannel[] = {
        "unicom",      "chinamobile", "zte",       "telecom", "baidu_91", "baidu_zhushou", "baidu_duoku",
        "baidu_tieba", "xiaomi",      "toutiao",   "bzhan",   "jiuyou",   "wdj",           "youku",
        "oppo",        "lenovo",      "huawei",    "sisanjj", "gionee",   "vivo",          "coolpad",
        "meizu",       "yingyongbao", "qqbrowser", "txphone", "yyh"};

    const std::vector<KqChannelCdnSupportItem>& getChannelList();
    /// The row for this build, or else the default row; null if there is neither.
    const KqChannelCdnSupportItem* getCurCdnSupportItem();
    const KqChannelCdnSupportItem* getChannelCDNSupportItem(std::string_view mainChannel, std::string_view subChannel);
    const KqChannelCdnSupportItem* getBaseCdnSupportItem() { return getChannelCDNSupportItem(BASE_CHANNEL, ""); }
    const KqChannelCdnSupportItem* getBaseCNCdnSupportItem() { return getChannelCDNSupportItem(BASE_CN_CHANNEL, ""); }

    /// Whether a downloaded text looks like a switch file, and not like an error page.
    static bool CheckWWWDataIsSuccess(std::string_view text) {
        return text.find("protocol_63_read_type") != std::string_view::npos;
    }

private:
    const KqChannelCdnSupportItem* choose();

    std::vector<KqChannelCdnSupportItem> allChannelList_;
    std::optional<const KqChannelCdnSupportItem*> curCdnDataItem_;
};

/*
 * Writes the switches for each sales channel as JSON files, and checks the files that the channels
 * download. Writing starts from the rows of a table, from the current configuration or from values
 * set by hand, and always ends in `write`, which also shows the name and content. Checking has two
 * parts: a text that says which table row a channel uses, and downloads that test whether the
 * listed addresses return valid content. The tool at the end offers these as buttons.
 */
#include "game/devtools/SwitchFiles.h"

#include "engine/base/Files.h"
#include "engine/net/Get.h"
#include "game/core/debug/ToolBox.h"
#include "game/core/text/Table.h"
#include "game/devtools/tell.h"
#include "game/platform/channels/KqChannelCdnSupportManager.h"

static KqChannelCdnSupportManager& stores() { return *KqChannelCdnSupportManager::Instance(); }

// Writing

std::string SwitchFiles::getWriteFilePath(std::string_view mainChannel, std::string_view subChannel) {
    // Only the "cn" family has a file for each sub channel: "CN" with "Shop" gives
    // "cdn/vantra_cn_shop_every_day.txt", while "GP" gives "cdn/vantra_gp_every_day.txt" whatever
    // the sub channel is.
    const std::string family = lowered(mainChannel);
    return "cdn/vantra_" + family + (family == "cn" ? "_" + lowered(subChannel) : "") + "_every_day.txt";
}

static bool write(const std::string& name, const KqCdnData& record) {
    const std::string content = record::encode(record);
    tell(name);
    tell(content);
    return Game::current().part<Files>().replace(name, content);
}

bool SwitchFiles::writeFileLogic(const KqCdnData& record) {
    return write(getWriteFilePath(record.mainCdnType, record.subCdnType), record);
}

/// Reads a yes-or-no cell, in which 1 means yes.
template <bool KqCdnData::*field>
static constexpr auto flag(std::size_t cell) {
    return reader<KqCdnData>(cell, [](std::string_view text, KqCdnData& record) {
        int number = 0;
        // A cell that is not a number is refused and leaves the field as it was. Numbers other
        // than 1, such as 0 or 2, mean no.
        if (!parse(text, number)) return false;
        record.*field = number == 1;
        return true;
    });
}

void SwitchFiles::writeCDNOfTable() {
    using Data = KqCdnData;
    // The numbers are positions in the table row, so they must change together with the table's
    // layout. Position 0 is not read.
    constexpr std::tuple columns{column(1, &Data::mainCdnType),           column(2, &Data::subCdnType),
                                 column(3, &Data::cdn_version),           column(4, &Data::protocol_63_read_type),
                                 column(5, &Data::protocol_63_version),   flag<&Data::protocol_63_over_send_40>(6),
                                 flag<&Data::taidao_all_change_audio>(7), flag<&Data::is_jinli_support_ad>(8),
                                 column(9, &Data::inCreaseToutiaoRatio),  flag<&Data::show_egg_rate_des>(10),
                                 column(11, &Data::show_tuia_dobber)};
    const auto records = Table("CSV/clienyt_channel_cdn_config_data", 1).records<Data>(columns);
    tell("准备写CDN 共有" + std::to_string(records.size()) + "条数据");
    // Rows of the same main channel outside "cn" lead to the same file name, so such a channel
    // should have one row.
    for (const Data& record : records) writeFileLogic(record);
}

std::string SwitchFiles::getChannelPathOfChannel(ChannelType type) {
    const bool isOwn = type == Ios || type == GP || type == TapTap;
    const std::string name = isOwn        ? "vantra_" + std::string(nameOf(type))
                             : type == CN ? "vantraCN_base"
                                          : "vantraTapTap";
    // Lowering comes last and covers the whole name: CN gives "vantracn_base_every_day.txt". The
    // folder is added by the caller.
    return lowered(name + "_every_day.txt");
}

bool SwitchFiles::WriteCdnConfigFile() {
    return write("cdn/" + getChannelPathOfChannel(TapTap), KqCdnManager::Instance()->getCdnData());
}

// Checking

std::string SwitchFiles::checkChannelCdn(std::string_view mainChannel, std::string_view subChannel) {
    // Lowered before the lookup, so that "CN" and "cn" find the same row and the comparison below
    // works.
    const std::string family = lowered(mainChannel), store = lowered(subChannel);
    std::string text = "主渠道" + family + "子渠道" + store;
    // Null if the channel has no row of its own. The default row of its family then takes its
    // place, and the text says which one.
    const KqChannelCdnSupportItem* row = stores().getChannelCDNSupportItem(family, store);
    if (row) {
        text += "支持专属CDN";
    } else {
        const bool isDomestic = family == "cn";
        text += "不支持专属CDN";
        text += isDomestic ? "使用国内CDN默认配置" : "使用非国内CDN默认配置";
        row = isDomestic ? stores().getBaseCNCdnSupportItem() : stores().getBaseCdnSupportItem();
        // The default row can be absent too. Returning here keeps the last line from reading
        // through a null pointer.
        if (!row) return text + "仍然为空 有问题 ，请检查表";
    }
    return text + (row->canCDN() ? "支持CDN" : "不支持CDN") + "下载地址" + row->path;
}

std::string SwitchFiles::getAllCdnMessage() {
    std::string text;
    for (const ChannelType type : {GP, Ios, TapTap}) text += checkChannelCdn(nameOf(type), "") + "\r\n";
    for (const std::string_view store : KqChannelCdnSupportManager::allCnChannel)
        text += checkChannelCdn("CN", store) + "\r\n";
    return text;
}

// The row is taken by value, because the routine pauses during the download and must not depend on
// the caller's list.
static Routine checkOneChannel(KqChannelCdnSupportItem row) {
    Get file(row.path);
    co_await file;
    const std::string text = file.reply().body;
    // The content decides, not the status of the reply; if it is refused, the message shows it in
    // full.
    const bool isValid = KqChannelCdnSupportManager::CheckWWWDataIsSuccess(text);
    tell("主渠道" + row.channelType + "子渠道" + row.subType + "地址" + row.path +
         (isValid ? "[00ff00]有效[-]" : "[ff0000]无效[-]内容为" + text + "结束"));
}

void SwitchFiles::checkWWWCdnMessage() {
    // The loop does not wait for a download, so the results may be reported in another order than
    // the rows.
    for (const KqChannelCdnSupportItem& row : stores().getChannelList()) stores().run(checkOneChannel(row));
}

// Developer tools

namespace {

enum class CDN_ChannelType { IOS, GP, TAPTAP, CN, BASE, BASE_CN };
// Must stay in the order of the enum, whose values serve as indexes into this list.
constexpr std::string_view families[]{"IOS", "GP", "TAPTAP", "CN", "BASE", "BASE_CN"};

bool parse(std::string_view text, CDN_ChannelType& out) { return parseWord(text, out, families); }

/// The same for developers who set the switches by hand.
struct KqCdnWriteFileTools final : ToolBox<KqCdnWriteFileTools> {
    static Fields fields() {
        return Fields{ToolBox::fields(), field("cdnChannelType", &KqCdnWriteFileTools::cdnChannelType),
                      field("cdnSubType", &KqCdnWriteFileTools::cdnSubType),
                      field("cdnData", &KqCdnWriteFileTools::setData)};
    }
    static std::span<const Tool> tools();

    CDN_ChannelType cdnChannelType = CDN_ChannelType::TAPTAP;
    std::string cdnSubType = "no";
    KqCdnData cdnData;

    /// Sets the switches that a JSON object contains.
    void setData(const std::string& json) {
        // Text that cannot be parsed leaves the switches as they were.
        const auto switches = record::parse(json);
        if (switches) record::readWhatFits(*switches, cdnData);
    }
    void writeFileLogic() const {
        // With the defaults, this writes "cdn/vantra_taptap_every_day.txt"; the sub channel "no"
        // would count only for CN.
        write(SwitchFiles::getWriteFilePath(families[static_cast<int>(cdnChannelType)], cdnSubType), cdnData);
    }
};

std::span<const KqCdnWriteFileTools::Tool> KqCdnWriteFileTools::tools() {
    // Static, because the returned span refers to this array after the function has ended.
    static constexpr Tool all[]{{"writeFile", [](auto& own) { own.writeFileLogic(); }},
                                {"writeAllFile", [](auto&) { SwitchFiles::writeCDNOfTable(); }},
                                {"printAllCDNMessage", [](auto&) {
                                     // The text from the table is shown first, as it needs no
                                     // download.
                                     tell(SwitchFiles::getAllCdnMessage());
                                     SwitchFiles::checkWWWCdnMessage();
                                 }}};
    return all;
}

const Registered<KqCdnWriteFileTools> registered{"KqCdnWriteFileTools"};

}  // namespace

/*
 * Looks up a tier's emblem, name, bar colour and report name in one constant table, using the
 * tier's number as the index. The getters keep no state and differ only in the row used for
 * numbers outside the table.
 */
#include "game/net/QualifyingConfig.h"

namespace {

struct Look {
    PictureName emblem;
    TextId name;
    Colour bar;
    std::string_view report;
};
// The rows must keep the order of `Segment`, since nothing else ties a row to its tier.
constexpr Look looks[]{
    {"Qualifying00"_picture, "none"_tid, Colour(), "无"},
    {"Qualifying01"_picture, "ranked_grading_bronze"_tid, Colour::hex(0x66aeff), "青铜"},
    {"Qualifying02"_picture, "ranked_grading_silver"_tid, Colour::hex(0xffd736), "白银"},
    {"Qualifying03"_picture, "ranked_grading_gold"_tid, Colour::hex(0x6561ff), "黄金"},
    {"Qualifying04"_picture, "ranked_grading_platinum"_tid, Colour::hex(0x715eff), "白金"},
    {"Qualifying05"_picture, "ranked_grading_diamond"_tid, Colour::hex(0xffcb18), "钻石"},
    {"Qualifying06"_picture, "ranked_grading_master"_tid, Colour::hex(0xffda28), "大师"},
    {"Qualifying07"_picture, "ranked_grading_legend"_tid, Colour::hex(0xc4ff24), "传奇"},
};

/// Returns a default for tiers that the server may add later.
const Look& lookOf(Segment segment) {
    // As an unsigned number, -1 becomes huge, so one comparison rejects both ends.
    const auto number = static_cast<std::size_t>(segment);
    return looks[number < std::size(looks) ? number : 0];
}

}  // namespace

PictureName QualifyingConfig::GetSegmentIconName(Segment segment) { return lookOf(segment).emblem; }
TextId QualifyingConfig::GetSegmentTid(Segment segment) { return lookOf(segment).name; }
Colour QualifyingConfig::GetSorceProgressBarColor(Segment segment) { return lookOf(segment).bar; }
std::string_view QualifyingConfig::getSegmentChinese(Segment segment) {
    const auto number = static_cast<std::size_t>(segment);
    // An unknown tier is reported as row 1, not row 0 as above.
    return looks[number < std::size(looks) ? number : 1].report;
}

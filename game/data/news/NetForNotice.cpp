/*
 * Downloads the notice board, saves its text and tells the caller whether there is something to
 * open. `LoadNoticeData` starts `load`, which sends the player, channel, language and saved
 * version, and passes the reply to `ResponseNotice`. That method decides what is saved, and
 * `stored` later decodes the saved text anew.
 */
#include "game/data/news/NetForNotice.h"

#include "game/core/Language.h"
#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/core/debug/Debugger.h"
#include "game/platform/DeviceHelper.h"

template class Singleton<NetForNotice>;

// The name must match exactly, including case; any name not in the table yields 17.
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
    return found == std::end(channels) ? otherChannel : found->second;
}

std::string_view NetForNotice::GetLanguageAbbr() {
    static constexpr std::pair<int, std::string_view> names[] = {{eLanguageEnglish, "EN"},
                                                                 {eLanguageJapanese, "JP"},
                                                                 {eLanguageKorean, "KR"},
                                                                 {eLanguagePortuguese, "BAXI"},
                                                                 {eLanguageRussian, "RU"},
                                                                 {eLanguageSpanish, "ES"},
                                                                 {eLanguageChineseSimplified, "CN"},
                                                                 {eLanguageChineseTraditional, "CNTR"}};
    // The table holds string literals, so the returned view stays valid while `load` waits for its
    // answer.
    const auto* found = std::ranges::find(names, saved().GetLanguage(), &std::pair<int, std::string_view>::first);
    return found == std::end(names) ? "" : found->second;
}

Later<NetForNotice::Board> NetForNotice::LoadNoticeData() {
    Later<Board> answer;
    run(load(answer.teller()));
    return answer;
}

Routine NetForNotice::load(std::function<void(Board)> tell) {
    struct Question {
        int userId, channelId;
        std::string_view language;
        std::string clientVersion, version;
        WIRE(userId, channelId, language, clientVersion, version)
    };
    const Question question{Player::shared().id, GetChannel(), GetLanguageAbbr(), DeviceHelper::getVersionName(),
                            saved().GetNoticeVersion()};
    const auto reply = co_await ask<NoticeData>(NetConfig::HttpTaskType_NewNotice, question);
    tell(ResponseNotice(reply));
}

/// If the first answer of a run has no notices, the saved board stays; a later one may clear it.
NetForNotice::Board NetForNotice::ResponseNotice(const Answer<NoticeData>& reply) {
    if (reply.code == ReplyHead::unreadable) {
        Debugger::LogError("ResponseNotice data error");
        return lost;
    }
    // An unreadable answer has returned above and so does not use up the first start.
    const bool isFirst = std::exchange(isStart, false);
    if (!reply) return lost;
    if (!reply->tabs && isFirst) return nothing;
    // A board with tabs is saved even under the same version. One without tabs replaces the saved
    // board only if its version differs: with "3" saved, "4" clears it and "3" leaves it.
    if (reply->tabs || reply->version != saved().GetNoticeVersion()) {
        saved().SetNoticeVersion(reply->version);
        // Saves the raw text, because `stored` decodes it itself.
        saved().SetNoticeJsonData(reply.text);
    }
    // Judged by the saved board, not the reply, so an answer without tabs can still give
    // `hasNews`. In the player's first game the result is `nothing`, though the board has been
    // saved.
    return saved().GetNoticeJsonData().empty() || Player::shared().isFirstGame ? nothing : hasNews;
}

NoticeData NetForNotice::stored() {
    Answer<NoticeData> board(saved().GetNoticeJsonData());
    // A text that cannot be decoded gives an empty board.
    if (!board.data) return {};
    // Sorts only the decoded copy; the saved text keeps the server's order.
    board.data->Sort();
    return std::move(*board.data);
}

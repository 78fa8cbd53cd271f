/*
 * Turns a numeric code into a message, shows it and calls `destroyme` after the time it takes to
 * read.
 */
#include "game/ui/tips/TeamTipsEasy.h"

#include "game/core/text/readingTime.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<TeamTipsEasy> registered{"TeamTipsEasy"};

void TeamTipsEasy::setTips(int code) {
    constexpr TextId texts[]{"team_tips_easy_null"_tid,   "team_tips_easy_erro"_tid,
                             "team_tips_easy_full"_tid,   "team_tips_easy_kickedout"_tid,
                             "team_tips_easy_jiesan"_tid, "team_tips_easy_netexception"_tid,
                             "team_btn_alert"_tid};
    // Codes start at 1, so code 3 takes `texts[2]`. Others, such as 0 or 8, use `otherFault`,
    // which must itself lie between 1 and 7.
    const bool isKnown = code >= 1 && code <= static_cast<int>(std::size(texts));
    const TextId message = texts[(isKnown ? code : otherFault) - 1];
    text_->setId(message);
    after(readingTime(text(message)), &TeamTipsEasy::destroyme);
}

/*
 * Picks the text for a numbered message and removes the message again after a short delay.
 */
#include "game/ui/TeamTipsEasy.h"

#include "game/ui/LocalText.h"

static const Registered<TeamTipsEasy> registered{"TeamTipsEasy"};

void TeamTipsEasy::setTips(int code) {
    constexpr const char* texts[]{"team_tips_easy_null",      "team_tips_easy_erro",   "team_tips_easy_full",
                                  "team_tips_easy_kickedout", "team_tips_easy_jiesan", "team_tips_easy_netexception",
                                  "team_btn_alert"};
    constexpr int otherFault = 6;
    // Codes count from 1 but the array from 0: code 7 reads texts[6], while 0, 8 or a negative
    // code falls back to texts[5].
    const bool isKnown = code >= 1 && code <= static_cast<int>(std::size(texts));
    object().at<LocalText>("text").setId(texts[(isKnown ? code : otherFault) - 1]);
    after(1.5f, &TeamTipsEasy::destroyme);
}

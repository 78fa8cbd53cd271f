/*
 * Fills one row of the mail list. SetEmailData stores the mail's id and writes the texts, while
 * RefrshEmailUi switches the marks that depend on reading and on the gift. A new row needs both
 * calls, since neither does the other's part.
 */
#include "game/news/EmailUiItem.h"

#include "game/core/Day.h"
#include "game/core/text/Fill.h"
#include "game/news/Caption.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<EmailUiItem> registered{"EmailUiItem"};

Fields EmailUiItem::fields() {
    return Fields{child("noReadIcon", &EmailUiItem::noReadIcon),
                  child("noReadBg", &EmailUiItem::noReadBg),
                  child("readingBg", &EmailUiItem::readingBg),
                  child("haveReadIcon", &EmailUiItem::haveReadIcon),
                  child("emailTitle", &EmailUiItem::emailTitle),
                  child("receiveTime", &EmailUiItem::receiveTime),
                  child("littleRewardIcon", &EmailUiItem::littleRewardIcon),
                  child("leftTime", &EmailUiItem::leftTime)};
}

/// The day on which the mail came, in local time: "2026.3.7".
static std::string GetReceiveTime(const EmailItem& mail) {
    const Clock::Moment at = Game::current().clock().local(mail.receiveTime);
    return filled("{0}.{1}.{2}", at.year, at.month, at.day);
}

void EmailUiItem::SetEmailData(const EmailItem& mail) {
    constexpr std::int64_t hour = 3'600'000, day = 24 * hour;
    constexpr Colour soon = Colour::hex(0xe8720c);
    constexpr vec2 besideGift{228, 34}, whole{282, 34};
    mail_ = mail.id;
    emailTitle->setSize(mail.hasReward ? besideGift : whole);
    caption(*emailTitle, mail.title);
    receiveTime->setText(GetReceiveTime(mail));
    // All times are in milliseconds. A mail past its destroyTime counts as 0 left, so the row
    // never shows a negative number.
    const std::int64_t left = std::max<std::int64_t>(mail.destroyTime - Day::Instance()->now(), 0);
    // Whole units, rounded down: 90,000,000 ms (25 hours) shows 1 day, and 86,399,999 ms shows 23
    // hours in the warning colour.
    leftTime->setText(left >= day ? filled(text("left_day"_tid), left / day)
                                  : filled(text("left_hour"_tid), left / hour));
    if (left < day) leftTime->setTint(soon);
}

void EmailUiItem::RefrshEmailUi(const EmailItem& mail, bool isReading) {
    readingBg->setActive(isReading);
    noReadBg->setActive(!isReading);
    noReadIcon->setActive(!mail.hasRead);
    haveReadIcon->setActive(mail.hasRead);
    // The parcel disappears once the gift is taken, but the title keeps its narrow size, which
    // depends on hasReward alone.
    littleRewardIcon->setActive(mail.hasReward && !mail.hasReceive);
}

/*
 * Tests the mailbox that is kept on the device: merging server replies, hiding expired mails,
 * choosing mails to fetch in another language, and trimming. Replies go in through GetNewEmailData
 * with new mails and the ids that the server still lists; GetLocalEmail then gives the mails valid
 * at that moment. Results therefore depend on the clock, which the tests move by hand, and on the
 * server time once it has been heard.
 */
#include <gtest/gtest.h>

#include "game/core/Day.h"
#include "game/core/Language.h"
#include "game/core/NativeDataManager.h"
#include "game/data/news/LocalEmailManager.h"

namespace {

// In milliseconds, the unit of a mail's expiry.
constexpr std::int64_t hour = 3'600'000;

struct MailboxTest : testing::Test {
    // The game owns the clock through the unique_ptr below; this pointer only lets tests move it.
    // It must be declared before the game, since members are initialized in that order.
    SetClock* clock = new SetClock(2026, 3, 1);
    Game game{std::unique_ptr<Clock>(clock)};

    static LocalEmailManager& box() { return *LocalEmailManager::Instance(); }
    // The expiry counts from the clock's time at this call, so a mail made after the clock was
    // moved expires later too.
    EmailData mail(int id, std::int64_t hoursLeft = 48) const {
        return {.mailID = id,
                .title = "mail " + std::to_string(id),
                .rewardStr = "401:5",
                .destoryTime = clock->unixMilliseconds() + hoursLeft * hour,
                .langID = eLanguageEnglish};
    }
    static std::vector<int> ids() {
        std::vector<int> all;
        for (const EmailItem& one : box().GetLocalEmail()) all.push_back(one.id);
        return all;
    }
    using Ids = std::vector<int>;
};

TEST_F(MailboxTest, KeepsTheMailsThatTheServerListsNewestFirst) {
    box().GetNewEmailData({}, {mail(1), mail(3), mail(2)}, "1,2,3");
    clock->set(2026, 3, 2, 1);
    // Mail 1 goes because the list no longer names it. The space before 3 is tolerated and the x
    // is ignored.
    box().GetNewEmailData({}, {mail(4)}, "2, 3,4,x");
    EXPECT_EQ(ids(), (Ids{4, 3, 2}));
    box().markRead(3);
    EmailData again = mail(3);
    again.title = "the same";
    // A repeated mail takes the new title but stays read and keeps its place, and without a list
    // no mail is removed.
    box().GetNewEmailData({}, {again}, std::nullopt);  // a repeated mail, in a reply without the list
    EXPECT_EQ(ids(), (Ids{4, 3, 2}));
    EXPECT_TRUE(box().find(3)->hasRead);
    EXPECT_EQ(box().find(3)->title, "the same");
    box().GetNewEmailData({}, {}, "");
    EXPECT_EQ(ids(), Ids());
    game.step();
    EXPECT_EQ(NativeDataManager::Instance()->getStringValue("EMAIL_SAVE_DATA_KEY", "?"), "");
}

TEST_F(MailboxTest, AClockThatRunsAheadLosesNoGift) {
    box().GetNewEmailData({}, {mail(1, 1), mail(2, 100)}, "1,2");
    clock->set(2026, 3, 1, 13);  // exactly when the first mail expires
    EXPECT_EQ(ids(), Ids{2});
    // Expired mails are hidden, not deleted at once: mail 2 comes back when the server's time is
    // heard, and mail 1 when the clock is set to 12:59, a minute before its end.
    clock->set(2030, 1, 1);
    EXPECT_EQ(ids(), Ids());
    Day::Instance()->hearServer(SetClock(2026, 3, 1, 14).unixSeconds());
    EXPECT_EQ(ids(), Ids{2}) << "the server knows the time";
    box().GetNewEmailData({}, {mail(3)}, "1,2,3");
    clock->set(2026, 3, 1, 12, 59);
    EXPECT_EQ(ids(), (Ids{3, 2, 1}));
    clock->set(2026, 3, 1, 15);
    box().GetNewEmailData({}, {mail(4)}, "1,2,3,4");
    EXPECT_EQ(ids(), (Ids{4, 3, 2})) << "the newest first";
}

TEST_F(MailboxTest, AsksAgainForMailsThatExistInTheNewLanguage) {
    const auto asks = [](int written, const char* languages, int spoken) {
        return LocalEmailManager::isNeedRequestAgain({.language = written, .supportLanguae = languages}, spoken);
    };
    // A mail is fetched again if it exists in the spoken language, or else in English, unless it
    // is already in English.
    EXPECT_TRUE(asks(eLanguageRussian, "10,30", eLanguageEnglish));
    EXPECT_TRUE(asks(eLanguageRussian, "10,30", eLanguageSpanish)) << "for English";
    EXPECT_FALSE(asks(eLanguageRussian, "30", eLanguageSpanish));
    EXPECT_FALSE(asks(eLanguageEnglish, "10,30", eLanguageSpanish));
    EXPECT_FALSE(asks(eLanguageRussian, "", eLanguageSpanish));

    NativeDataManager::Instance()->SetLanguage(eLanguageRussian);
    EmailData russian = mail(12);
    russian.langIDs = "10,30";
    box().GetNewEmailData({}, {russian, mail(13)}, "12,13");
    EXPECT_EQ(box().GetNeedEmailId(), "12");
}

TEST(MailboxStartTest, AnUnreadableListIsFetchedAgain) {
    const Game game(std::make_unique<SetClock>(2026, 3, 1));
    NativeDataManager& saved = *NativeDataManager::Instance();
    // Both values are stored before the manager is first used, because it reads them then. The
    // update time falls back to 0 together with the lost list; keeping 700 would leave the mailbox
    // believing it was up to date.
    saved.save("EMAIL_SAVE_DATA_KEY", "[{\"id\":");
    saved.save("EMAIL_SAVE_TIME_KEY", "700");
    EXPECT_TRUE(LocalEmailManager::Instance()->GetLocalEmail().empty());
    EXPECT_EQ(LocalEmailManager::Instance()->UpdateTime(), "0");
}

TEST(MailboxStartTest, AFullMailboxDropsTheLeastImportantMailFirst) {
    std::vector<EmailItem> mails(31, {.hasReward = true, .hasRead = true});
    // One mail more than the 30 that may stay. Mail 17 has no reward and is dropped, although mail
    // 0 is the oldest.
    for (int i = 0; i < 31; ++i) mails[i].id = i, mails[i].receiveTime = i;
    mails[17].hasReward = false;
    LocalEmailManager::DeleteExtraEmail(mails);
    ASSERT_EQ(mails.size(), 30u);
    EXPECT_EQ(std::ranges::find(mails, 17, &EmailItem::id), mails.end());
}

}  // namespace

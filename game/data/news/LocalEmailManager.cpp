/*
 * Keeps the mailbox in memory and mirrors it, with the time of its list, to the saved data.
 * `GetNewEmailData` merges a server answer, while other calls set flags or remove mails; such
 * changes end in `SaveEmail`, which schedules a write and signals `changed`. `GetLocalEmail`
 * returns a copy without expired mails, but `find` still sees those. The check for new mail is a
 * separate path through `look`: it stores its times and the badge flag at once, under keys of
 * their own, and leaves the list alone.
 */
#include "game/data/news/LocalEmailManager.h"

#include "engine/base/Parse.h"
#include "game/core/Day.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Language.h"
#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/core/text/Table.h"
#include "game/core/text/numbersIn.h"
#include "game/data/AtSync.h"
#include "game/net/Ask.h"
#include "game/platform/KqTK.h"
#include "game/platform/channels/KqChannel.h"

// An explicit instantiation may appear only once in the whole program.
template class Singleton<LocalEmailManager>;

namespace {
// Values on players' devices are stored under these exact spellings; a corrected one would no
// longer find them.
constexpr std::string_view mailbox = "EMAIL_SAVE_DATA_KEY", listTime = "EMAIL_SAVE_TIME_KEY";
constexpr std::string_view lastRequest = "LAST_REQYEST_EMAIL_STATUS", updateTime = "NEW_EMAIL_UPDATE_TIME",
                           haveNew = "HAVE_NEW_EMAIL";

std::string load(std::string_view key) { return saved().getStringValue(key, ""); }
void save(std::string_view key, std::string_view text) { saved().save(key, text); }

bool isAmong(const std::vector<int>& numbers, int number) {
    return std::ranges::find(numbers, number) != numbers.end();
}

// Ignores case and surrounding blanks, so "TapTap " equals "taptap". The characters pass as
// `unsigned char` because `std::tolower` is undefined for negative values.
bool isSame(std::string_view a, std::string_view b) {
    return std::ranges::equal(
        trimmed(a), trimmed(b), {}, [](unsigned char c) { return std::tolower(c); },
        [](unsigned char c) { return std::tolower(c); });
}
}  // namespace

// Mails

/// If the saved list is unreadable, its time is dropped too, so that the server sends every mail again.
void LocalEmailManager::onCreate() {
    const std::string stored = load(mailbox), time = load(listTime);
    if (stored.empty() && time.empty()) return;
    // `write` stores an empty mailbox as an empty text, which is not a readable list. With a time
    // beside it, it therefore stands for "[]", and the time is kept.
    auto mails = record::decode<std::vector<EmailItem>>(stored.empty() ? "[]" : stored);
    // Here `mails_` is still empty and `updateTime_` still "0", so this write replaces both saved
    // values.
    if (!mails) return writeSoon();
    mails_ = std::move(*mails);
    if (!time.empty()) updateTime_ = time;
}

void LocalEmailManager::SaveEmail() {
    writeSoon();
    changed();
}

/// Saving a full mailbox is slow, so all changes of a frame are saved together in the next one. The mails and their
/// time are always saved together.
void LocalEmailManager::writeSoon() {
    if (!isPending(&LocalEmailManager::write)) after(Game::stepTime, &LocalEmailManager::write);
}

void LocalEmailManager::write() {
    save(mailbox, mails_.empty() ? "" : record::encode(mails_));
    save(listTime, updateTime_);
}

std::vector<EmailItem> LocalEmailManager::GetLocalEmail() const {
    std::vector<EmailItem> mails = mails_;
    std::erase_if(mails, [this](const EmailItem& mail) { return isOutOfDate(mail); });
    return mails;
}

// A mail expires at the very millisecond of `destroyTime`, not after it.
bool LocalEmailManager::isOutOfDate(const EmailItem& mail) const { return mail.destroyTime <= Day::Instance()->now(); }

int LocalEmailManager::GetEmailNoRead() const {
    return static_cast<int>(std::ranges::count(GetLocalEmail(), false, &EmailItem::hasRead));
}

int LocalEmailManager::FindMaxId() const {
    return mails_.empty() ? 0 : std::ranges::max(mails_, {}, &EmailItem::id).id;
}

// Points into `mails_`, where adding, removing or sorting mails can move or destroy the element.
const EmailItem* LocalEmailManager::find(int id) const {
    const auto mail = std::ranges::find(mails_, id, &EmailItem::id);
    return mail == mails_.end() ? nullptr : &*mail;
}

void LocalEmailManager::markRead(int id) {
    const EmailItem* mail = find(id);
    // Must come before `mark`, which sets `hasRead`; afterwards the first reading could not be
    // told from a later one.
    if (mail && !mail->hasRead) KqTK::TKEventOfValue(KqTK::TKE_FIRST_READ_EMAIL, std::to_string(id));
    mark(id, &EmailItem::hasRead);
}

void LocalEmailManager::mark(int id, bool EmailItem::*what) {
    const auto mail = std::ranges::find(mails_, id, &EmailItem::id);
    // `std::exchange` returns the old flag, so a second call for the same mail neither saves nor
    // signals. An unknown id is ignored.
    if (mail != mails_.end() && !std::exchange((*mail).*what, true)) SaveEmail();
}

void LocalEmailManager::remove(const std::vector<int>& ids) {
    std::erase_if(mails_, [&ids](const EmailItem& mail) { return isAmong(ids, mail.id); });
    SaveEmail();
}

void LocalEmailManager::GetNewEmailData(const std::vector<EmailData>& needEmail, const std::vector<EmailData>& newEmail,
                                        const std::optional<std::string>& mailIDs) {
    constexpr int isDone = 2;
    // Runs before the new mails are added, so a mail in `newEmail` is kept even if its id is
    // absent from this list.
    if (mailIDs)
        std::erase_if(mails_, [ids = numbersIn(*mailIDs)](const EmailItem& mail) { return !isAmong(ids, mail.id); });
    // Replaces only the texts and their language; the flags, gift and times of the saved mail
    // stay. Returns false if there is no such mail, which the loop over `needEmail` ignores and
    // the one over `newEmail` takes as a sign to add it.
    const auto translate = [this](const EmailData& sent) {
        const auto mail = std::ranges::find(mails_, sent.mailID, &EmailItem::id);
        if (mail == mails_.end()) return false;
        mail->title = sent.title;
        mail->content = sent.content;
        mail->language = sent.langID;
        return true;
    };
    for (const EmailData& sent : needEmail) translate(sent);
    for (const EmailData& sent : newEmail) {
        if (translate(sent)) continue;  // sent again because an answer was lost or repeated
        mails_.push_back({.id = sent.mailID,
                          .title = sent.title,
                          .content = sent.content,
                          .reward = sent.rewardStr,
                          .hasReward = !sent.rewardStr.empty(),
                          .hasReceive = sent.status == isDone,
                          .hasRead = sent.status == isDone,
                          .receiveTime = Day::Instance()->now(),
                          .destroyTime = sent.destoryTime,
                          .lastGetRewardVersion = sent.version,
                          .language = sent.langID,
                          .supportLanguae = sent.langIDs});
        KqTK::TKEventOfValue(KqTK::TKE_RECEIVE_EMAIL, std::to_string(sent.mailID));
    }
    // Mails that arrive together can share a `receiveTime`, so the higher id goes first: (1000,
    // 7), (900, 12) and (1000, 9) end up as 9, 7, 12.
    const auto age = [](const EmailItem& mail) { return std::pair(mail.receiveTime, mail.id); };
    std::ranges::sort(mails_, std::greater(), age);
    SaveEmail();
}

std::string LocalEmailManager::GetNeedEmailId() const {
    const int spoken = saved().GetLanguage();
    std::string ids;
    // Expired mails are left out here, so no translation is requested for them.
    for (const EmailItem& mail : GetLocalEmail())
        if (mail.language != spoken && isNeedRequestAgain(mail, spoken))
            ids.append(ids.empty() ? "" : ",").append(std::to_string(mail.id));
    return ids;
}

/// If a mail does not exist in the player's language, English will do, and so will its only language.
bool LocalEmailManager::isNeedRequestAgain(const EmailItem& mail, int language) {
    // With "10,30", language 30 is found and the mail is requested. For a language not in the
    // list, it is requested only if its present text is not English and the comma shows that there
    // is more than one language.
    if (isAmong(numbersIn(mail.supportLanguae), language)) return true;
    return mail.language != eLanguageEnglish && mail.supportLanguae.find(',') != std::string::npos;
}

void LocalEmailManager::DeleteExtraEmail(std::vector<EmailItem>& mails) {
    constexpr std::size_t most = 30;
    if (mails.size() <= most) return;
    // Tuples compare from left to right and false sorts before true. A read mail with a gift,
    // (false, true, −100), thus precedes an unread one without, (true, false, −900). The negative
    // time puts newer mails first among equals.
    const auto rank = [](const EmailItem& mail) {
        return std::tuple(!mail.hasReward, mail.hasRead, -mail.receiveTime);
    };
    // A list that is cut also stays in this order, no longer by age; one of 30 or fewer returns
    // above untouched.
    std::ranges::sort(mails, {}, rank);
    mails.resize(most);
}

// Shares the pending write with a change of the mails in the same frame, but does not signal
// `changed`.
void LocalEmailManager::setUpdateTime(std::string_view time) {
    updateTime_ = time;
    writeSoon();
}

// Checking for new mail

std::string LocalEmailManager::LastRequestStatusTime() const { return load(lastRequest); }
void LocalEmailManager::setLastRequestStatusTime(std::string_view time) { save(lastRequest, time); }
std::string LocalEmailManager::NewEmailUpdateTime() const { return load(updateTime); }
void LocalEmailManager::setNewEmailUpdateTime(std::string_view time) { save(updateTime, time); }
bool LocalEmailManager::HaveNewEmail() const { return load(haveNew) == "True"; }
void LocalEmailManager::setHaveNewEmail(bool have) { save(haveNew, have ? "True" : "False"); }

int LocalEmailManager::GetCurChanneliD() {
    // Only a number that was found is remembered; while it is −1, each call searches the table
    // again.
    if (curChannelId != -1) return curChannelId;
    const KqChannel& channel = *KqChannel::Instance();
    const auto main = nameOf(channel.isEditor() ? TapTap : channel.getMainChannel());
    const Table table("CSV/email_channelid_config", 1);
    for (const Table::Row& row : table) {
        if (!isSame(row[1], main)) continue;
        // The main channel alone settles the row, except for `CN`, where the third column must
        // match the sub-channel too.
        if (isSame(main, nameOf(CN)) && !isSame(row[2], channel.getSubChannel())) continue;
        if (parse(row[0], curChannelId)) break;
    }
    return curChannelId;
}

void LocalEmailManager::TrySyncNewEamil() {
    // Refreshes the badge from the saved flag, even if no request follows.
    EventDispatcher::shared().InvokeEvent(eEventRefreshEmailRedot);
    const std::string last = LastRequestStatusTime();
    const auto passed = game().clock().unixMilliseconds() - std::strtoll(last.c_str(), nullptr, 10);
    // A negative difference means that the clock was set back; without that test, checks would
    // stop until it caught up. Otherwise 900,000 ms must have passed: after a check at 1,000,000,
    // the next is due at 1,900,000.
    if (last.empty() || passed < 0 || passed >= RequestDeltaTime) SyncNewEamil();
}

Routine LocalEmailManager::look() {
    /// The server's answer.
    struct NewEmailData {
        std::int64_t recivetime = 0;  // the server's time of this answer
        int num = 0;                  // number of new mails
        WIRE(recivetime, num)
    };
    struct Channel {
        int channelID;
        WIRE(channelID)
    };
    const auto mail = co_await ask<NewEmailData>(NetConfig::HttpTaskType_Get_New_Email, Channel{GetCurChanneliD()});
    // Leaves the time of the last request unchanged, so a failed check does not delay the next one
    // by `RequestDeltaTime`.
    if (!mail) co_return;
    const std::string before = NewEmailUpdateTime();
    // The first time `num` decides; later only the times count: after 5000, another 5000 is not
    // new, but 6000 is. `before` has to be read before the new time is saved below. The flag is
    // only ever raised here, so an unseen badge survives an answer without news.
    const bool isNew = before.empty() ? mail->num > 0 : std::strtoll(before.c_str(), nullptr, 10) < mail->recivetime;
    if (isNew) setHaveNewEmail(true);
    setNewEmailUpdateTime(std::to_string(mail->recivetime));
    EventDispatcher::shared().InvokeEvent(eEventRefreshEmailRedot);
    setLastRequestStatusTime(std::to_string(game().clock().unixMilliseconds()));
}

// Calls `SyncNewEamil` directly, so the interval between checks does not apply.
static void lookForMail() { LocalEmailManager::Instance()->SyncNewEamil(); }
static const AtSync mail{SyncStep::mail, lookForMail};

#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Signal.h"
#include "game/core/Singleton.h"
#include "game/core/text/Record.h"

/// A mail as saved on this device. Times are milliseconds since 1970.
struct EmailItem {
    int id = 0;
    std::string title, content;
    std::string reward;  ///< the gift as a list of props, "401:100,402:5"; empty if there is none
    bool hasReward = false, hasReceive = false, hasRead = false;
    std::int64_t receiveTime = 0, destroyTime = 0;
    std::string lastGetRewardVersion;  ///< the oldest version of the game that may claim the gift; empty for any
    int language = 0;                  ///< language of the texts, as a `SystemLanguage`
    std::string supportLanguae;        ///< the languages in which the server offers it: "10,30"
    WIRE(id, title, content, reward, hasReward, hasReceive, hasRead, receiveTime, destroyTime, lastGetRewardVersion,
         language, supportLanguae)
};

/// A mail as the server sends it.
struct EmailData {
    int mailID = 0;
    std::string title, content, rewardStr;
    int status = 0;  ///< 2: it was read and its gift claimed
    std::int64_t createTime = 0, destoryTime = 0;
    std::string version;
    int langID = 0;
    std::string langIDs;
    WIRE(mailID, title, content, rewardStr, status, createTime, destoryTime, version, langID, langIDs)
};

/// The player's mailbox on this device: it stores the mails that `PostOffice` fetches from the server, and what the
/// player did with them.
class LocalEmailManager : public Singleton<LocalEmailManager> {
public:
    // The mails, newest first. Expired mails are only hidden here, and deleted when the server no longer lists them, so
    // a wrong device clock loses nothing.
    std::vector<EmailItem> GetLocalEmail() const;
    const EmailItem* find(int id) const;  ///< do not keep the pointer; null if it is gone
    Signal<> changed;                     ///< mails came or went, or the player did something with one
    void markRead(int id);
    void markReceived(int id) { mark(id, &EmailItem::hasReceive); }  ///< its gift was claimed
    void remove(const std::vector<int>& ids);
    bool isOutOfDate(const EmailItem& mail) const;

    /// Applies the server's answer: mails translated into the current language, new mails, and the ids of all existing
    /// mails. Mails missing from that last list are deleted; without the list, all are kept.
    void GetNewEmailData(const std::vector<EmailData>& needEmail, const std::vector<EmailData>& newEmail,
                         const std::optional<std::string>& mailIDs);
    /// The ids of mails that the server may have in the current language: "12,15".
    std::string GetNeedEmailId() const;
    static bool isNeedRequestAgain(const EmailItem& mail, int language);

    /// The server's time of the last list, as text; "0" before the first one.
    const std::string& UpdateTime() const { return updateTime_; }
    void setUpdateTime(std::string_view time);

    // The game checks for new mail from time to time, and shows a badge until the mailbox is opened.
    static constexpr std::int64_t RequestDeltaTime = 15 * 60 * 1000;  ///< milliseconds between two checks
    /// When the server was last asked, in milliseconds since 1970; empty before the first time.
    std::string LastRequestStatusTime() const;
    void setLastRequestStatusTime(std::string_view time);
    std::string NewEmailUpdateTime() const;  ///< the server's time of that answer
    void setNewEmailUpdateTime(std::string_view time);
    bool HaveNewEmail() const;
    void setHaveNewEmail(bool have);
    /// Asks the server, unless it was asked recently.
    void TrySyncNewEamil();
    void SyncNewEamil() { run(look()); }

    /// The number of the store that the game came from, for the mail server; −1 for an unknown store.
    int GetCurChanneliD();

    void onCreate() override;

    // Kept for others: the game itself calls none of these
    /// The number of unread mails.
    int GetEmailNoRead() const;
    int FindMaxId() const;  ///< 0 if there are none
    /// Keeps the 30 most important mails: those with a gift first, then unread before read ones.
    static void DeleteExtraEmail(std::vector<EmailItem>& mails);

private:
    Routine look();
    void mark(int id, bool EmailItem::*what);
    void SaveEmail();
    void writeSoon();
    void write();

    std::vector<EmailItem> mails_;  // including expired ones
    std::string updateTime_ = "0";
    int curChannelId = -1;
};

#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Signal.h"
#include "game/core/Singleton.h"
#include "game/core/text/Record.h"

/// A mail as this device keeps it. Times are milliseconds since 1970.
struct EmailItem {
    int id = 0;
    std::string title, content;
    std::string reward;  ///< the gift as a list of props, "401:100,402:5"; empty: none
    bool hasReward = false, hasReceive = false, hasRead = false;
    std::int64_t receiveTime = 0, destroyTime = 0;
    std::string lastGetRewardVersion;  ///< the oldest version of the game that may claim the gift; empty: any
    int language = 0;                  ///< of the texts, as the device numbers them
    std::string supportLanguae;        ///< the languages that the server has it in: "10,30"
    WIRE(id, title, content, reward, hasReward, hasReceive, hasRead, receiveTime, destroyTime, lastGetRewardVersion,
         language, supportLanguae)
};

/// The same as the server sends it.
struct EmailData {
    int mailID = 0;
    std::string title, content, rewardStr;
    int status = 0;  ///< 2: it was read, and its gift claimed
    std::int64_t createTime = 0, destoryTime = 0;
    std::string version;
    int langID = 0;
    std::string langIDs;
    WIRE(mailID, title, content, rewardStr, status, createTime, destoryTime, version, langID, langIDs)
};

/// The player's mailbox on this device: it keeps the mails of the server, which `PostOffice` fetches, and what the
/// player did with them.
class LocalEmailManager : public Singleton<LocalEmailManager> {
public:
    // The mails, the newest first. One that has expired is hidden here, and goes when the server names it no more: a
    // clock that was set wrong loses nothing.
    std::vector<EmailItem> GetLocalEmail() const;
    const EmailItem* find(int id) const;  ///< for use at once; none when it has gone
    Signal<> changed;                     ///< mails came or went, or the player did something with one
    /// How many were not read yet.
    int GetEmailNoRead() const;
    int FindMaxId() const;  ///< 0 when there is none
    void markRead(int id);
    void markReceived(int id) { mark(id, &EmailItem::hasReceive); }  ///< its gift was claimed
    void remove(const std::vector<int>& ids);
    bool isOutOfDate(const EmailItem& mail) const;

    /// Takes over what the server has sent: mails in another language than before, new mails, and the ids of all that
    /// there are. Without that last list all stay, with an empty one all go.
    void GetNewEmailData(const std::vector<EmailData>& needEmail, const std::vector<EmailData>& newEmail,
                         const std::optional<std::string>& mailIDs);
    /// The mails that the server may have in the language that is spoken now: "12,15".
    std::string GetNeedEmailId() const;
    static bool isNeedRequestAgain(const EmailItem& mail, int language);

    /// Leaves the 30 that matter most: unread before read ones, and those with a gift before all others.
    static void DeleteExtraEmail(std::vector<EmailItem>& mails);

    /// The server's time of the last list, as text; "0" before the first.
    const std::string& UpdateTime() const { return updateTime_; }
    void setUpdateTime(std::string_view time);

    // Whether there is new mail: it is asked for now and then, and a badge says so until the mailbox opens
    static constexpr std::int64_t RequestDeltaTime = 15 * 60 * 1000;  ///< milliseconds between two looks
    /// When the server was last asked, as milliseconds since 1970; empty before the first time.
    std::string LastRequestStatusTime() const;
    void setLastRequestStatusTime(std::string_view time);
    std::string NewEmailUpdateTime() const;  ///< the server's own time of that answer
    void setNewEmailUpdateTime(std::string_view time);
    bool HaveNewEmail() const;
    void setHaveNewEmail(bool have);
    /// Asks the server, unless it did so a moment ago.
    void TrySyncNewEamil();
    void SyncNewEamil() { run(look()); }

    /// Tells the mail server where the game came from; −1 for a store that it does not know.
    int GetCurChanneliD();

    void onCreate() override;

private:
    Routine look();
    void mark(int id, bool EmailItem::*what);
    void SaveEmail();
    void writeSoon();
    void write();

    std::vector<EmailItem> mails_;  // all, with those that have expired
    std::string updateTime_ = "0";
    int curChannelId = -1;
};

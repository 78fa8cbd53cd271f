#pragma once
#include "game/data/news/LocalEmailManager.h"
#include "game/net/Ask.h"

/// What the server has for the mailbox.
struct OpenEmailData {
    std::optional<std::int64_t> recivetime;             ///< its time of this answer
    std::optional<std::string> mailIDs;                 ///< all that there are
    std::vector<EmailData> mailById;                    ///< those that were asked for in another language
    std::optional<std::vector<EmailData>> mailContent;  ///< the new ones
    WIRE(recivetime, mailIDs, mailById, mailContent)
};

/// The gift of a mail.
struct EmainRewardData {
    std::string changeValue;
    std::optional<std::string> finalValue;
    int mailID = 0;
    std::string version;
    WIRE(changeValue, finalValue, mailID, version)
};

/// Goes between the server and the mailbox of this device. What the server answers reaches the mailbox at once, whoever
/// still waits for it.
class PostOffice : public Singleton<PostOffice> {
public:
    /// New mails, and the old ones in the language that is spoken now.
    static Later<Answer<OpenEmailData>> fetch();

    /// The gift of a mail. Its answer may have one of these codes.
    static Later<Answer<EmainRewardData>> claimGift(int mail);
    enum Refusal { noMail = -1008, oldVersion = -1009, noGift = -1010 };

    /// True when the server has deleted them.
    Later<bool> remove(std::vector<int> mails);

private:
    static Routine askToRemove(std::vector<int> mails, std::function<void(bool)> tell);
};

#pragma once
#include <set>

#include "game/data/news/LocalEmailManager.h"
#include "game/net/Ask.h"

/// The server's answer for the mailbox.
struct OpenEmailData {
    std::optional<std::int64_t> recivetime;             ///< the server's time of this answer
    std::optional<std::string> mailIDs;                 ///< the ids of all mails that exist
    std::vector<EmailData> mailById;                    ///< older mails, in a language that was asked for
    std::optional<std::vector<EmailData>> mailContent;  ///< the new mails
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

/// Connects the mailbox of this device with the server. Answers are stored in the mailbox at once, even if the panel
/// that asked has closed.
class PostOffice : public Singleton<PostOffice> {
public:
    /// Fetches new mails, and translations of the old ones after the language has changed.
    static Later<Answer<OpenEmailData>> fetch();

    /// Claims the gift of a mail. The server may refuse with one of these codes.
    static Later<Answer<EmainRewardData>> claimGift(int mail);
    enum Refusal { noMail = -1008, oldVersion = -1009, noGift = -1010 };

    /// Returns true once the server has deleted them. If a gift that the player has asked for does not come, all stay.
    Later<bool> remove(std::vector<int> mails);

private:
    Routine askToRemove(std::vector<int> mails, std::function<void(bool)> tell);

    std::set<int> wanted_;  // mails whose gifts the player has asked for, until they come
};

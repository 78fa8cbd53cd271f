#pragma once
#include "game/data/LocalEmailManager.h"

/// The server's answer with so many mails, each of a few hundred letters and every other one with a gift.
inline std::string manyMails(int count) {
    std::vector<EmailData> mails;
    for (int id = 1; id <= count; ++id) {
        std::string words = "This is letter number " + std::to_string(id) + ".";
        while (words.size() < 600) words += " Bots no longer shoot into walls.";
        mails.push_back({.mailID = id,
                         .title = "Letter number " + std::to_string(id),
                         .content = words,
                         .rewardStr = id % 2 == 0 ? "401:100,402:5" : "",
                         .destoryTime = std::numeric_limits<std::int64_t>::max()});
    }
    return record::encode(mails);
}

/// They arrive.
inline void bringMails(const std::string& mails) {
    LocalEmailManager::Instance()->GetNewEmailData({}, *record::decode<std::vector<EmailData>>(mails), std::nullopt);
}

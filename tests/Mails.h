#pragma once
#include "game/core/NativeDataManager.h"
#include "game/data/news/LocalEmailManager.h"

/// A reply with this many mails, each a few hundred letters long and every other one with a gift.
inline std::string manyMails(int count, std::size_t letters = 600) {
    constexpr std::int64_t days = 25, day = 86'400'000;
    std::vector<EmailData> mails;
    for (int id = 1; id <= count; ++id) {
        std::string words = "This is letter number " + std::to_string(id) + ".";
        while (words.size() < letters) words += " Bots no longer shoot into walls.";
        mails.push_back({.mailID = id,
                         .title = "Letter number " + std::to_string(id),
                         .content = words,
                         .rewardStr = id % 2 == 0 ? "401:100,402:5" : "",
                         .destoryTime = Game::current().clock().unixMilliseconds() + days * day});
    }
    return record::encode(mails);
}

/// Delivers such mails to the mailbox.
inline void bringMails(const std::string& mails) {
    LocalEmailManager::Instance()->GetNewEmailData({}, *record::decode<std::vector<EmailData>>(mails), std::nullopt);
}

/// Puts a notice of each kind on the notice board.
inline void pinNotices() {
    NativeDataManager::Instance()->SetNoticeJsonData(R"({"code":0,"data":{"version":"1","tabs":[
        {"id":1,"tabDocName":"1","tabType":3,"subDocName":"Gifts","announceActive":{"id":1,"icon":1,"docNames":["Hello"],
         "announceActiveTypes":[{"id":1,"rewardTypes":[1,2],"rewardNums":[100,10]},{"id":2,"rewardTypes":[1],"rewardNums":[9]}]}},
        {"id":2,"tabDocName":"2","tabType":2,"subDocName":"A hero","announceContent":{"imgId":"elf","button":2,"btnDocName":"Go"}},
        {"id":3,"tabDocName":"3","tabType":1,"subDocName":"News","announceContent":{"subjectDocName":"Bots play fair."}}]}})");
}

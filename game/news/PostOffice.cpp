#include "game/news/PostOffice.h"

#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/data/Rewards.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/KqTK.h"

template class Singleton<PostOffice>;

static LocalEmailManager& mailbox() { return *LocalEmailManager::Instance(); }

/// The time is saved only together with new mails, because the server will send only mails that are newer than that.
static void store(const OpenEmailData& mails) {
    mailbox().GetNewEmailData(mails.mailById, mails.mailContent.value_or(std::vector<EmailData>()), mails.mailIDs);
    if (mails.recivetime && mails.mailContent) mailbox().setUpdateTime(std::to_string(*mails.recivetime));
}

Later<Answer<OpenEmailData>> PostOffice::fetch() {
    struct Question {
        int langID;
        std::int64_t recivetime;
        std::string mailIDs;
        int channelID;
        WIRE(langID, recivetime, mailIDs, channelID)
    };
    const std::string last = mailbox().UpdateTime();
    const Question question{saved().GetLanguage(), std::strtoll(last.c_str(), nullptr, 10), mailbox().GetNeedEmailId(),
                            mailbox().GetCurChanneliD()};
    return ask<OpenEmailData>(NetConfig::HttpTaskType_Get_Email_Data, question, store);
}

Later<Answer<EmainRewardData>> PostOffice::claimGift(int mail) {
    struct Question {
        std::string version;
        int mailID, channelID;
        WIRE(version, mailID, channelID)
    };
    const Question question{DeviceHelper::getVersionName(), mail, mailbox().GetCurChanneliD()};
    Instance()->wanted_.insert(mail);
    const auto take = [mail](const EmainRewardData& gift) {
        Instance()->wanted_.erase(mail);
        KqTK::TKEventOfValue(KqTK::TKE_EMAIL_REWARD_RECEIVED, std::to_string(mail));
        mailbox().markReceived(mail);
        Rewards::Instance()->grant(gift.changeValue, gift.finalValue);
    };
    return claim<EmainRewardData>(NetConfig::HttpTaskType_Get_Email_Reward, question, take);
}

Later<bool> PostOffice::remove(std::vector<int> mails) {
    Later<bool> done;
    run(askToRemove(std::move(mails), done.teller()));
    return done;
}

/// With its letter, a gift is gone. So the gifts that the player has asked for come first. A letter whose gift is
/// refused stays as well, but only once: the server may never give it.
Routine PostOffice::askToRemove(std::vector<int> mails, std::function<void(bool)> tell) {
    for (const int mail : mails) {
        if (!wanted_.contains(mail)) continue;
        const auto gift = co_await claimGift(mail);
        if (gift.isAnswered()) wanted_.erase(mail);
        if (!gift && gift.code != noMail && gift.code != noGift) co_return tell(false);
    }
    struct Question {
        std::string mailIDs;
        int channelID;
        WIRE(mailIDs, channelID)
    };
    Question question{"", mailbox().GetCurChanneliD()};
    for (const int mail : mails)
        question.mailIDs.append(question.mailIDs.empty() ? "" : ",").append(std::to_string(mail));
    const auto answer = co_await ask(NetConfig::HttpTaskType_Delete_Email, question);
    if (answer) mailbox().remove(mails);
    tell(static_cast<bool>(answer));
}

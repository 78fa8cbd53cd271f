#include <fmt/format.h>

#include "engine/object/Template.h"
#include "game/news/PostOffice.h"
#include "game/news/UINoticeActivePanel.h"
#include "tests/unit/money/Fortune.h"

namespace {

using Reply = std::optional<Json>;

// The gift of a mail: the answer contains what came, and usually the totals

Reply giveMail(Bank& bank, const Json& request) {
    ++bank.askedGifts[request["mailID"]];
    const int coins = bank.random(0, 50), diamonds = bank.random(0, 9);
    bank.coins.pay(coins);
    bank.diamonds.pay(diamonds);
    Json gift{{"changeValue", fmt::format("401:{},402:{}", coins, diamonds)}, {"mailID", request["mailID"]}};
    if (bank.random(0, 3) > 0) gift["finalValue"] = bank.totals();
    return gift;
}

void takeMail(Fortune& player) {
    const int mail = ++player.number;
    for (int taps = player.bank.random(1, 3); taps > 0; --taps) PostOffice::claimGift(mail);
}

// A gift on the notice board: the answer contains the amounts paid

Reply giveNotice(Bank& bank, const Json& request) {
    constexpr int claims = 1;
    // A player who has lost the answer may ask again. Notices are counted by negative numbers, matches by positive
    // ones.
    if (request["type"] != claims || bank.paidMatches[-request["actBussId"].get<int>()]++ > 0) return {};
    const int coins = bank.random(0, 50), diamonds = bank.random(0, 9);
    bank.coins.pay(coins);
    bank.diamonds.pay(diamonds);
    return Json{{"coin", coins}, {"diamond", diamonds}, {"actBussId", request["actBussId"]}, {"tabId", 1}};
}

/// The player first finds a gift on the board, takes it later, and may leave the board at any time.
void takeNotice(Fortune& player) {
    UINoticeAwardItem* gift = player.game->world().find<UINoticeAwardItem>();
    if (!gift) {
        const AnnounceActiveType award{.id = ++player.number, .rewardTypes = {1, 2}, .rewardNums = {50, 9}};
        Object* made = player.game->part<Templates>().copy("prefab/news/Award"_template);
        return made->get<UINoticeAwardItem>()->Init(1, 1, award);
    }
    Button& take = gift->object().at<Button>("take");
    if (take.isRunning() && take.isEnabled()) take.click();
    if (player.bank.random(0, 2) == 0) gift->object().destroy();
}

const Bank::Answers toMail{NetConfig::HttpTaskType_Get_Email_Reward, giveMail};
const Bank::Answers toNotice{NetConfig::HttpTaskType_NewNoticeReward, giveNotice};
const Fortune::Step mail{"takes a mail's gift", 5, takeMail};
const Fortune::Step notice{"takes a notice's gift", 8, takeNotice};

}  // namespace

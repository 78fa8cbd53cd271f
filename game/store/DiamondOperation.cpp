/*
 * Sends an order for diamonds to the server, waits for the answer without blocking and tells the
 * player if it failed. The take function goes along with the claim to copy the answered balances
 * into the profile.
 */
#include "game/store/DiamondOperation.h"

#include "game/core/Utils.h"
#include "game/data/Rewards.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/DiamondVideos.h"
#include "game/ui/NoAnswer.h"

static void take(const OperateBackData& answer) {
    const OperateBackData sold = balancesIn(answer);
    // Diamonds are copied even if the sale was refused, coins only with op_code 0. A balance that
    // the answer lacks stays unchanged.
    if (sold.diamond) profile().takeDiamonds(*sold.diamond);
    if (sold.op_code == 0 && sold.coin) profile().takeCoins(*sold.coin);
}

Routine operateDiamond(int diamondNum, std::string productId) {
    constexpr int lacksDiamonds = -1;
    struct Pack {
        std::string pid;
        WIRE(pid)
    };
    const DiamondOrder order{.business = record::encode(Pack{productId}), .num = diamondNum};
    // Read before the wait, because take may have changed both balances by the time the log is
    // written.
    const std::string before =
        "old gold: " + std::to_string(profile().CoinNum()) + " old diamond: " + std::to_string(profile().DiamondNum());
    const auto sold = co_await claim<OperateBackData>(NetConfig::HttpTaskType_OperateDiamond, order, take,
                                                      ClaimKind::purchase(diamondNum));
    if (!sold.isAnswered()) {
        Utils::saveLog("buy :  ad dimond or  gold:  net error");
        tellNoAnswer();
        co_return;
    }
    Utils::saveLog("buy coin success : " + before + " net data: " + sold.text);
    if (!sold || sold->op_code == 0) co_return;
    tellPlayer(sold->op_code == lacksDiamonds ? "gems_not_enough_desc"_tid : "check_order_fail_pay"_tid);
}

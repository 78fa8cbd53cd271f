/*
 * Shows a panel that pays out the reward for an update. A countdown first keeps the button locked;
 * a tap then syncs the account and claims the gift, and takeThanks books what the server sends.
 * The template can also start the claim from onFrame, without a tap. After a successful claim or a
 * failed sync, leave() closes the panel and hands over to UpdateTipsManager.
 */
#include "engine/widget/Label.h"
#include "game/core/NativeDataManager.h"
#include "game/core/text/Fill.h"
#include "game/core/text/numbersIn.h"
#include "game/data/Rewards.h"
#include "game/data/UserDataManager.h"
#include "game/data/sync/AccountSync.h"
#include "game/news/UpdateTipsManager.h"
#include "game/ui/Asking.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"

namespace {

/// The server's thanks for the update: the new total of diamonds, and heroes, such as "3,7".
struct Thanks {
    std::optional<int> diamond;
    std::optional<std::string> skinList;
    WIRE(diamond, skinList)
};

// Runs as the handler of the claim. A diamond total that is missing or not above 0 leaves the
// profile's diamonds alone, but the award is marked as accepted in either case.
void takeThanks(const Thanks& gift) {
    if (gift.diamond.value_or(0) > 0) profile().takeDiamonds(*gift.diamond);
    for (const int hero : numbersIn(gift.skinList.value_or(""))) profile().setUnlockSkinId(hero, true);
    saved().setAcceptAward(1);
}

/// Thanks the player for having updated the game. The button that takes the gift works only after some seconds, so that
/// players read the text.
class GiftPanelManager final : public Component {
public:
    static auto fields() {
        using Me = GiftPanelManager;
        return Fields{child("frame/take", &Me::okButton),       child("frame/take/text", &Me::OKlabel),
                      child("frame/wait", &Me::timeCountlabel), child("frame/info", &Me::desInfo),
                      child("frame/close", &Me::close_),        field("isSyncSwitch", &Me::isSyncSwitch)};
    }
    static auto actions() { return Actions{action("take", &GiftPanelManager::take)}; }

    void onCreate() override {
        constexpr int diamonds = 200;
        desInfo->setText(filled(text("shengjitishi_1_bs"_tid), diamonds));
        close_->hide();
        wait(true);
        every(1, 1, &GiftPanelManager::tick);
    }

    /// If the template says so, asks for the gift without a tap, once the last sync has ended.
    void onFrame() override {
        constexpr int none = -1, isUnderWay = 2;
        // While a sync is running the switch stays set, so the next frame looks again.
        if (!isSyncSwitch || AccountSync::Instance()->localSyncDataIng) return;
        // Cleared before the checks below, so the claim starts by itself at most once, even if
        // they turn it down.
        isSyncSwitch = false;
        const int state = saved().getSyncDataSucceed();
        if (profile().UserId() != none && state != none && state != isUnderWay) run(claimIt());
    }

private:
    void wait(bool isWaiting) {
        okButton->setEnabled(!isWaiting);
        OKlabel->object().setActive(!isWaiting);
        timeCountlabel->object().setActive(isWaiting);
        timeCountlabel->setNumber(countDownTime);
    }
    void tick() {
        --countDownTime;
        // Starting from 5, the first four ticks show 4, 3, 2 and 1. The fifth reaches 0, swaps the
        // number for the button's text, enables the button and ends the ticking.
        wait(countDownTime > 0);
        if (countDownTime <= 0) cancel(&GiftPanelManager::tick);
    }

    void take() {
        if (hasNetwork()) return static_cast<void>(run(syncAndClaim()));
        UIManager::close(*this);
    }
    Routine syncAndClaim() {
        // Lives until the routine ends, so it covers the claim below as well as the sync.
        const Asking asked(*okButton);
        Later<int> ended;
        AccountSync::Instance()->checkAccountSync(ended.teller());
        // A failed sync ends the visit without a claim. A failed claim, by contrast, keeps the
        // panel open and brings up the close button.
        if (co_await ended != AccountSync::synced) {
            tellNoAnswer();
            co_return leave();
        }
        co_await claimIt();
    }
    Routine claimIt() {
        struct Question {
            int userId;
            std::string_view idType;
            WIRE(userId, idType)
        };
        const auto gift = co_await claim<Thanks>(NetConfig::HttpTaskType_ACCEPT_AWARD,
                                                 Question{profile().UserId(), NetConfig::platform}, takeThanks);
        if (gift) co_return leave();
        tellNoAnswer();
        close_->show();  // the player may try again or leave
    }
    void leave() {
        UIManager::close(*this);
        UpdateTipsManager::Instance()->OnStart();
    }

    Ref<Button> okButton;
    Ref<Label> OKlabel, timeCountlabel, desInfo;
    Ref<Object> close_;
    int countDownTime = 5;
    bool isSyncSwitch = false;
};
const Registered<GiftPanelManager> registered{"GiftPanelManager"};

}  // namespace

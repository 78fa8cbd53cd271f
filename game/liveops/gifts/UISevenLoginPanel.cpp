/*
 * Runs the panel with the seven login gifts and decides when it opens. onCreate pairs the steps of
 * the stairs with the rows of the award configuration, and SetItemsState works out the state of
 * each gift, then and again after a sync or a claim. The panel opens after a tap through
 * GetSevenLoginActivityData, or by itself: open() reserves a turn with Openings, and greet()
 * creates the panel.
 */
#include "game/liveops/gifts/UISevenLoginPanel.h"

#include "engine/motion/Tween.h"
#include "game/core/EventDispatcher.h"
#include "game/core/KqProcessFlag.h"
#include "game/core/Notices.h"
#include "game/core/debug/Debugger.h"
#include "game/core/text/Fill.h"
#include "game/data/sync/AccountSync.h"
#include "game/platform/DeviceHelper.h"
#include "game/ui/Openings.h"
#include "game/ui/Promotions.h"
#include "game/ui/UIManager.h"
#include "game/ui/heroes/HeroFeast.h"
#include "game/ui/text/LanguageManager.h"
#include "game/ui/tips/TipsManager.h"

static const Registered<UISevenLoginPanel> registered{"UISevenLoginPanel"};

Fields UISevenLoginPanel::fields() {
    return Fields{child("stairs", &UISevenLoginPanel::stairs_), child("stairs/item_1/ani", &UISevenLoginPanel::eggs_),
                  child("skin", &UISevenLoginPanel::skin_), child("titles/label_day", &UISevenLoginPanel::label_day),
                  child("purse", &UISevenLoginPanel::purse_)};
}

Actions UISevenLoginPanel::actions() { return Actions{opens("heroes", UI_ChooseHeroPanel)}; }

void UISevenLoginPanel::onCreate() {
    const auto& gifts = SevenLogin::Instance()->sevenloginAwardConfig;
    // The stairs need seven children. With five rows, steps 0 to 4 get a gift, while steps 5 and 6
    // are switched off and get no entry in m_RewardItems.
    for (std::size_t i = 0; i < m_ActivityDaysNum; ++i) {
        Object& step = *stairs_->children()[i];
        const bool hasGift = gifts && i < gifts->size();
        step.setActive(hasGift);
        if (hasGift) m_RewardItems.emplace_back(step.get<SevenLoginRewardItem>())->SetRewardData((*gifts)[i]);
    }
    // Has to follow the loop, because it goes through m_RewardItems.
    SetItemsState();
    // However it opens, it counts as the day's greeting, and no festival or offer opens after a sync any more.
    SevenLogin::Instance()->setCurDayFirstInGame();
    // ActivityShopPanel::GetDoubleEggActivityLogic compares this flag before and after its
    // request, and gives up if it was set in between.
    KqProcessFlag::shared().IS_SHOW_SEVEN_LOGIN_ACTIVITY_DATA = true;
    Openings::Instance()->forget(Openings::gift);
}

void UISevenLoginPanel::onBegin() {
    EventDispatcher::shared().AddEventListener(eEventGetEggEffectRefresh, *this, &UISevenLoginPanel::ShowNiuEggEffect);
    // If an answer was lost, the next sync shows whether the gift was claimed.
    AccountSync::Instance()->ended.add(*this, &UISevenLoginPanel::SetItemsState);
}

void UISevenLoginPanel::SetItemsState() {
    // Only the states use the capped number: after 9 logins they are worked out for 7 days, but
    // the label below still says 9.
    const int days = std::min(m_ActivityDaysNum, SevenLogin::Instance()->userSevenLoginCount);
    bool isFirst = true;
    for (const auto& item : m_RewardItems) {
        const GiftCard::State state = item->stateAfter(days);
        // The exchange is reached for a ready gift only, so the first of these uses up isFirst.
        // The states taken, ready, ready give false, true, false.
        item->SetReceiveSate(state, state == GiftCard::ready && std::exchange(isFirst, false));
    }
    std::string today = filled(text("xmas_login_daycount_desc"_tid), SevenLogin::Instance()->userSevenLoginCount);
    // isFirst is still true here only if no gift was ready, so the hint about later gifts appears
    // when there is nothing to claim now.
    const bool isMoreToCome = isFirst && !SevenLogin::Instance()->SevenDaysOver();
    if (isMoreToCome) today += "   [ffffff]" + text("ads_free_goldencoins_tips1"_tid);
    label_day->setText(today);
}

void UISevenLoginPanel::welcome(int heroId) {
    HeroFeast::celebrate(heroId);
    skin_->show();
}

/// The egg coins spin towards the button of the egg machine.
void UISevenLoginPanel::ShowNiuEggEffect() {
    eggs_->show();
    eggs_->get<TurnTween>()->restart();
    eggs_->get<ScaleTween>()->restart();
    MoveTween& flight = *eggs_->get<MoveTween>();
    // Set before the restart, so that the end of this flight hides the coins. The lambda keeps a
    // reference of its own to them.
    flight.finished.set(*this, [eggs = eggs_] { eggs->hide(); });
    flight.restart();
}

// Ways to open

bool UISevenLoginPanel::GetSevenLoginActivityData() {
    // The debug flag takes the same way out as a missing network.
    if (!DeviceHelper::isNetworkReady() || KqDebug::shared().kq_test_SHOW_SevenLogic) {
        tellPlayer("server_tips_signal_weak"_tid);
        return false;
    }
    if (SevenLogin::Instance()->sevenloginAwardConfig) return UIManager::CreateUI(UI_SevenLoginActivity);
    // Without the configuration there are no rows for the stairs, so the player is asked to try
    // again later.
    TipsManager::Instance()->showTipOnce("正在请求，请稍后再试");
    return false;
}

// Looks at the network and the configuration when the panel is about to open, as open() does not
// ask for them when it reserves the turn.
static bool greet() {
    const bool isReady = DeviceHelper::isNetworkReady() && SevenLogin::Instance()->sevenloginAwardConfig;
    return isReady && UIManager::CreateUI(UI_SevenLoginActivity) != nullptr;
}

static bool open(Openings::Moment now) {
    const SevenLogin& gifts = *SevenLogin::Instance();
    const auto greeting = AccountSync::Instance()->isNewPlayer ? Openings::matchLeft : Openings::greeted;
    // After a sync, only Promotions decides. Otherwise the moment has to be the one for this kind
    // of player, a new one after a match and others at the greeting, and the panel must not have
    // greeted today.
    const bool isTime = now == Openings::synced ? Promotions::Instance()->BothNoNeedForce()
                                                : now == greeting && gifts.isCurDayFirstInGame();
    if (!isTime || !gifts.CanAcceptGift()) return false;
    Openings::Instance()->wait(Openings::gift, greet);
    return true;
}
static const Offer gifts{Openings::gift, open};

/*
 * Asks one question with the buttons that fit it and hands the answer to the opener's callback. It
 * also runs the offer of a free video: the server's count of videos left becomes a state, that
 * state decides whether a click plays one, and a watched video leads to a claim that the profile
 * runs, so the claim does not need the dialog. The number of diamonds to show goes out through one
 * signal that all dialogs share.
 */
#include "game/ui/tips/TeamTipsSelected.h"

#include "game/core/EventDispatcher.h"
#include "game/core/Utils.h"
#include "game/core/text/Fill.h"
#include "game/data/Rewards.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/DiamondVideos.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/UIManager.h"
#include "game/ui/motion/FlyingPieces.h"
#include "game/ui/shop/FreeVideo.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<TeamTipsSelected> registered{"TeamTipsSelected"};

namespace {

void take(const OperateBackData& answer) {
    const OperateBackData purse = balancesIn(answer);
    if (purse.diamond) profile().takeDiamonds(*purse.diamond);
}

// Kept outside the dialog because a claim can still report diamonds after the dialog has closed.
struct Shown : Shared<Shown> {
    Signal<int> diamonds;
};

}  // namespace

Signal<int>& TeamTipsSelected::diamondsShown() { return Shown::shared().diamonds; }

Fields TeamTipsSelected::fields() {
    return Fields{field("Label_Dissolve", &TeamTipsSelected::Label_Dissolve),
                  field("Label_Leave", &TeamTipsSelected::Label_Leave),
                  field("Label_Gohome", &TeamTipsSelected::Label_Gohome),
                  field("Label_TryAgain", &TeamTipsSelected::Label_TryAgain),
                  field("Label_Gold", &TeamTipsSelected::Label_Gold),
                  field("Label_Diamond", &TeamTipsSelected::Label_Diamond),
                  field("Label_Pay", &TeamTipsSelected::Label_Pay),
                  field("Button_Confirm", &TeamTipsSelected::Button_Confirm),
                  field("Button_Cancel", &TeamTipsSelected::Button_Cancel),
                  field("Button_FreeVido", &TeamTipsSelected::Button_FreeVido),
                  field("Button_ZJBuy", &TeamTipsSelected::Button_ZJBuy),
                  field("Button_ok", &TeamTipsSelected::Button_ok),
                  field("Button_RtBy", &TeamTipsSelected::Button_RtBy),
                  field("Button_Return", &TeamTipsSelected::Button_Return),
                  field("times", &TeamTipsSelected::times_),
                  field("mDiamondNum", &TeamTipsSelected::mDiamondNum),
                  field("diamondNum_text", &TeamTipsSelected::diamondNum_text),
                  field("diamond_sprite", &TeamTipsSelected::diamond_sprite_)};
}

// The question

void TeamTipsSelected::setTips(int code) {
    mode = code;
    const Ref<Label>* const labels[]{&Label_Dissolve, &Label_Leave,   &Label_Gohome, &Label_TryAgain,
                                     &Label_Gold,     &Label_Diamond, &Label_Pay};
    // The labels stand in the order of `Question`, which starts at 1: `moreDiamonds` is 6 and
    // picks `labels[5]`, `Label_Diamond`. A code out of range is kept in `mode`, but shows no
    // label and leaves the buttons alone.
    if (code < 1 || code > static_cast<int>(std::size(labels))) return;
    (*labels[code - 1])->object().show();
    if (code == buyHero) showHero();
    // A player who lacks money is offered the store and, for diamonds, also a video.
    const bool lacksMoney = code == moreCoins || code == moreDiamonds;
    for (const Ref<Object>& button : {Button_Cancel, Button_Confirm}) button->setActive(!lacksMoney);
    for (const Ref<Object>& button : {Button_FreeVido, Button_RtBy}) button->setActive(code == moreDiamonds);
    Button_ZJBuy->setActive(code == moreCoins);
}

// Builds the text from `config` as it is now. A currency other than these two leaves the label's
// own text.
void TeamTipsSelected::showHero() {
    constexpr int forCoins = 1, forDiamonds = 2;
    if (config.buy != forCoins && config.buy != forDiamonds) return;
    const std::string money = text(config.buy == forCoins ? "Golden"_tid : "result_reward_diamond"_tid);
    Label_Pay->setText(
        filled(text("store_twice_confirm"_tid), config.skinPrice, money, text("skin_name_{skin.id}"_tids(config.id))));
}

// Goes by `mode`, so `setTips` must have run before. Every question but `leaveTeam` asks for the
// videos left, even if it offers none.
void TeamTipsSelected::onBegin() {
    if (mode != leaveTeam) return InitWatchVideNum();
    Button_Confirm->show();
    Button_Cancel->show();
    Button_ok->hide();
}

void TeamTipsSelected::buttonClicked(Object& clicked) {
    struct Answer {
        const Ref<Object>& button;
        int code;
    };
    // `Button_FreeVido` is not in this table: a click on it that arrives here is only logged, and
    // the dialog stays open.
    const Answer answers[]{{Button_Confirm, yes}, {Button_RtBy, yes},  {Button_Cancel, no},
                           {Button_Return, no},   {Button_ZJBuy, yes}, {Button_ok, yes}};
    const auto* meant = std::ranges::find_if(answers, [&](const Answer& one) { return one.button == &clicked; });
    if (meant == std::end(answers)) return game().log().info("Null Button Clicked");
    const int code = meant->code;
    // `mode` and `buttonCallback` are still read after this, so the component must outlive the
    // call.
    UIManager::close(*this);
    if (buttonCallback) buttonCallback(mode, code);
}

// Free diamonds

Routine TeamTipsSelected::sychVedioCountDown() {
    const auto left = co_await askForVideosLeft();
    if (!left)
        switchVedioState(UI_TYPE_NETFAIL, -1);
    else if (left->a_times >= 1)
        switchVedioState(UI_TYPE_SEEVEDIO, left->a_times);
    else
        switchVedioState(UI_TYPE_COUNTDOWN, -1);
}

// `num` counts only for `UI_TYPE_SEEVEDIO`; for the other states callers pass -1. A network
// failure is just recorded, and the buttons stay as they are.
void TeamTipsSelected::switchVedioState(storeFreeAdType state, int num) {
    objFreeVedioType = state;
    if (state == UI_TYPE_SEEVEDIO) {
        numFreeVedio = num;
        times_->setNumber(num);
    }
    // Only if videos were offered. Other questions, such as whether to leave a team, keep their buttons.
    if (state != UI_TYPE_COUNTDOWN || !Button_FreeVido->isActive()) return;
    for (const Ref<Object>& button : {Button_ok, Button_RtBy, Button_FreeVido}) button->hide();
    Button_ZJBuy->show();
}

void TeamTipsSelected::onClickAdVideBtnByStore() {
    if (!hasNetwork()) return switchVedioState(UI_TYPE_NETFAIL, -1);
    // This is not awaited, so the test below uses the state known by then. Until a first answer
    // has come, that is `UI_TYPE_NOVEDIO`, and no video starts.
    InitWatchVideNum();
    if (objFreeVedioType == UI_TYPE_SEEVEDIO)
        watchVideo([dialog = Ref<TeamTipsSelected>(this)] { OnVideoAdComplete(dialog); });
}

void TeamTipsSelected::OnVideoAdComplete(const Ref<TeamTipsSelected>& dialog) {
    constexpr int diamonds = 10;
    // The profile runs the claim because the dialog is closed next. The reward is shown ahead of
    // the answer: with 50 diamonds in the profile, panels are told 60.
    profile().run(operateDiamond(dialog, diamonds));
    if (dialog) UIManager::close(*dialog);
    RefeshUI(diamonds);
}

// `dialog` is taken by value because the routine outlives the call that started it, and is tested
// after the wait because the dialog may have gone.
Routine TeamTipsSelected::operateDiamond(Ref<TeamTipsSelected> dialog, int diamondNum) {
    const VideoReward order{.num = diamondNum};
    const std::string before =
        "old gold: " + std::to_string(profile().CoinNum()) + " old diamond: " + std::to_string(profile().DiamondNum());
    const auto purse =
        co_await claim<OperateBackData>(NetConfig::HttpTaskType_OperateDiamond, order, &take, ClaimKind::earned);
    if (!purse.isAnswered()) {
        tellNoAnswer();
        RefeshUI(0);  // no diamonds are on their way any more
        co_return;
    }
    // A refusal can carry balances too. They are taken before `RefeshUI`, which sends the
    // profile's number.
    if (!purse && purse.data) take(balancesIn(*purse.data, true));
    Utils::saveLog("buy ad diamond success : " + before + " net data: " + purse.text);
    if (dialog) dialog->OnVedioAdDiamondBack(static_cast<bool>(purse));
    RefeshUI(0);
    EventDispatcher::shared().InvokeEvent(eEventRefreshHomeGlodAndDiamond);
    if (!purse) co_return;
    Utils::saveLog("buy diamond success:  free_diamond_2 gold: " + std::to_string(profile().CoinNum()) +
                   " diamond: " + std::to_string(profile().DiamondNum()) +
                   " net diamond:  " + std::to_string(purse->diamond.value_or(0)));
    co_await seconds(2);
    RefeshUI(0);
}

// Counts down from the last known number without asking the server: 3 becomes 2, while 1 leads to
// the countdown state.
void TeamTipsSelected::OnVedioAdDiamondBack(bool granted) {
    if (!granted)
        switchVedioState(UI_TYPE_NETFAIL, -1);
    else if (numFreeVedio > 1)
        switchVedioState(UI_TYPE_SEEVEDIO, numFreeVedio - 1);
    else
        switchVedioState(UI_TYPE_COUNTDOWN, -1);
}

// `pending` is added only to the number sent, not to the profile, so a later call with 0 takes the
// promise back.
void TeamTipsSelected::RefeshUI(int pending) { diamondsShown()(profile().DiamondNum() + pending); }

// The purse

void TeamTipsSelected::setPanelDiamond() { diamondNum_text->setNumber(profile().DiamondNum()); }

void TeamTipsSelected::PlayAddNumAnimation(int count) {
    flyPieces(*this, "prefab/Animator/diamond_ani"_template, object(), *diamond_sprite_, count,
              [this] { countDiamond(); });
}

// Counts on from the label's text, not from the profile, so the label needs its starting number
// first. An empty text is read as 0 and becomes 1.
void TeamTipsSelected::countDiamond() { diamondNum_text->setNumber(std::atoll(diamondNum_text->text().c_str()) + 1); }

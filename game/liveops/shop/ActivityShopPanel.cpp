/*
 * Runs the shop in which the points of a festival are exchanged for goods, with a tab for each
 * festival. The chosen tab sets the shared CurChooseActivityId, and festival() uses it to find the
 * dates, the score and the goods. open() fills a whole page, while follow() renews the parts that
 * can change with a sync, or the tabs if the list of festivals is a different one. To open by
 * itself, the shop first requests the scores and then waits for its turn with Openings.
 */
#include "game/liveops/shop/ActivityShopPanel.h"

#include "engine/motion/Tween.h"
#include "engine/object/Template.h"
#include "engine/widget/Panels.h"
#include "engine/widget/layout/Anchor.h"
#include "engine/widget/layout/Grid.h"
#include "game/activities/BoxEggActivityVarSystem.h"
#include "game/activities/Festival.h"
#include "game/core/EventDispatcher.h"
#include "game/core/KqProcessFlag.h"
#include "game/core/Notices.h"
#include "game/core/TimeHelper.h"
#include "game/data/news/LocalEmailManager.h"
#include "game/data/sync/AccountSync.h"
#include "game/liveops/festival/FestivalMatches.h"
#include "game/liveops/shop/ViewActivityItemBtn.h"
#include "game/platform/AndroidNativeUtils.h"
#include "game/platform/KqOptimization.h"
#include "game/platform/KqTK.h"
#include "game/ui/Openings.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<ActivityShopPanel> registered{"ActivityShopPanel"};

Fields ActivityShopPanel::fields() {
    using Me = ActivityShopPanel;
    return Fields{child("land", &Me::land_),
                  child("AllGo/shopPanel/Scroll View", &Me::shelf_),
                  child("AllGo/shopPanel/Scroll View/goods", &Me::goods_),
                  child("AllGo/shopPanel/stall", &Me::stall_),
                  child("AllGo/shopPanel/roof", &Me::roof_),
                  child("AllGo/shopPanel/empty", &Me::empty_),
                  child("AllGo/shopPanel/titlebg_bg/titleLabel", &Me::title_),
                  child("AllGo/tabs", &Me::tabs_),
                  child("AllGo/adverBg/lines/documentLabel", &Me::story_),
                  child("AllGo/adverBg/lines/dateLabel", &Me::date_),
                  child("AllGo/adverBg/lines/exchangeTime", &Me::exchangeEnd_),
                  child("AllGo/greenHat/icon", &Me::points_),
                  child("AllGo/greenHat/Label", &Me::score_),
                  child("purse", &Me::purse_),
                  child("getHeroEffecrPanel", &Me::reveal_),
                  child("activityDes", &Me::rules_),
                  child("tipsPanel", &Me::sure_)};
}

Actions ActivityShopPanel::actions() {
    using Me = ActivityShopPanel;
    return Actions{
        action("battle", &Me::OpenSurePanel), action("play", &Me::play),       action("stay", &Me::stay),
        action("eggs", &Me::openEggs),        action("rules", &Me::showRules), action("hideRules", &Me::hideRules),
        action("close", &Me::close)};
}

// Looks the entry up at each call, so callers get the one for the current tab. CurChooseActivityId
// has to be set before anything here shows data.
AllActivityVarItem& ActivityShopPanel::festival() {
    return AllActivityVarSystem::Instance()->GetAllActivityVarItemOfKey(ActivityConstant::shared().CurChooseActivityId);
}

void ActivityShopPanel::onCreate() {
    game().part<Panels>().resized.add(*this, &ActivityShopPanel::fitToScreen);
    // The listener above covers later changes of size, this call the size at the opening.
    fitToScreen();
    // Reading `wanted` also clears it, so a request for a certain festival counts for one opening
    // only.
    addTabs(std::exchange(ActivityConstant::shared().wanted, 0));
    KqOptimization::setToday(AllActivityVarSystem::lastOpened);
}

void ActivityShopPanel::onBegin() {
    EventDispatcher::shared().AddEventListener(eEventActivityScore, *this, &ActivityShopPanel::RefreshScore);
    AccountSync::Instance()->ended.add(*this, &ActivityShopPanel::follow);
}

/// A festival may begin or end while this panel is open, and its goods come back each day.
void ActivityShopPanel::follow() {
    // New tabs bring a new page with them, so nothing else is left to update in this case.
    if (festivals_ != AllActivityVarSystem::Instance()->GetActivityVarItems())
        return addTabs(ActivityConstant::shared().CurChooseActivityId);
    showDates();
    RefreshScore();
    // Building the shelf again makes the goods hop and scrolls back to the start, so it is done
    // only if the list of exchanges has changed.
    if (shown_ != goods()) showGoods();
}

/// Makes the shelf reach from the post of the stall to the right edge of the screen.
void ActivityShopPanel::fitToScreen() {
    constexpr float post = 38;
    const float left = AndroidNativeUtils::Instance()->isHeteromorphism() ? 280 : 240;  // beside the tabs
    shelf_->object().parent()->get<Anchor>()->setOffset({left, 0});
    const Panels& panels = game().part<Panels>();
    Panel& shelf = *shelf_->object().get<Panel>();
    // The screen is divided by the zoom to get the units of the layout. A screen width of 1280 at
    // zoom 1 with left = 240 gives 1040.
    const float width = panels.screen().x / panels.zoom() - left;
    // The clip holds its centre before its size. For a width of 1040 the centre is 539 and the
    // size 1002, so the shelf reaches from 38 to 1040.
    shelf.setClip({(post + width) / 2, shelf.clip().y, width - post, shelf.clip().w});
}

// The pages

/// Begins with the page of that festival, if there is one. When there are no festivals, the page is the one that was
/// open last, and says that it is over.
void ActivityShopPanel::addTabs(int first) {
    festivals_ = AllActivityVarSystem::Instance()->GetActivityVarItems();
    const auto wanted = std::ranges::find(festivals_, first, &ActivityVarItem::ActivityId);
    // The last function is called for a chosen tab and looks its number up in festivals_, so the
    // tabs and that list have to be replaced together. A festival that is not in the list leads to
    // tab 0.
    tabs_->show(
        "prefab/festivals/activityItemBtn"_template, festivals_.size(),
        [&](Object& tab, std::size_t i) { tab.get<ViewActivityItemBtn>()->SetCurActivityItem(festivals_[i]); },
        [this](std::size_t i) { open(festivals_[i].ActivityId); },
        wanted == festivals_.end() ? 0 : static_cast<std::size_t>(wanted - festivals_.begin()));
    // Without tabs there is none to open a page, so it is done here.
    if (festivals_.empty()) open(ActivityConstant::shared().CurChooseActivityId);
}

void ActivityShopPanel::open(int festival) {
    // Comes first, because showDates, RefreshScore and showGoods find their festival through this
    // number.
    ActivityConstant::shared().CurChooseActivityId = festival;
    const Festival& look = Festival::of(festival);
    KqTK::TKEvent(look.reports.seen);
    land_->show(festival);
    showStall(look.stall);
    title_->setText(text(look.name));
    story_->setText(text(look.story));
    points_->setPicture(look.points);
    rules_->at<Label>("frame/title").setText(text(look.name));
    rules_->at<Label>("frame/Label").setText(LanguageManager::Instance()->getLanguageByTIDWithLine(look.rules));
    showDates();
    RefreshScore();
    showGoods();
}

/// The roof is drawn in front of the goods. It drops in with the panel, but not for each tab: that would flash.
void ActivityShopPanel::showStall(TemplateName stall) {
    // Has to be read before the children are destroyed: an empty roof means that no stall has been
    // shown yet.
    const bool isFirst = roof_->children().empty();
    for (Object* part : {stall_.get(), roof_.get()}) part->destroyChildren();
    Object& roof = game().part<Templates>().copy(stall, stall_.get())->at("roof");
    roof.setParent(roof_.get());
    // Puts the roof at the end of its movement at once.
    if (!isFirst) roof.get<MoveTween>()->jumpTo(1);
}

void ActivityShopPanel::showDates() {
    const AllActivityVarItem& now = festival();
    const bool isWeekly = Festival::of(now.activityId).isWeekly;
    exchangeEnd_->object().setActive(!isWeekly);
    // Comes after the switch above, which decides whether the line for the exchange is there to be
    // arranged.
    date_->object().parent()->get<Grid>()->layOut();
    if (isWeekly) return date_->setText(text("weekend_activity_date"_tid));
    // This one festival shows its dates just as they were told; for the others dayOf shortens
    // them.
    const bool isWhole = now.activityId == ActivityConstant::DOUBLE_ACTIVITY_TYPE;
    const auto date = [isWhole](const std::string& told) { return isWhole ? told : TimeHelper::dayOf(told); };
    date_->setText(text("activity_over_time"_tid) + text("colon"_tid) + date(now.startDate) + "～" + date(now.endDate));
    exchangeEnd_->setText(text("double_egg_exchange_end_time"_tid) + text("colon"_tid) + date(now.exchangeEndDate));
}

/// What the shop has to offer now or later. What can be had now comes first.
std::vector<int> ActivityShopPanel::goods() {
    std::vector<int> exchanges;
    // Entries whose exchange is not in the dictionary are left out. The list holds numbers, so
    // follow() can compare an old and a new one by value.
    for (const AllActivityExchangeItem* entry : festival().GetAllOrderExchangeItems())
        if (ExChangeShipDicDataManager::Instance()->GetExChangeDicItemOfId(entry->exchangeId))
            exchanges.push_back(entry->exchangeId);
    return exchanges;
}

/// The goods hop onto their podiums one after the other.
void ActivityShopPanel::showGoods() {
    constexpr float between = 0.07f;
    goods_->destroyChildren();
    // Kept for follow(), which compares it with the goods after a sync.
    shown_ = goods();
    for (const int exchange : shown_) {
        Object& goods = *game().part<Templates>().copy("UIPanels/ExChangeItem"_template, goods_.get());
        const int place = goods.siblingIndex();
        goods.setName("ExchangeItem" + std::to_string(place));
        ExchangeItem& item = *goods.get<ExchangeItem>();
        item.InitNew(festival().activityId, exchange);
        // The answer arrives later, so the function holds a reference to the object of this item,
        // from which the prizes then go to the purse.
        item.swapped.add(*this,
                         [this, shown = Ref<Object>(goods)](const auto& answer) { showSwapped(*shown, answer); });
        for (Tween* hop : goods.at("goods").allInChildren<Tween>()) {
            // The place among the siblings sets the delay: the goods at place 3 wait 0.21 seconds.
            // It is set before the restart, so that it counts for this hop.
            hop->delay = between * static_cast<float>(place);
            hop->restart();
        }
    }
    // Runs once all goods are there, so that the grid arranges the complete shelf.
    goods_->get<Grid>()->layOut();
    shelf_->resetPosition();
    empty_->object().setActive(goods_->children().empty());
    // For a festival that is on or comes back weekly, the text says that the shelf is empty,
    // otherwise that the shop is not open.
    const bool isBackSoon = festival().isOn() || Festival::of(festival().activityId).isWeekly;
    empty_->setText(text(isBackSoon ? "festival_is_empty"_tid : "not_open_now"_tid));
}

/// The points are also stored as a prop, so that price tags can turn green when the player has enough.
void ActivityShopPanel::RefreshScore() {
    const AllActivityVarItem& now = festival();
    score_->setNumber(now.score);
    // An entry with the number 0 sets the label but stores no prop, as there is no festival whose
    // points it could be.
    if (now.activityId != 0)
        PropVarDataManger::Instance()->PutPropItemData({ActivityConstant::pointsOf(now.activityId), now.score});
}

void ActivityShopPanel::showSwapped(const Object& goods, const DoubleActivityExchangePropData& answer) {
    // One answer may name several prizes in a single string, and each is added to the purse and
    // revealed by itself.
    for (const PropVarDataItem& prize : PropVarDataManger::GetPropItemsFromPropStr(answer.changeValue)) {
        purse_->gain(prize.propId, prize.propNum, goods.at("goods"));
        reveal_->show(prize);
    }
}

// Ways to leave the panel

void ActivityShopPanel::OpenSurePanel() {
    // Checked at the tap, because the page can also show a festival that is not open.
    if (!festival().IsActivityOpen()) return tellPlayer("activity_time_is_not_begin"_tid);
    const std::string name = FestivalMatches::nameOf(festival().activityGame);
    sure_->at<Label>("frame/tipLabel").setText("[4694ff]" + name + "[250050]" + text("turn_to_battle_desc"_tid));
    sure_->show();
}

void ActivityShopPanel::play() {
    sure_->hide();
    object().get<FestivalMatches>()->jumpToFight();
}

void ActivityShopPanel::openEggs() {
    // Checked before the shop closes, so that a refused tap leaves the player where they are.
    if (!BoxEggActivityVarSystem::Instance()->isOpen()) return tellPlayer("board_expired_tips"_tid);
    UIManager::close(*this);
    UIManager::CreateUI(UI_ActivityEggPanel);
}

void ActivityShopPanel::close() {
    UIManager::close(*this);
    int& from = ActivityConstant::shared().FROM_WHERE_TO_OPEN;
    // The origin is cleared at every closing, so a later opening by a tap does not pass for a
    // forced one. Only after a forced opening do the other offers get their moment.
    if (std::exchange(from, 0) == ActivityConstant::FROM_FORCE_OPEN_PANEL)
        Openings::Instance()->offerAt(Openings::festivalLeft);
    EventDispatcher::shared().InvokeEvent(eEventActivityEggBtnRefresh);
    LocalEmailManager::Instance()->TrySyncNewEamil();
}

// Opening by itself

Routine ActivityShopPanel::GetDoubleEggActivityLogic() {
    // A reference to the live flag, while hadGreeted keeps the value from before the request. If
    // the flag was already set by then, the two stay equal and the festival goes on.
    const bool& hasGreeted = KqProcessFlag::shared().IS_SHOW_SEVEN_LOGIN_ACTIVITY_DATA;
    const bool hadGreeted = hasGreeted;
    const auto scores = co_await AllActivityVarSystem::refreshScores();
    // Without fresh scores the panel does not open by itself.
    if (!scores) co_return;
    if (hasGreeted != hadGreeted) co_return;  // the day's gifts have opened meanwhile, and one panel is enough
    // The function captures nothing, so it can still be called after this routine has ended.
    Openings::Instance()->wait(Openings::festival, [] {
        if (!AllActivityVarSystem::Instance()->IsShowActivityPanel()) return false;  // the player has been quicker
        // Tells close() that the panel was not opened by the player.
        ActivityConstant::shared().FROM_WHERE_TO_OPEN = ActivityConstant::FROM_FORCE_OPEN_PANEL;
        KqTK::TKEvent(KqTK::TKE_1220_ACTIVITY_PANEL_OPEN);
        return UIManager::CreateUI(UI_DoubleDenierPanel) != nullptr;
    });
}

static bool open(Openings::Moment now) {
    const bool isTime = now == Openings::synced || now == Openings::matchLeft;
    if (!isTime || !AllActivityVarSystem::Instance()->IsShowActivityPanel()) return false;
    // Openings runs the routine, as there is no panel yet that could. The true below only means
    // that the request has started: the routine may still decide against the panel.
    Openings::Instance()->run(ActivityShopPanel::GetDoubleEggActivityLogic());
    return true;
}
static const Offer shop{Openings::festival, open};

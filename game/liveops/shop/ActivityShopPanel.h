#pragma once
#include "engine/widget/layout/ScrollView.h"
#include "game/activities/AllActivityVarSystem.h"
#include "game/liveops/festival/FestivalLand.h"
#include "game/liveops/shop/ExchangeItem.h"
#include "game/liveops/shop/GoodsReveal.h"
#include "game/ui/SideTabs.h"
#include "game/ui/shop/PurseBar.h"

/// The festivals' shop, where players spend the points that they earn in matches. Each festival has a page with its own
/// landscape and stall. Buttons lead to the matches that earn points, and to the egg machine.
class ActivityShopPanel : public Component {
public:
    static Fields fields();
    static Actions actions();

    /// Fetches the player's points, then opens this panel by itself.
    static Routine GetDoubleEggActivityLogic();

    void onCreate() override;
    void onBegin() override;

private:
    void addTabs(int first);
    void open(int festival);
    void follow();
    void showStall(TemplateName stall);
    void showDates();
    void showGoods();
    void RefreshScore();
    void fitToScreen();
    void showSwapped(const Object& goods, const DoubleActivityExchangePropData& answer);

    void OpenSurePanel();
    void play();
    void openEggs();
    void close();
    void stay() { sure_->hide(); }
    void showRules() { rules_->show(); }
    void hideRules() { rules_->hide(); }

    static AllActivityVarItem& festival();
    static std::vector<int> goods();

    Ref<FestivalLand> land_;
    Ref<ScrollView> shelf_;
    Ref<Object> stall_, roof_, goods_, rules_, sure_;
    Ref<Label> title_, score_, story_, date_, exchangeEnd_, empty_;
    Ref<Sprite> points_;
    Ref<PurseBar> purse_;
    Ref<SideTabs> tabs_;
    Ref<GoodsReveal> reveal_;
    std::vector<ActivityVarItem> festivals_;  // one for each tab
    std::vector<int> shown_;                  // the exchanges on the podiums
};

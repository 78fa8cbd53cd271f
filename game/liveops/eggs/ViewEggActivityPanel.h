#pragma once
#include "game/activities/BoxEggActivityVarSystem.h"
#include "game/liveops/eggs/EggPrices.h"
#include "game/liveops/eggs/EggPurchase.h"
#include "game/liveops/eggs/EggReveal.h"
#include "game/liveops/festival/FestivalLand.h"
#include "game/liveops/lights/KqLightManager.h"
#include "game/ui/SideTabs.h"
#include "game/ui/shop/PurseBar.h"

/// The egg machine, with a tab for each of its boxes. One crank gives an egg for a video or for coins, another one for
/// an egg coin, and the large one ten eggs for ten egg coins. Each draw ends before the next begins.
class ViewEggActivityPanel : public Component {
public:
    static Fields fields();
    static Actions actions();

    void onCreate() override;
    void onBegin() override;
    void onDestroy() override;

    void OneEggClcikLogic() { drawForEggCoins(ActivityConstant::EGG_ACTIVITY_NUM_ONE); }
    void TenEggClickLogic() { drawForEggCoins(ActivityConstant::EGG_ACTIVITY_NUM_TEN); }
    void LookAdsCilckLogic();

private:
    // The open box
    void InitBoxType(int first);
    void ClickBoxTypeLogic(int box);
    void RefreshActivityTime();
    void follow();
    void RefreshNiuEggNum();

    // Draws
    void drawForEggCoins(int count);
    void drawForVideo(int box);
    void begin(const EggDraw& wanted);
    Routine draw(EggDraw wanted);
    Routine turn(const Object& crank) const;
    void rest();
    void drawAgain(int count);
    EggReveal& reveal();
    void keepBack(const std::vector<EggPrize>& prizes);
    void showGiven(const Object& place, const PropVarDataItem& given);

    void close();
    void showRates() { activityDes->show(); }
    void hideRates() { activityDes->hide(); }

    const BoxEggActivityVarItem* box() const;
    bool isThere();
    const BoxLimitDicItem& terms() const { return *box()->GetBoxLimitDicItem(); }

    std::vector<int> boxes_;  // one for each tab
    int eggNumType = 0;       // the open box
    bool isDrawing_ = false;
    std::vector<EggDraw> owed_;  // draws for videos that were watched to the end
    Ref<FestivalLand> land_;
    Ref<SideTabs> tabs_;
    Ref<Object> lockPanel, gameAllBall, gameAni, oneEggBtn, tenEggBtn, adsEggBtn, activityTimeTip, egg_rate_des,
        activityDes, revealed_;
    Ref<Sprite> body_, window_;
    Ref<Label> title_, broadCast, eggCoin_label;
    Ref<EggPrices> prices_;
    Ref<KqLightManager> lights_;
    Ref<EggReveal> rewardPanel;  // created with the first draw
    Ref<EggPurchase> buyEggNumsPanel;
    Ref<PurseBar> purse_;
    int eggCoinsKeptBack_ = 0;  // not shown until their egg has burst
};

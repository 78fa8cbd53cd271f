#pragma once
#include "engine/object/Signal.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/controls/Button.h"

struct BoxLimitDicItem;

/// Opens when the player cannot pay for a draw: sells the missing egg coins for diamonds, or shows where to get more
/// diamonds or coins.
class EggPurchase : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{action("BuyEggCoinLogic", &EggPurchase::BuyEggCoinLogic),
                       action("CloseBuyDiamondPanel", &EggPurchase::CloseBuyDiamondPanel),
                       action("toStore", &EggPurchase::toStore), action("toFestivals", &EggPurchase::toFestivals)};
    }

    /// `needNum` is the number of eggs to draw. `buyType` is true if they cost egg coins, and false if they cost coins.
    void OpenBuyEggCoinPanel(int needNum, bool buyType, const BoxLimitDicItem& terms);

    Signal<int> bought;  ///< the player can now pay for a draw of this many eggs

private:
    void BuyEggCoinLogic() { run(buy()); }
    Routine buy();
    void CloseBuyDiamondPanel() { object().hide(); }
    void toStore();
    void toFestivals();
    Routine OpenWeekendPanelPanel();
    void openFestivals();

    bool isForEggCoins_ = true;
    int needToBuyEggNums = 1, click_need_to_niu_num = 1, price_ = 0;
    Ref<Label> need_, desc_, goodsCount_, roadText_;
    Ref<Sprite> goods_, currency_;
    Ref<Button> buyEggCoinBtn;
    Ref<Object> goBuyBtn, goNextPanelBtn;
};

#include "engine/widget/Busy.h"
#include "game/liveops/gifts/ChristmasPanel.h"
#include "game/liveops/gifts/UISevenLoginPanel.h"
#include "game/ui/LeadsTo.h"

namespace {

/// The button for a newcomer's gifts, shown until all are claimed.
class SevenLoginEntry final : public LeadsTo {
    bool IsActive() const override {
        const SevenLogin& gifts = *SevenLogin::Instance();
        return gifts.sevenloginAwardConfig && !gifts.SevenDaysOver();
    }
    bool hasNews() const override { return SevenLogin::Instance()->CanAcceptGift(); }
    void open() override { UISevenLoginPanel::GetSevenLoginActivityData(); }
};
const Registered<SevenLoginEntry> sevenLogin{"SevenLoginEntry"};

/// The button for Christmas, shown while the server sends its rewards.
class ChristmasEntry final : public LeadsTo {
    bool IsActive() const override { return ChristmasLogin::Instance()->isKnown(); }
    bool hasNews() const override { return ChristmasLogin::Instance()->CheckIsHaveReward(); }
    /// Asks the server whether a gift is waiting.
    void onBegin() override {
        if (!ChristmasLogin::Instance()->player()) ChristmasLogin::Instance()->look();
    }
    void open() override { run(look()); }
    Routine look() {
        const Busy asked(*object().get<Button>());
        co_await ChristmasPanel::GetChristmasActivityData(false);
    }
};
const Registered<ChristmasEntry> christmas{"ChristmasEntry"};

}  // namespace

#include "engine/widget/Busy.h"
#include "game/liveops/gifts/ChristmasPanel.h"
#include "game/liveops/gifts/UISevenLoginPanel.h"
#include "game/ui/LeadsTo.h"

namespace {

/// The button for a newcomer's gifts: shown in the first week until all are claimed, and later while one is waiting.
class SevenLoginEntry final : public LeadsTo {
    bool IsActive() const override {
        const SevenLogin& gifts = *SevenLogin::Instance();
        if (!gifts.sevenloginAwardConfig || gifts.SevenDaysOver()) return false;
        return gifts.CanAcceptGift() || gifts.isFirstWeek();
    }
    bool hasNews() const override { return SevenLogin::Instance()->CanAcceptGift(); }
    void open() override { UISevenLoginPanel::GetSevenLoginActivityData(); }
};
const Registered<SevenLoginEntry> sevenLogin{"SevenLoginEntry"};

/// The button for Christmas, shown while the server sends its rewards.
class ChristmasEntry final : public LeadsTo {
    bool IsActive() const override { return ChristmasLogin::Instance()->isKnown(); }
    bool hasNews() const override { return ChristmasLogin::Instance()->CheckIsHaveReward(); }
    void open() override { run(look()); }
    Routine look() {
        const Busy asked(*object().get<Button>());
        co_await ChristmasPanel::GetChristmasActivityData(false);
    }
};
const Registered<ChristmasEntry> christmas{"ChristmasEntry"};

}  // namespace

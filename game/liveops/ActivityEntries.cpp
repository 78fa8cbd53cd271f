/*
 * Registers an entry that has news while a Christmas login reward can be claimed, and asks for the
 * activity's data when opened.
 */
#include "game/activities/ChristmasLogin.h"
#include "game/ui/LeadsTo.h"
#include "game/ui/Promotions.h"

namespace {

class ChristmasEntry final : public LeadsTo {
    bool hasNews() const override { return ChristmasLogin::Instance()->CheckIsHaveReward(); }
    void open() override { Promotions::Instance()->GetChristmasActivityData(false); }
};
const Registered<ChristmasEntry> registered{"ChristmasEntry"};

}  // namespace

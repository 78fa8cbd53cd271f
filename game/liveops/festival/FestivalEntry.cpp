#include "game/activities/AllActivityVarSystem.h"
#include "game/platform/KqTK.h"
#include "game/ui/LeadsTo.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/Openings.h"
#include "game/ui/UIManager.h"

namespace {

/// There while a festival runs, or its shop is still open.
class FestivalEntry final : public LeadsTo {
public:
    bool IsActive() const override { return AllActivityVarSystem::Instance()->isAnyOpen(); }
    void open() override {
        if (!isAsking_ && hasNetwork()) run(ask());
    }

private:
    Routine ask() {
        isAsking_ = true;
        KqTK::TKEvent(KqTK::TKE_1220_MAINPENAL_ACTIVITY_CLICK);
        const auto scores = co_await AllActivityVarSystem::refreshScores();
        isAsking_ = false;
        if (!scores) co_return tellNoAnswer();
        const auto tabs = AllActivityVarSystem::Instance()->GetActivityVarItems();
        if (!tabs.empty()) ActivityConstant::shared().CurChooseActivityId = tabs.front().ActivityId;
        if (Openings::Instance()->isLobbyFree()) UIManager::CreateUI(UI_DoubleDenierPanel);
    }

    bool isAsking_ = false;
};
const Registered<FestivalEntry> registered{"FestivalEntry"};

}  // namespace

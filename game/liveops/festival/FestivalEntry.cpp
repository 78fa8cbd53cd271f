/*
 * Opens the festival panel from its button once the scores have been fetched anew, and tells the
 * player if no scores came.
 */
#include "engine/widget/Busy.h"
#include "game/activities/AllActivityVarSystem.h"
#include "game/platform/KqTK.h"
#include "game/ui/LeadsTo.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/Openings.h"
#include "game/ui/UIManager.h"

namespace {

/// The button is shown while a festival is running, or its shop is still open.
class FestivalEntry final : public LeadsTo {
public:
    bool IsActive() const override { return AllActivityVarSystem::Instance()->isAnyOpen(); }
    void open() override { run(look()); }

private:
    Routine look() {
        if (!hasNetwork()) co_return;
        const Busy asked(*object().get<Button>());
        const Openings::Hold opening;
        KqTK::TKEvent(KqTK::TKE_1220_MAINPENAL_ACTIVITY_CLICK);
        const auto scores = co_await AllActivityVarSystem::refreshScores();
        // The player may have turned to something else while the scores were on their way; then
        // neither the panel nor a notice appears.
        if (!opening.isAwaited()) co_return;
        if (!scores) co_return tellNoAnswer();
        UIManager::CreateUI(UI_DoubleDenierPanel);
    }
};
const Registered<FestivalEntry> registered{"FestivalEntry"};

}  // namespace

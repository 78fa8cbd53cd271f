#pragma once
#include <vector>

#include "engine/widget/Label.h"
#include "game/match/end/Earnings.h"
#include "game/match/end/Outcome.h"
#include "game/ui/UIManager.h"
#include "game/ui/heroes/StandingHero.h"
#include "game/ui/text/LocalText.h"

/// The result of a match of five against five: which side has won, what each player of that side did, and what that
/// earns.
class UITeam5V5OverController final : public Component {
public:
    static int getCanGetScore() { return Earnings::points(Outcome::last()); }  ///< an older name

    static Fields fields();
    static auto actions() {
        return Actions{action("home", &UITeam5V5OverController::OnButtonReturn),
                       action("again", &UITeam5V5OverController::OnButtonAgain), opens("heroes", UI_ChooseHeroPanel)};
    }

    void onCreate() override;

    void OnButtonReturn();
    void OnButtonAgain();

private:
    Ref<LocalText> title_;
    Ref<Label> own_, enemy_;
    Ref<Object> iconList_, confetti_;
    Ref<StandingHero> hero_;
};

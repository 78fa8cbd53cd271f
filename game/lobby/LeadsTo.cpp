#include "engine/widget/Button.h"
#include "engine/widget/Grid.h"
#include "game/match/Entrance.h"
#include "game/ui/UIManager.h"

namespace {

/// An entry whose panel is still to come is hidden.
void hideUntilMade(Object& entry, std::string_view panel) {
    const auto kind = std::ranges::find(panelKinds(), panel, &PanelKind::name);
    if (kind == panelKinds().end()) fault(entry.path() + " leads to " + std::string(panel) + ", which is no panel");
    if (kind != panelKinds().end() && kind->isMade) return;
    entry.hide();
    const Object* row = entry.parent();
    if (Grid* grid = row ? row->get<Grid>() : nullptr) grid->layOut();
}

/// Lets a button of the lobby open a panel: `<LeadsTo panel="UI_EmailPanel"/>`.
class LeadsTo final : public Component {
public:
    static auto fields() { return Fields{field("panel", &LeadsTo::panel_)}; }

    void onCreate() override {
        hideUntilMade(object(), panel_);
        object().get<Button>()->clicked.add(*this, &LeadsTo::open);
    }

private:
    void open() {
        const auto kind = std::ranges::find(panelKinds(), std::string_view(panel_), &PanelKind::name);
        if (kind != panelKinds().end()) UIManager::CreateUI(kind->type);
    }

    std::string panel_;
};
const Registered<LeadsTo> leadsTo{"LeadsTo"};

/// Lets a button of the lobby lead into matches, by the entrance that their mode has brought:
/// `<Enters entrance="BattleRoyale" panel="UI_BattleRoyalePanel"/>`, with the panel in which one waits for them.
class Enters final : public Component {
public:
    static auto fields() { return Fields{field("entrance", &Enters::entrance_), field("panel", &Enters::panel_)}; }

    void onCreate() override {
        if (!Entrance::find(entrance_)) fault(object().path() + " enters " + entrance_ + ", which no mode has brought");
        if (!panel_.empty()) hideUntilMade(object(), panel_);
        object().get<Button>()->clicked.add(*this, &Enters::enter);
    }

private:
    void enter() {
        if (const Entrance* entrance = Entrance::find(entrance_)) entrance->start();
    }

    std::string entrance_, panel_;
};
const Registered<Enters> enters{"Enters"};

}  // namespace

#include "engine/widget/Grid.h"
#include "game/ui/UIType.h"

namespace {

/// Hides an entry of the lobby as long as the panel behind it is still to come: `<LeadsTo panel="UI_EmailPanel"/>`.
class LeadsTo final : public Component {
public:
    static auto fields() { return Fields{field("panel", &LeadsTo::panel_)}; }

    void onCreate() override {
        const auto kind = std::ranges::find(panelKinds(), std::string_view(panel_), &PanelKind::name);
        if (kind == panelKinds().end()) fault(object().path() + " leads to " + panel_ + ", which is no panel");
        if (kind != panelKinds().end() && kind->isMade) return;
        object().hide();
        const Object* row = object().parent();
        if (Grid* grid = row ? row->get<Grid>() : nullptr) grid->layOut();
    }

private:
    std::string panel_;
};
const Registered<LeadsTo> registered{"LeadsTo"};

}  // namespace

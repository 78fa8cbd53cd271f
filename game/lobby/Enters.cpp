#include "game/match/Entrance.h"
#include "game/ui/LeadsTo.h"

namespace {

/// A button that leads into matches, by the entrance that their mode has brought:
/// `<Enters entrance="BattleRoyale" panel="UI_BattleRoyalePanel"/>`, with the panel in which one waits for them.
class Enters final : public ILayerOutItem {
public:
    static auto fields() { return Fields{field("entrance", &Enters::entrance_), field("panel", &Enters::panel_)}; }

    bool IsActive() const override { return panel_ == UI_Null || panelKinds()[panel_].isMade; }
    void open() override {
        if (const Entrance* entrance = Entrance::find(entrance_)) entrance->press();
    }
    void onCreate() override {
        if (!Entrance::find(entrance_)) fault(object().path() + " enters " + entrance_ + ", which no mode has brought");
        ILayerOutItem::onCreate();
    }

private:
    std::string entrance_;
    UIType panel_ = UI_Null;
};
const Registered<Enters> registered{"Enters"};

}  // namespace

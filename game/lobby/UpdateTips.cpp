#include "engine/device/Browser.h"
#include "game/match/GameLogic.h"

namespace {

/// Says that this version is too old for online matches, and leads to the page with the new one. The panel stays open
/// behind that page.
class UpdateTips final : public Component {
public:
    static auto actions() { return Actions{action("update", &UpdateTips::update)}; }

private:
    void update() { game().part<Browser>().open(GameLogic::shared().UpdateUrl()); }
};
const Registered<UpdateTips> registered{"UpdateTips"};

}  // namespace

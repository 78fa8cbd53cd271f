#include "game/match/Entrance.h"
#include "game/net/NetConfig.h"
#include "game/ui/LeadsTo.h"

namespace {

/// A button that leads into a match against others through the `Entrance` of a mode:
/// `<Enters entrance="BattleRoyale"/>`.
class Enters final : public ILayerOutItem {
public:
    static auto fields() { return Fields{field("entrance", &Enters::entrance_)}; }

    bool IsActive() const override { return NetConfig::shared().hasServer(); }
    void open() override {
        if (const Entrance* entrance = Entrance::find(entrance_)) entrance->press();
    }
    void onCreate() override {
        if (!Entrance::find(entrance_)) fault(object().path() + " enters " + entrance_ + ", which no mode has brought");
        ILayerOutItem::onCreate();
    }

private:
    std::string entrance_;
};
const Registered<Enters> registered{"Enters"};

}  // namespace

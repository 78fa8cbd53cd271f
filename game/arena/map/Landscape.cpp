#include "engine/object/Template.h"
#include "game/arena/AgeManager.h"

/// The country of the arena that was played, behind a panel that fills the screen. Its light shines from behind whoever
/// stands there: `<Landscape light="-356"/>` says how far from the middle that is. `bare="yes"` leaves out what grows
/// there, where something else stands.
class Landscape final : public Component {
public:
    static auto fields() { return Fields{field("light", &Landscape::light_), field("bare", &Landscape::isBare_)}; }

    void onCreate() override {
        constexpr std::array grounds{"prefab/lobby/GroundLow"_template, "prefab/lobby/GroundHigh"_template,
                                     "prefab/lobby/GroundHot"_template, "prefab/lobby/GroundDark"_template};
        const int arena = std::clamp<int>(AgeManager::Instance()->arenaType, eLow, eDark) - eLow;
        const Object* ground = game().part<Templates>().copy(grounds.at(static_cast<std::size_t>(arena)), &object());
        if (!ground) return;
        for (const std::string_view shining : {"place/light", "place/turning"}) {
            Transform& at = ground->at(shining).transform();
            at.setPosition(at.position() + vec3(light_, 0, 0));
        }
        ground->at("place/things").setActive(!isBare_);
    }

private:
    float light_ = 0;
    bool isBare_ = false;
};
static const Registered<Landscape> registered{"Landscape"};

#include "engine/motion/Tween.h"

/// Lays out the lines and knots of a festive decoration, which are children of `objFather`. Kept for others: no
/// template of the game uses it.
class setLineSpace final : public Component {
public:
    static auto fields() { return Fields{field("objFather", &setLineSpace::objFather)}; }

    Ref<Object> objFather;

    void onBegin() override { setSpace(); }
    void setSpace();
    static float setXPositionByOrder(int orderRaw) {
        constexpr float xPosition[]{0, 2.5f, -1.5f, 1, -3, -0.5f, 1.5f, -2};
        return orderRaw >= 0 && orderRaw < 8 ? xPosition[orderRaw] : 0;
    }

private:
    /// Places the children with this name and a number, from 1 to `count`.
    template <class Place>
    void place(std::string_view name, int count, Place at) {
        for (int i = 0; i < count; ++i)
            if (Object* part = objFather->child(std::string(name) + std::to_string(i + 1)))
                part->transform().setPosition(at(i));
    }
};

static const Registered<setLineSpace> registered{"setLineSpace"};

void setLineSpace::setSpace() {
    if (!objFather) return;
    if (objFather->name().starts_with("Line")) {
        place("Knot", 4, [](int i) { return vec3(720 * i, 0, 0); });
    } else if (objFather->name().starts_with("ChineseKnot")) {
        if (MoveTween* fall = objFather->get<MoveTween>()) {
            fall->from = {-375, 775, 0};
            fall->to = {-735, 575, 0};
        }
        place("Line", 28, [](int i) { return vec3(120 * setXPositionByOrder(i % 8), -50 * i, 0); });
    }
}

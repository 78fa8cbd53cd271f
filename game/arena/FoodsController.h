#pragma once
#include "engine/object/Component.h"

/// The kinds of food, by the server's numbers. The tag of a piece tells its kind.
enum class EEatType { none, EXP, HP, EXP2, HP2, SKILL, CHEST };

/// A piece of food on the ground.
class FoodsController : public Component {
public:
    static auto fields() {
        return Fields{field("value", &FoodsController::value), field("picture", &FoodsController::picture_)};
    }

    float value = 1;         ///< the experience or health that it gives offline
    bool isDeadExp = false;  ///< dropped by a dead hero, so it does not grow back
    int id = 0;              ///< the server's id, in online rooms

    EEatType kind() const;
    /// Moves the piece to a new place. If it was eaten, its picture first flies into the eater's mouth, then grows at
    /// the new place.
    void moveTo(vec3 place, Object* eater);
    /// Removes the piece; only its picture still flies into the eater's mouth.
    void vanish(Object& eater);

    void onEnter(Collider& other) override;

private:
    static constexpr float jump_ = 0.12f;  // seconds of the flight into a mouth
    void grow();

    Ref<Object> picture_;
};

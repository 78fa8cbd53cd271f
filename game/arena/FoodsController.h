#pragma once
#include "engine/object/Component.h"

/// The kinds of food. The server knows them by these numbers; the tag of a piece says which it is.
enum class EEatType { none, EXP, HP, EXP2, HP2, SKILL, CHEST };

/// A piece of food on the ground: what it is worth to whoever eats it.
class FoodsController : public Component {
public:
    static auto fields() {
        return Fields{field("value", &FoodsController::value), field("picture", &FoodsController::picture_)};
    }

    float value = 1;         ///< experience or health, at home
    bool isDeadExp = false;  ///< a fallen hero left it: it does not grow again
    int id = 0;              ///< in a room, as the server knows it

    EEatType kind() const;
    /// It lies elsewhere now. Its picture still jumps from where it was into the mouth that ate it, then grows here.
    void moveTo(vec3 place, Object* eater);
    /// It is gone, but for its picture on the way into a mouth.
    void vanish(Object& eater);

    void onEnter(Collider& other) override;

private:
    static constexpr float jump_ = 0.12f;  // seconds into a mouth
    void grow();

    Ref<Object> picture_;
};

#pragma once
#include <vector>

#include "game/arena/FoodsController.h"
#include "game/core/Singleton.h"

/// Owns the food of a match. At home 140 pieces of experience and 30 of health lie on free cells; whatever is eaten
/// grows elsewhere at once, so that there are always as many.
class FoodsManager : public Singleton<FoodsManager> {
public:
    static constexpr float crevice = 0.5f;  ///< no food so close to the edge
    static constexpr float Exp = 1, Hp = 20;
    static constexpr int ExpNumber = 140, HPNumber = 30;

    float bgSize = 0;                    ///< side of the arena
    float randomMin = 0, randomMax = 0;  ///< where food may lie, along each side

    void onStart();
    void initFoods();
    /// Takes all food away.
    void reset();

    Object* createExp(float value, vec3 position, bool isDeadExp);
    Object* createHP(float value, vec3 position);
    /// Lets a piece grow on another cell, because it was eaten or lies in a wall. What a hero left is gone then.
    void removeFood(FoodsController& piece, Object* eater = nullptr);

private:
    Object* create(TemplateName path, const Ref<Object>& parent, float value, vec3 position);
    std::vector<Ref<Object>> pieces_;
};

#pragma once
#include <map>
#include <vector>

#include "engine/object/Signal.h"
#include "game/arena/FoodsController.h"
#include "game/core/Portion.h"
#include "game/core/Singleton.h"
#include "game/net/battle/HerosList.h"

/// Owns the food of a match. At home 140 pieces of experience and 30 of health lie on free cells; whatever is eaten
/// grows elsewhere at once, so that there are always as many. In a room the server lays it out, with boxes and chests.
class FoodsManager : public Singleton<FoodsManager> {
public:
    static constexpr float crevice = 0.5f;  ///< no food so close to the edge
    static constexpr float Exp = 1, Hp = 20;
    static constexpr int ExpNumber = 140, HPNumber = 30;

    float bgSize = 0;                    ///< side of the arena
    float randomMin = 0, randomMax = 0;  ///< where food may lie, along each side

    void onStart();
    vec3 getRandomAI() const;  ///< anywhere in the arena
    void initFoods();
    /// Takes all food away.
    void reset();

    Object* createExp(float value, vec3 position, bool isDeadExp);
    Object* createHP(float value, vec3 position);
    /// A fallen hero leaves that much, in ten pieces that roll away from it.
    void createDeadExp(float allExp, vec3 position);
    /// Lets a piece grow on another cell, because it was eaten or lies in a wall. What a hero left is gone then.
    void removeFood(FoodsController& piece, Object* eater = nullptr);

    // In a room
    /// What lies there now, as a frame of the server says.
    void onUpdateObjs(const std::vector<Obj>& listed);
    /// Where chests stand.
    std::vector<vec3> chests() const;
    /// The own hero has eaten it. The next frames say whether it is gone.
    void takeFood(FoodsController& piece, Object& eater);
    /// Another hero has.
    Signal<FoodsController&, Object&> eaten;

private:
    using Key = std::pair<int, int>;  // a kind, and an id of it
    void createObject(const Obj& listed);
    bool isTaken(const Obj& listed) const;
    static void countDown(const Obj& chest);

    Object* create(TemplateName path, const Ref<Object>& parent, float value, vec3 position);
    std::vector<Ref<Object>> pieces_;
    std::map<Key, Ref<FoodsController>> listed_;
    Portion arrivals_{60};
    struct Taken {
        vec3 place;
        double until;  // frames that do not know it yet
    };
    std::map<Key, Taken> taken_;  // by the own hero
};

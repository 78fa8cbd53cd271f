#pragma once
#include <map>
#include <vector>

#include "engine/object/Signal.h"
#include "game/arena/FoodsController.h"
#include "game/core/Portion.h"
#include "game/core/Singleton.h"
#include "game/net/battle/HerosList.h"

/// Owns the food of a match. Offline, 140 pieces of experience and 30 of health lie on free cells; a piece that is
/// eaten grows back elsewhere at once, so their number stays the same. In online rooms the server places the food,
/// including boxes and chests.
class FoodsManager : public Singleton<FoodsManager> {
public:
    static constexpr float crevice = 0.5f;  ///< minimum distance from the edge
    static constexpr float Exp = 1, Hp = 20;
    static constexpr int ExpNumber = 140, HPNumber = 30;

    float bgSize = 0;                    ///< side length of the arena
    float randomMin = 0, randomMax = 0;  ///< range in which food may lie, along each side

    void onStart();
    void initFoods();
    /// Removes all food.
    void reset();

    Object* createExp(float value, vec3 position, bool isDeadExp);
    Object* createHP(float value, vec3 position);
    /// Moves a piece to another cell because it was eaten or lies inside a wall. Pieces left by a dead hero are removed
    /// instead.
    void removeFood(FoodsController& piece, Object* eater = nullptr);

    // In online rooms
    /// Updates the food from a frame of the server.
    void onUpdateObjs(const std::vector<Obj>& listed);
    /// The positions of the chests.
    std::vector<vec3> chests() const;
    /// The player's hero has eaten a piece. The next frames show whether the server agrees.
    void takeFood(FoodsController& piece, Object& eater);
    /// Raised when another hero has eaten a piece.
    Signal<FoodsController&, Object&> eaten;

    // Kept for others: the game itself calls none of these
    vec3 getRandomAI() const;  ///< a random place in the arena
    /// Creates the experience that a dead hero leaves: ten pieces that roll away from it.
    void createDeadExp(float allExp, vec3 position);

private:
    using Key = std::pair<int, int>;  // kind and id
    void createObject(const Obj& listed);
    bool isTaken(const Obj& listed) const;
    static void countDown(const Obj& chest);

    Object* create(TemplateName path, const Ref<Object>& parent, float value, vec3 position);
    std::vector<Ref<Object>> pieces_;
    std::map<Key, Ref<FoodsController>> listed_;
    Portion arrivals_{60};
    struct Taken {
        vec3 place;
        double until;  // until then, frames may still list it
    };
    std::map<Key, Taken> taken_;  // eaten by the player's hero
};

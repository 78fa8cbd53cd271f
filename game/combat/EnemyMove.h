#pragma once
#include <deque>

#include "game/hero/PlayerEvent.h"
#include "game/net/battle/HerosList.h"

/// Drives the copy of another player's hero, or of a monster that the server moves. Each frame says where it stands and
/// what it does; the copy walks there, faster when it has fallen behind.
class EnemyMove final : public Component {
public:
    /// For a copy that was just made from this frame. An attack in the frame is over, and not shown.
    void init(const SocketHeroData& told);
    void onNetUpdate(const SocketHeroData& told);

    void onCreate() override;
    void onFrame() override;
    void onDisable() override;

private:
    void follow(const SocketHeroData& told);
    void goOn(vec3 place, std::int64_t passed);
    void comeBack();
    void act(const SocketHeroData& told);
    void mindWalls(bool minds);
    bool isStirred() const;
    void walk();
    void aim(float seconds);
    void glide(vec3 seen);

    PlayerEvent* hero_ = nullptr;
    std::int64_t lastSkillTime_ = 0;   // of the last attack
    std::int64_t lastTimestamp_ = -1;  // of the last frame; -1: the next one puts it straight to its place
    vec3 told_{0};                     // its place in that frame
    std::deque<vec3> wayPoints_;
    float speed_ = 0;       // units a second
    double stirredAt_ = 0;  // when it was last told a new place or pushed, in game time
    bool runs_ = false;     // as its player last said
    bool isAdrift_ = false;

    vec3 shift_{0};        // from the hero to the body that one sees
    vec3 glide_{0};        // how the body moves, in units a second
    float glideTime_ = 0;  // seconds left of that
};

#pragma once
#include <deque>

#include "game/hero/PlayerEvent.h"
#include "game/net/battle/HerosList.h"

/// Drives the copy of a hero that another player moves, or of a monster that the server does. Each frame says where it
/// stands: it walks there, faster when it has fallen behind, and does what the frame says.
class EnemyMove final : public Component {
public:
    /// The copy was made from this frame; an attack that it tells is over.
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
    void walk();
    void aim(float seconds);
    void glide(vec3 seen);

    PlayerEvent* hero_ = nullptr;
    std::int64_t lastSkillTime_ = 0;   // of the last attack
    std::int64_t lastTimestamp_ = -1;  // of the last frame; -1: the next one puts it where it belongs
    vec3 told_{0};                     // where that said it was
    std::deque<vec3> wayPoints_;
    float speed_ = 0;      // units a second
    double pushedAt_ = 0;  // in game time
    bool isAdrift_ = false;

    vec3 shift_{0};        // how far beside its place one sees it
    vec3 glide_{0};        // that moves so, in units a second
    float glideTime_ = 0;  // for so long
};

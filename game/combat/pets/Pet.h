#pragma once
#include <optional>

#include "engine/motion/Clips.h"
#include "engine/widget/Sprite.h"
#include "game/core/text/Json.h"
#include "game/data/skills/SkillData.h"
#include "game/hero/PlayerEvent.h"
#include "game/net/battle/HerosList.h"

/// A small companion that fights beside its hero and leaves with it. Each kind of behaviour is a derived class; the
/// looks are in its template in "Baby/": a figure that turns with the pet, and the clips "stand", "run" and "shoot".
///
/// In a room, the pets of the player's hero act here and report to the server; the pets of others only repeat what the
/// server's frames say.
class Pet : public Component {
public:
    static Fields fields() {
        return Fields{child(".", &Pet::clips_), child("figure/lean", &Pet::lean_), child("light", &Pet::light_)};
    }

    /// Joins the hero who has learned that skill, and takes its numbers from the skill's row.
    void setPlayer(PlayerEvent& hero, const SkillData& skill);
    /// The hero attacks.
    void OnShoot() {
        if (!isRemote()) join();
    }

    // In a room
    /// Starts with what a frame lists. An attack in there is over, and not repeated.
    void enter(const Baby& listed);
    /// Moves it to a place. `vx` and `vy` say where it last shot, and it looks there.
    void OnNetMove(const Point& point);
    /// Repeats an attack, once: frames go on telling the last attack until there is another.
    void OnNetShoot(const Atk& attack);
    /// Writes what the server has to know about it.
    void updateJsonData(Json& state) const;

    void onFixedStep() override;
    void onFrame() override;

protected:
    virtual void take(const SkillData& skill) = 0;
    /// One step of a pet that acts by itself.
    virtual void act() = 0;
    /// Attacks together with the hero.
    virtual void join() {}
    /// Shows an attack from a frame. The angle is the one in the message.
    virtual void repeat(float angle) = 0;
    virtual float headingOfWay(vec2 way) const = 0;

    PlayerEvent* hero() const { return hero_.get(); }
    /// Whether it belongs to another player's hero: that device moves it, and the server counts its damage.
    bool isRemote() const { return entityId_ && !hero_->IsSelf(); }
    /// Whether its hero fires without a pause. Then the pet does so too, instead of waiting for each attack.
    bool isAutomatic() const;
    void face(float heading) { transform().setAngles({0, heading, 0}); }
    void setRuns(bool runs) { runs_ = runs; }
    void playAttack() { clips_->play("shoot"_clip); }
    /// Reports an attack, with the angle and the direction for the message.
    void tell(float angle, vec2 way);

private:
    void glide();
    void climb();

    Ref<PlayerEvent> hero_;
    Ref<Clips> clips_;
    Ref<Object> lean_;
    Ref<Sprite> light_;  // on the ground, in the colour of its side
    float turned_ = 1;   // 1: it looks to the left, as its pictures do; -1: to the right
    bool runs_ = false;
    float height_ = 0;  // above the ground

    std::optional<std::int64_t> entityId_;  // its id on the server
    std::optional<vec3> goal_;              // its place in the last frame
    Atk attack_;                            // the last one
    vec2 way_{0};
};

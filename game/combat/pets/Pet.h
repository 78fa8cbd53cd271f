#pragma once
#include <optional>

#include "engine/motion/Clips.h"
#include "engine/widget/Sprite.h"
#include "game/core/text/Json.h"
#include "game/data/skills/SkillData.h"
#include "game/hero/PlayerEvent.h"
#include "game/net/battle/HerosList.h"

/// A small companion that fights beside its hero and goes when that one goes. What it does there is a class of its own;
/// what it looks like, its template in "Baby/": a figure that looks to where the pet does, and the clips "stand", "run"
/// and "shoot".
///
/// In a room a pet of the own hero acts here and tells the server of it; those of the others only do what frames say.
class Pet : public Component {
public:
    static Fields fields() {
        return Fields{child(".", &Pet::clips_), child("figure/lean", &Pet::lean_), child("light", &Pet::light_)};
    }

    /// Joins a hero who has learned that skill, with the numbers of its row.
    void setPlayer(PlayerEvent& hero, const SkillData& skill);
    /// Its hero attacks.
    void OnShoot() {
        if (!isRemote()) join();
    }

    // In a room
    /// It begins as a frame lists it; an attack that this tells is over.
    void enter(const Baby& listed);
    /// It stands there, and looks where it last shot.
    void OnNetMove(const Point& point);
    /// Its last attack. Frames repeat it until there is another.
    void OnNetShoot(const Atk& attack);
    /// What the server has to know of it.
    void updateJsonData(Json& state) const;

    void onFixedStep() override;
    void onFrame() override;

protected:
    virtual void take(const SkillData& skill) = 0;
    /// One step by its own will.
    virtual void act() = 0;
    /// An attack beside its hero's.
    virtual void join() {}
    /// One attack on the word of the server, whose angles these are.
    virtual void repeat(float angle) = 0;
    virtual float headingOfWay(vec2 way) const = 0;

    PlayerEvent* hero() const { return hero_.get(); }
    /// Another device moves it, and its server counts whom it hurts.
    bool isRemote() const { return entityId_ && !hero_->IsSelf(); }
    /// Its hero keeps firing, so the pet does so by itself.
    bool isAutomatic() const;
    void face(float heading) { transform().setAngles({0, heading, 0}); }
    void setRuns(bool runs) { runs_ = runs; }
    void playAttack() { clips_->play("shoot"_clip); }
    /// Lets the room know of an attack, in the server's measure.
    void tell(float angle, vec2 way);

private:
    void glide();

    Ref<PlayerEvent> hero_;
    Ref<Clips> clips_;
    Ref<Object> lean_;
    Ref<Sprite> light_;  // tells whose it is
    float turned_ = 1;   // -1: it looks to the right; pictures look to the left
    bool runs_ = false;

    std::optional<std::int64_t> entityId_;  // as the server knows it
    std::optional<vec3> goal_;              // where that has it
    Atk attack_;                            // the last one
    vec2 way_{0};
};

#pragma once
#include "game/core/Singleton.h"
#include "game/hero/Shot.h"

class BoxCollider;

/// How a shot moves: it flies, swings in a hand or lies in wait. Each way is a small class in `flight/`, which the
/// weapon's row names. It is added to the shot's object as the shot leaves the hand, and also decides what happens at
/// walls and at the end of the range. Damage is up to `Strike`.
class Flight : public Component {
public:
    void onCreate() override;
    void onEnter(Collider& other) override { meet(other); }
    void onStay(Collider& other) override { meet(other); }
    /// The shot has hurt somebody.
    virtual void onHit();

protected:
    Shot& shot() const { return *shot_; }
    float step() const { return shot_->speed * Game::stepTime; }

    /// One step ahead. `onRange` comes a step after the end of its range, so that it still hits whoever stands there.
    void fly();
    /// One step along its path, or back. In the first step it stays where it begins, and hits heroes who stand even
    /// closer.
    void go(bool back = false);
    void goAhead(float way) { transform().move({0, way, 0}); }
    void steer(float way);
    void grow();
    /// Its collider.
    void setBox(vec3 size, vec3 centre);
    vec3 boxSize() const { return boxSize_; }
    /// Makes the collider longer, to the back, by the way of the last step. So even a fast shot skips nobody.
    void reachBack(float way);

    virtual void onWall();
    virtual void onRange();
    /// Whether it circles around its hero.
    bool orbits() const { return bend_ == Trajectory_Around; }
    /// Whether walls throw it back like a ball.
    virtual bool bounces() const { return shot_->reboundCount > 0; }

    // Ways to end
    void stick();
    void fall();
    void vanish() { object().destroy(); }
    void burst();
    /// Leaves an explosion or something else behind, which does a part of its damage.
    Object* leave(TemplateName path, float part = 1);
    /// It stays where it is from now on, and ignores walls.
    void rest();
    void setTouchable(bool touchable);
    void sound(SoundName name) const;

    int age_ = 0;  // in steps; only some ways count them

private:
    enum class Moment { isNew, begins, flies };

    void meet(const Collider& other);
    float end() const { return shot_->range * (shot_->weapon->lands > 0 ? shot_->weapon->lands : 1); }
    bool mindsWalls() const { return !shot_->throughWall && shot_->trajectory != Trajectory_Around; }
    void goUpToWalls(float way);
    void bounceOff(vec3 wall);
    void quiver();
    void beginOrbit();

    Shot* shot_ = nullptr;  // beside it
    BoxCollider* box_ = nullptr;
    vec3 boxSize_{0}, boxCentre_{0};  // without what `reachBack` adds
    Moment moment_ = Moment::isNew;
    ESkillType bend_ = TYPE_END;
    float firstHeading_ = 0;
    int turned_ = 0;
};

/// A value that developers can change while they play.
struct BeamTest : Shared<BeamTest> {
    int TEST_JI_GUANG_QIANG_TIME = 30;  ///< steps that a beam lasts
};

#pragma once
#include "game/core/Singleton.h"
#include "game/hero/Shot.h"

class BoxCollider;

/// One way for a shot to fly, to swing in a hand or to lie in wait; each is a small class in `flight/`, named by the
/// weapon's row. It joins the shot's object when that leaves the hand, and says what walls and the end of the range do
/// to it. Never hurts: `Strike` does.
class Flight : public Component {
public:
    void onCreate() override;
    void onEnter(Collider& other) override { meet(other); }
    void onStay(Collider& other) override { meet(other); }
    /// It hurt somebody.
    virtual void onHit();

protected:
    Shot& shot() const { return *shot_; }
    float step() const { return shot_->speed * Game::stepTime; }

    /// One step of most ways, until it has met whoever stands at the end of its range.
    void fly();
    /// One step along its bends, or back. In its first it stands where it begins, and meets who is nearer than that.
    void go(bool back = false);
    void goAhead(float way) { transform().move({0, way, 0}); }
    void steer(float way);
    void grow();
    /// What it touches people and walls with.
    void setBox(vec3 size, vec3 centre);
    vec3 boxSize() const { return boxSize_; }
    /// The same, and whatever lies so far behind it: so it jumps over nobody, however fast it is.
    void reachBack(float way);

    virtual void onWall();
    virtual void onRange();
    /// Walls send it on another way, as they would a ball.
    virtual bool bounces() const { return shot_->reboundCount > 0; }

    // How it can end
    void stick();
    void fall();
    void vanish() { object().destroy(); }
    void burst();
    /// An explosion, or whatever else it leaves behind, with a part of its hit.
    Object* leave(TemplateName path, float part = 1);
    /// Stays where it is, and no wall matters any more.
    void rest();
    void setTouchable(bool touchable);
    void sound(SoundName name) const;

    int age_ = 0;  // steps of the ways that count them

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
    vec3 boxSize_{0}, boxCentre_{0};  // while it does not reach back
    Moment moment_ = Moment::isNew;
    ESkillType bend_ = TYPE_END;
    float firstHeading_ = 0;
    int turned_ = 0;
};

/// For developers who try things out.
struct BeamTest : Shared<BeamTest> {
    int TEST_JI_GUANG_QIANG_TIME = 30;  ///< steps that a beam lasts
};

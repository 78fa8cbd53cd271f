#pragma once
#include "game/core/Singleton.h"
#include "game/hero/Shot.h"

/// One way for a shot to fly, to swing in a hand or to lie in wait; each is a small class in `flight/`, named by the
/// weapon's row. It joins the shot's object when that leaves the hand, and says what walls and the end of the range do
/// to it. Never hurts: `Strike` does.
class Flight : public Component {
public:
    void onCreate() override;
    void onEnter(Collider& other) override;
    /// It hurt somebody.
    virtual void onHit();

protected:
    Shot& shot() const { return *shot_; }
    float step() const { return shot_->speed * Game::stepTime; }

    /// One step of most ways: ahead, along its bends, and on to the end of the range.
    void fly();
    void goAhead(float way) { transform().move({0, way, 0}); }
    void steer();
    void grow();

    virtual void onWall(Collider& wall);
    virtual void onRange();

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
    void bounce();
    void quiver();
    void beginOrbit();

    Shot* shot_ = nullptr;  // beside it
    ESkillType bend_ = TYPE_END;
    float firstHeading_ = 0;
    int turned_ = 0;
};

/// For developers who try things out.
struct BeamTest : Shared<BeamTest> {
    int TEST_JI_GUANG_QIANG_TIME = 30;  ///< steps that a beam lasts
};

#pragma once
#include "engine/draw/Figure.h"
#include "engine/motion/Clips.h"
#include "engine/space/Body.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"

/// A hero on the meadow: runs, throws arrows, eats gems, is pushed back when hit. Someone else decides where to go and
/// where to aim: the player's thumbs, or a `Stroller`.
class Walker : public Component {
public:
    static auto fields() {
        return Fields{field("speed", &Walker::speed_), field("pause", &Walker::pause_), field("arrow", &Walker::arrow_, Names::asset)};
    }

    /// Runs that way, up to 1 long: x to the right, y up the screen. (0, 0) stands.
    void run(vec2 way) { way_ = way; }
    /// Throws arrows that way from now on; (0, 0) rests.
    void aim(vec2 way);
    void setName(std::string_view name);

    void eat();
    /// An arrow came from there.
    void hit(vec3 flight);

    int gems() const { return gems_; }
    Signal<> ate, wasHit;

    void onCreate() override;
    void onFrame() override;

private:
    void shoot();
    void fall();
    void rise();
    void turnHand();

    float speed_ = 5;     // units a second
    float pause_ = 0.5f;  // seconds between two arrows
    std::string arrow_;

    vec2 way_{0}, aim_{0}, looks_{1, 0};
    vec3 push_{0};  // what is left of a hit, units a second
    double ready_ = 0;
    int gems_ = 0, health_ = 5;

    Ref<Body> body_;
    Ref<Clips> clips_;
    Ref<Figure> figure_;
    Ref<Object> hand_, aimLine_;
    Ref<Sprite> bar_;
    Ref<Label> label_;
};

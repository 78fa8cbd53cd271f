#pragma once
#include "engine/object/Signal.h"
#include "game/hero/PlayerEvent.h"

class Figure;
class Particles;

/// The places on a hero's body where others put things. The template of each body names them.
class BodyController final : public Component {
public:
    static auto fields() {
        return Fields{field("HeadMask", &BodyController::HeadMask), field("HandMask", &BodyController::HandMask),
                      field("EffectMask", &BodyController::EffectMask), field("TrailMask", &BodyController::TrailMask)};
    }

    Ref<Object> HeadMask;
    Ref<Object> HandMask;    ///< for weapons
    Ref<Object> EffectMask;  ///< for effects
    Ref<Object> TrailMask;   ///< shown while it hops over a wall
};

/// A hero's body: its skin's model "pp", with places for what it holds and wears, its size, and whether one sees it. It
/// only shows what the other components do.
class Look : public Component {
public:
    /// The places that every body has.
    Object& hand() const { return *places_->HandMask; }
    Object& effects() const { return *places_->EffectMask; }
    Object& body() const { return *body_; }  ///< "pp", turned to where it aims

    /// The size that its level gives, without the factors of skills.
    float playerCurrentScale() const { return scale_; }
    void setPlayerScale(float scale);
    /// Makes it that much larger than other heroes of its level.
    void setBodySize(float size);
    /// Puts an effect on the body.
    Object* wear(TemplateName path);

    /// Shows or hides it, with everything that would give it away. A hidden hero goes on acting.
    void SetBodyVisible(bool visible);
    bool isVisible() const { return isVisible_; }
    /// Fades it out or in, with its name and all that it wears, for a hero that hides.
    void tweenAlpha(bool isshow);
    /// Lets it light up, because it was hit. False if it has just done so: more than three flashes a second can harm
    /// people with photosensitive epilepsy.
    bool flash();
    /// Lifts the body that high above its shadow.
    void lift(float height);
    void showTrail(bool shown);
    /// Shows the body that far beside the hero's place. So a hero that the server moves in jumps seems to glide.
    void shift(vec3 way);
    /// Turns the body so that it will fall along a heading.
    void fallTowards(float heading);

    Signal<float> resized;  ///< with the new scale, including the factors of skills

    /// Gives it the body of its skin, or that of a monster.
    void dress(TemplateName monster);
    void onBegin() override;
    void onFrame() override;

private:
    void turn(float towards);
    void stirDust(bool runs);
    void lookAtTarget();

    Ref<Object> body_, lean_;
    Ref<BodyController> places_;
    Ref<Figure> figure_;
    Ref<Particles> dust_;  // behind its feet
    double flashedAt_ = -1;
    float scale_ = 1, bodySize_ = 1;
    float turned_ = -1;  // -1: it looks to the left, as its pictures do; 1: to the right
    float leaned_ = 0;   // degrees that it leans into its run
    double aimsUntil_ = 0;
    bool isVisible_ = true;
};

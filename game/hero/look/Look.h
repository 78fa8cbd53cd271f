#pragma once
#include "engine/object/Signal.h"
#include "game/hero/PlayerEvent.h"

class Figure;
class Particles;

/// The places of a hero's body where others put things. Every body names them in its template.
class BodyController final : public Component {
public:
    static auto fields() {
        return Fields{field("HeadMask", &BodyController::HeadMask), field("HandMask", &BodyController::HandMask),
                      field("EffectMask", &BodyController::EffectMask), field("TrailMask", &BodyController::TrailMask)};
    }

    Ref<Object> HeadMask;
    Ref<Object> HandMask;    ///< what it holds
    Ref<Object> EffectMask;  ///< what shines around it
    Ref<Object> TrailMask;   ///< shown while it hops over a wall
};

/// A hero's body: its skin's model "pp" with the places for what it holds and wears, its size, and whether it is seen.
/// Hears all the others, never decides.
class Look : public Component {
public:
    /// The places that every body has.
    Object& hand() const { return *places_->HandMask; }
    Object& effects() const { return *places_->EffectMask; }
    Object& body() const { return *body_; }  ///< "pp", turned to where it aims

    /// Before the mushrooms that it has eaten.
    float playerCurrentScale() const { return scale_; }
    void setPlayerScale(float scale);
    /// So much larger than a hero of its level.
    void setBodySize(float size);
    /// Puts an effect on the body, which goes with it.
    Object* wear(TemplateName path);

    /// Whether one sees it at all, and whatever would betray it. Whoever is unseen goes on acting.
    void SetBodyVisible(bool visible);
    bool isVisible() const { return isVisible_; }
    Signal<> hid;  ///< or is seen again
    /// Fades it, with all that it wears and its name, as one who hides does.
    void tweenAlpha(bool isshow);
    /// It lights up, since it was hit.
    void flash();
    /// So high above its shadow.
    void lift(float height);
    void showTrail(bool shown);
    /// So far beside its place on the ground: who is moved by jumps is seen to glide.
    void shift(vec3 way);
    /// Turns so that it topples along a heading.
    void fallTowards(float heading);

    Signal<float> resized;  ///< to that scale, its skills' factors included

    /// Puts on the body of its skin, or a monster's.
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
    float scale_ = 1, bodySize_ = 1;
    float turned_ = -1;  // 1: it looks to the right; pictures look to the left
    float leaned_ = 0;   // degrees into the way that it runs
    double aimsUntil_ = 0;
    bool isVisible_ = true;
};

#pragma once
#include "engine/base/Curve.h"
#include "engine/motion/Ease.h"
#include "engine/object/Component.h"
#include "engine/object/Signal.h"

/// Moves one property of its object from one value to another over time. Templates can contain tweens with all their
/// timing, for code to play; code begins fresh ones with the functions below. An object has at most one tween of each
/// kind: a new one replaces the old.
class Tween : public Component {
public:
    static constexpr int order = 100;  // after the game's own frame hooks, so that a tween begun now moves now
    static auto fields() {
        return Fields{field("delay", &Tween::delay), field("duration", &Tween::duration),
                      field("ease", &Tween::ease),   field("curve", &Tween::curve),
                      field("loops", &Tween::loops), field("swings", &Tween::swings),
                      field("plays", &Tween::plays_)};
    }

    float delay = 0;
    float duration = 0.3f;
    Ease ease = Ease::inOut;
    Curve curve;          ///< replaces `ease`: the share of the way over the share of the time
    bool loops = false;   ///< begins again at its end
    bool swings = false;  ///< goes back and forth

    /// Plays from the current state towards the end, or back towards the beginning.
    void playForward() { play(1); }
    void playBack() { play(-1); }
    /// From the beginning, after the delay.
    void restart();
    /// Stays where it is.
    void stop() { plays_ = false; }
    /// Shows the beginning or the end at once, and stops.
    void jumpTo(float part);
    /// Jumps to the end that it is playing towards.
    void complete() { jumpTo(direction_ > 0 ? 1.0f : 0.0f); }
    bool isPlaying() const { return plays_; }

    /// Called whenever it reaches its end, or its beginning when it plays back. `set` replaces all listeners, `add`
    /// adds one.
    Signal<> finished;

    void onEnable() override;
    void onFrame() override;

protected:
    virtual void show(float part) = 0;  // 0: the beginning, 1: the end; more or less while overshooting

private:
    template <class T>
    friend T& beginTween(Object& object, float seconds);
    void play(int direction);
    void showAfter(float time);  // from 0 to 1
    void finish();

    float waited_ = 0;
    float part_ = 0;
    int direction_ = 1;
    bool plays_ = false;
};

/// A tween between two values of a property, which is read and written by `Kind`.
template <class Kind>
class PropertyTween final : public Tween {
public:
    using Value = typename Kind::Value;
    static auto fields() {
        return Fields{Tween::fields(), field("from", &PropertyTween::from), field("to", &PropertyTween::to)};
    }
    Value from{}, to{};

protected:
    void show(float part) override { Kind::set(object(), mix(from, to, part)); }

private:
    static Value mix(const Value& a, const Value& b, float part) {
        if constexpr (std::same_as<Value, Colour>)
            return ::mix(a, b, part);
        else
            return a + (b - a) * part;
    }
};

namespace tweened {
struct Position {  // local
    using Value = vec3;
    static Value get(const Object& object) { return object.transform().position(); }
    static void set(Object& object, Value value) { object.transform().setPosition(value); }
};
struct Angles {  // degrees as plain numbers: 0 to 1800 turns five times
    using Value = vec3;
    static Value get(const Object& object) { return object.transform().angles(); }
    static void set(Object& object, Value value) { object.transform().setAngles(value); }
};
struct Alpha {
    using Value = float;
    static Value get(const Object& object) { return object.transform().alpha(); }
    static void set(Object& object, Value value) { object.transform().setAlpha(value); }
};
struct Scale {
    using Value = vec3;
    static Value get(const Object& object) { return object.transform().scale(); }
    static void set(Object& object, Value value) { object.transform().setScale(value); }
};
}  // namespace tweened

using MoveTween = PropertyTween<tweened::Position>;  ///< `<moveTween from="0 0 0" to="0 90 0" duration="0.2"/>`
using TurnTween = PropertyTween<tweened::Angles>;    ///< `<turnTween …/>`
using AlphaTween = PropertyTween<tweened::Alpha>;    ///< `<alphaTween from="1" to="0"/>`
using ScaleTween = PropertyTween<tweened::Scale>;    ///< `<scaleTween …/>`

/// Moves its object to wherever another one is, along a soft arc: coins that fly into the purse.
class FlyTween final : public Tween {
public:
    static auto fields() {
        return Fields{Tween::fields(), field("target", &FlyTween::target), field("arc", &FlyTween::arc)};
    }
    Ref<Object> target;
    float arc = 0;  ///< how far the path bends aside, as a part of its length

protected:
    void show(float part) override;

private:
    vec3 start_{0};
};

/// Each begins a tween on an object from its current state. The returned tween can still be adjusted:
/// `moveTo(coin, goal, 0.4f).ease = Ease::back`. `turnTo` takes the shorter way round, plus a whole turn for every 360
/// degrees.
MoveTween& moveTo(Object& object, vec3 position, float seconds);
TurnTween& turnTo(Object& object, vec3 degrees, float seconds);
ScaleTween& scaleTo(Object& object, vec3 scale, float seconds);
AlphaTween& fadeTo(Object& object, float alpha, float seconds);
FlyTween& flyTo(Object& object, Object& target, float seconds);

/// The object's tween of that kind, reset and playing forward. It is added if there is none.
template <class T>
T& beginTween(Object& object, float seconds) {
    T* tween = object.get<T>();
    if (!tween) tween = &object.add<T>();
    tween->finished.clear();
    tween->delay = 0;
    tween->duration = seconds;
    tween->ease = Ease::inOut;
    tween->curve = {};
    tween->loops = tween->swings = false;
    tween->waited_ = tween->part_ = 0;
    tween->direction_ = 1;
    tween->plays_ = true;
    return *tween;
}

/// Begins a tween of any kind from the current value: `tweenTo<Loudness>(radio, 0, 2)`. A kind of your own is a struct
/// with a `Value`, and with `get` and `set` for an object, like those above.
template <class Kind>
PropertyTween<Kind>& tweenTo(Object& object, typename Kind::Value to, float seconds) {
    auto& tween = beginTween<PropertyTween<Kind>>(object, seconds);
    tween.from = Kind::get(object);
    tween.to = to;
    return tween;
}

/// `co_await tweenEnd(moveTo(coin, goal, 0.4f))` waits until a tween is over or gone. If its object is hidden
/// meanwhile, the tween jumps to its end, so that nothing waits for a movement that nobody sees.
class TweenEnd final : public Wait {
public:
    explicit TweenEnd(Tween& tween) : tween_(tween) {}
    bool isOver() override {
        if (tween_ && !tween_->isRunning()) tween_->complete();
        return !tween_ || !tween_->isPlaying();
    }

private:
    Ref<Tween> tween_;
};
inline TweenEnd tweenEnd(Tween& tween) { return TweenEnd(tween); }

/// `co_await fadeOut(bubble, 0.3f)`. The object is invisible afterwards, but neither hidden nor destroyed.
inline TweenEnd fadeOut(Ref<Object> object, float seconds) { return tweenEnd(fadeTo(*object, 0, seconds)); }

#include <algorithm>

#include "game/combat/Flight.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/Attack.h"
#include "game/hero/look/Look.h"

namespace {

/// A weapon that stays in the hand and hurts by touch. The longer the range, the longer the blade.
class Blade : public Flight {
public:
    void onCreate() override {
        constexpr float usualRange = 6, aroundPart = 0.5f;
        Flight::onCreate();
        const float part = shot().trajectory == Trajectory_Around ? aroundPart : 1;
        whole_ = transform().scale() * vec3(1, shot().range * part / usualRange, 1);
        transform().setScale(whole_);
    }

protected:
    void onWall() override {}
    vec3 whole_{1};  // its size at rest
};

/// Never stops burning, so it hurts all the time.
class FireBlade final : public Blade {};

/// Swings in its hero's attacks. In between it still hurts whoever touches it.
class Swinging : public Blade {
public:
    void onCreate() override {
        Blade::onCreate();
        if (shot().owner) shot().owner->arrows().fired.add(*this, &Swinging::begin);
        setEnabled(false);  // until the first attack
    }
    void onFixedStep() override {
        if (++age_ <= steps()) return show();
        age_ = 0;
        shot().owner->arrows().isSwinging = false;
        shot().owner->attack().face();
        setEnabled(false);
    }

protected:
    virtual int steps() const = 0;
    virtual void show() = 0;  // places it as it is after `age_` steps

private:
    void begin() {
        age_ = 0;
        shot().owner->arrows().isSwinging = true;
        shot().renew();
        setEnabled(true);
    }
};

/// Darts ahead and back.
class LightBlade final : public Swinging {
    int reach() const { return shot().owner->arrows().m_nLightSaberDistance; }
    int steps() const override { return 2 * reach(); }
    void show() override {
        constexpr float speed = 15;
        goAhead(age_ <= reach() ? speed * Game::stepTime : -speed * Game::stepTime);
    }
};

/// Grows and shrinks; some paths of shots make its hero sweep with it.
class GoldenStaff final : public Swinging {
    static constexpr int growing = 10;
    int steps() const override { return 2 * growing + 1; }
    void show() override {
        const float most = shot().trajectory == Trajectory_Around ? 0.9f : 1.5f;
        const int part = age_ <= growing ? age_ : 2 * growing + 1 - age_;
        const float grown = 1 + most * static_cast<float>(part) / growing;
        transform().setScale(whole_ * vec3(1, grown, 1));
        hold(grown);
        if (isFirst() && !shot().owner->getIsDead()) turnHero();
    }
    /// Its near end stays in the hand, whatever its length.
    void hold(float grown) {
        constexpr float hand = 0.42f, length = 1.6f;  // as in its template
        Transform& picture = object().at("arrow").transform();
        picture.setPosition({0, hand / grown, 0});
        picture.setScale({(hand + length - hand / grown) / length, 1, 1});
    }
    /// The first of several staffs turns the hero for all of them.
    bool isFirst() const {
        const auto& held = object().parent()->children();
        return &object() == *std::ranges::find_if(held, [](const Object* one) { return one->get<Shot>() != nullptr; });
    }
    void turnHero() {
        constexpr float whirl = 540, sway = 6;
        Transform& body = shot().owner->look().body().transform();
        if (shot().trajectory == Trajectory_Around) body.turn({0, whirl * Game::stepTime, 0});
        if (shot().trajectory == Trajectory_CurveSmall && age_ < 2 * growing)
            body.turn({0, age_ < growing / 2 || age_ >= growing * 3 / 2 ? -sway : sway, 0});
    }
};

/// Is swung around its hero in a moment.
class Scythe final : public Flight {
public:
    void onFixedStep() override {
        constexpr int steps = 10;
        constexpr float turn = 18;
        if (++age_ >= steps || !shot().owner) return vanish();
        transform().turnAbout(shot().owner->transform().worldPosition(), {0, 1, 0}, turn);
    }

private:
    void onWall() override {}
};

const Registered<FireBlade> fire{"FireBlade"};
const Registered<LightBlade> light{"LightBlade"};
const Registered<GoldenStaff> staff{"GoldenStaff"};
const Registered<Scythe> scythe{"Scythe"};

}  // namespace

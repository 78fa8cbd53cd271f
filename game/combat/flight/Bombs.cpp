#include "game/combat/Flight.h"
#include "game/data/skills/SkillTables.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/Attack.h"

namespace {

/// Something that is thrown in an arc over walls and heroes. Its child "ground", with the shadow, stays on the floor.
class Thrown : public Flight {
public:
    void onCreate() override {
        Flight::onCreate();
        ground_ = object().child("ground");
        if (ground_) low_ = ground_->transform().position().z;
    }

protected:
    /// It lands right there.
    void onWall() override { shot().flown = shot().range; }
    bool bounces() const override { return false; }

    bool isInTheAir() const { return shot().flown < shot().range; }
    /// One step of an arc over the whole range.
    void arc(float way) {
        way = std::min(way, shot().range - shot().flown);
        goAhead(way);
        shot().flown += way;
        const float above = shot().weapon->heightAt(shot().flown / shot().range);
        vec3 place = transform().position();
        place.y = PlayerEvent::playerY + above;
        transform().setPosition(place);
        if (ground_) ground_->transform().setPosition({0, 0, low_ + above});
    }

private:
    Ref<Object> ground_;
    float low_ = 0;
};

/// Flies in a high arc over whoever is in between, and explodes where it lands.
class Lobbed final : public Thrown {
public:
    void onFixedStep() override {
        if (isInTheAir()) return arc(step());
        leave(shot().weapon->leaves);
        vanish();
    }
};

/// Rolls to the end of its range, waits, and explodes in four directions.
class TimeBomb final : public Thrown {
public:
    void onFixedStep() override {
        steer(step());
        grow();
        if (isInTheAir()) return arc(step());
        rest();
        const SkillData* skill = SkillTables::shared().find(Change_BombCircle);
        after(skill ? skill->value1 : 0, [this] {
            leave(shot().weapon->leaves);
            vanish();
        });
    }
};

/// Hops a short way, waits, and bursts into shots of the weapon that its hero had before.
class GiftBox final : public Thrown {
public:
    void onFixedStep() override {
        constexpr float speed = 8, waiting = 1;
        if (isInTheAir()) return arc(speed * Game::stepTime);
        rest();
        after(waiting, &GiftBox::open);
    }

private:
    void open() {
        constexpr int shots = 4;
        if (PlayerEvent* hero = shot().owner.get()) {
            const ArrowEvent& arrows = hero->arrows();
            const ESkillType held = arrows.arrowType == ChangeTop_gift ? arrows.lastArrowType : arrows.arrowType;
            const Weapon& weapon = Weapon::of(held, hero->skinId);
            for (int i = 0; i < shots; ++i) {
                Shot* one = Shot::make(*hero, weapon);
                if (!one) break;
                one->hit = shot().hit;
                one->range = shot().range / shot().weapon->range;
                one->speed = shot().speed;
                one->leave(transform().worldPosition(),
                           hero->attack().heading() + 360.0f / shots * static_cast<float>(i));
            }
        }
        leave(shot().weapon->burst);
        vanish();
    }
};

const Registered<Lobbed> lobbed{"Lobbed"};
const Registered<TimeBomb> timeBomb{"TimeBomb"};
const Registered<GiftBox> giftBox{"GiftBox"};

}  // namespace

#include <algorithm>

#include "engine/motion/Clips.h"
#include "game/combat/Flight.h"
#include "game/hero/look/Look.h"

namespace {

/// Appears at once in the whole length of its range, and fades. Nothing stops it.
class Beam final : public Flight {
public:
    void onCreate() override;
    void onFixedStep() override;

private:
    void onWall() override {}
    void lengthen();
    void shorten();
    void leaveGun();

    static constexpr float usualLength = 6;  // of its picture and its box

    /// How a skill of its hero bends it.
    struct Look {
        ESkillType bend;
        ClipName clip;
        float width;  // of the box
        int growth;   // steps until the box is as long as the beam
    };
    static constexpr Look looks[]{{TYPE_END, "jiguang_putong"_clip, 0, 0},
                                  {Trajectory_CurveSmall, "jiguang_curvesmall"_clip, 0.7f, 19},
                                  {Trajectory_Fold, "jiguang_fold"_clip, 0.6f, 16}};
    const Look* look_ = nullptr;
    float length_ = 0;
};

const Registered<Beam> registered{"Beam"};

void Beam::onCreate() {
    Flight::onCreate();
    const float length = Shot::beamLength(shot().owner.get(), shot().range);
    transform().setScale(transform().scale() * vec3(1, length / usualLength, 1));
    length_ = boxSize().y;
    const auto look = std::ranges::find(looks, shot().trajectory, &Look::bend);
    look_ = look == std::end(looks) ? looks : look;  // the other paths leave it straight
    if (Clips* clips = object().getInChildren<Clips>()) clips->play(look_->clip);
    if (shot().trajectory == Trajectory_Around) return shorten();
    grow();
    if (shot().lead > 0) leaveGun();
    if (look_->growth > 0) lengthen();
    reachBack(shot().lead);
}

/// The gun of a grown hero is longer, so one sees less of the beam. It hurts from the same place on.
void Beam::leaveGun() {
    const PlayerEvent* hero = shot().owner.get();
    const float longer = hero ? hero->look().body().transform().scale().x - 1 : 0;
    const vec3 hidden{0, longer / transform().scale().y, 0};
    for (const char* part : {"arrow", "flash"})
        if (Object* seen = object().child(part)) seen->transform().move(hidden);
    if (Object* look = object().child("arrow")) look->transform().setScale({1, 1 - hidden.y / usualLength, 1});
}

/// A bent beam grows out of the hand.
void Beam::lengthen() {
    const float length = length_ * static_cast<float>(age_) / static_cast<float>(look_->growth);
    setBox({look_->width, length, boxSize().z}, {0, length / 2, 0});
}

/// A beam that circles around its hero is a short bar, with its place in the middle.
void Beam::shorten() {
    constexpr float part = 0.4f, usual = 1.5f, ofSunbeam = 3;
    const float length = shot().weapon->type == Change_BigLascon ? ofSunbeam : usual;
    transform().setScale(transform().scale() * vec3(1, part, 1));
    if (Object* flash = object().child("flash")) flash->hide();  // it does not come out of a gun
    if (Object* look = object().child("arrow")) {
        look->transform().setScale({1, length / length_, 1});
        look->transform().setPosition({0, -length / 2, 0});
    }
    setBox({boxSize().x, length, boxSize().z}, vec3(0));
}

void Beam::onFixedStep() {
    if (shot().trajectory == Trajectory_Around) return fly();
    ++age_;
    int last = BeamTest::shared().TEST_JI_GUANG_QIANG_TIME;
    if (look_->growth > 0) {
        last = 22;
        ++age_;
        lengthen();
        reachBack(shot().lead);
    }
    if (age_ >= last) onRange();
}

}  // namespace

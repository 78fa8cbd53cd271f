/*
 * Turns the run and aim directions set from outside into velocity, clips, hand pose and arrows,
 * once a frame. A hit takes one health and adds a push that fades over the following frames. At
 * zero health the hero falls and stands still until rise restores it.
 */
#include "game/meadow/Walker.h"

#include "engine/device/AudioSource.h"
#include "engine/motion/Tween.h"
#include "engine/object/Template.h"
#include "engine/widget/Tweens.h"
#include "game/meadow/Arrow.h"

static const Registered<Walker> registered{"Walker"};

static constexpr int wholeHealth = 5;

void Walker::onCreate() {
    body_ = object().get<Body>();
    clips_ = object().get<Clips>();
    figure_ = object().getInChildren<Figure>();
    hand_ = object().child("figure/rig/hand");
    aimLine_ = object().child("aim");
    bar_ = object().at<Sprite>("sign/health");
    label_ = object().at<Label>("sign/name");
}

void Walker::setName(std::string_view name) {
    object().setName(name);
    label_->setText(name);
}

void Walker::aim(vec2 way) {
    aim_ = way;
    if (aimLine_) aimLine_->setActive(way != vec2(0));
}

void Walker::onFrame() {
    if (health_ == 0) return body_->setVelocity(vec3(0));
    constexpr float calming = 0.8f;  // how much of a push is left after a step
    // The push shrinks before it is used, so a hit of 9 moves the hero at 7.2 on the first call,
    // then at 5.76.
    push_ *= calming;
    body_->setVelocity(vec3(way_.x, 0, way_.y) * speed_ + push_);
    if (!clips_->isPlaying("shoot") && !clips_->isPlaying("hit")) clips_->crossFade(way_ == vec2(0) ? "stand" : "run", 0.12f);
    if (way_ != vec2(0)) looks_ = way_;
    // Aim wins over running, so the hero can run one way and face another. With both at zero the
    // last direction stays, which keeps turnHand from normalizing a zero vector.
    if (aim_ != vec2(0)) looks_ = aim_;
    turnHand();
    if (aim_ != vec2(0) && game().time() >= ready_) shoot();
}

/// The hand goes around the body, nearer to the eye when it points down the screen.
void Walker::turnHand() {
    const vec2 way = glm::normalize(looks_);
    const float degrees = glm::degrees(std::atan2(way.y, way.x));
    hand_->transform().setPosition({way.x * 0.52f, 0.38f + way.y * 0.2f, 0});
    hand_->transform().setAngles({0, 0, degrees});
    hand_->setSiblingIndex(way.y > 0.3f ? 0 : 1);
    if (aimLine_) aimLine_->transform().setAngles({90, headingOf({way.x, 0, way.y}), 0});
}

void Walker::shoot() {
    // The pause starts even if no arrow can be made, so a failed copy is tried again once per
    // pause, not every frame.
    ready_ = game().time() + pause_;
    Object* arrow = game().part<Templates>().copy(arrow_);
    if (!arrow) return;
    arrow->get<Arrow>()->fly(*this, glm::normalize(vec3(aim_.x, 0, aim_.y)));
    clips_->play("shoot");
    playAt("Sound/arrow_fly1", transform().worldPosition(), 0.6f);
}

void Walker::eat() {
    ++gems_;
    clips_->play("eat");
    game().part<Templates>().copy("prefab/meadow/Pop", &object());
    playAt("Sound/exp", transform().worldPosition(), 0.5f);
    ate();
}

void Walker::hit(vec3 flight) {
    // Otherwise a hit on a fallen hero would take health to -1, and onFrame, which stops only at
    // 0, would move it again.
    if (health_ == 0) return;
    constexpr float force = 9;
    push_ = glm::normalize(flight) * force;
    clips_->play("hit");
    figure_->flash();
    playAt("Sound/hitother1", transform().worldPosition(), 0.6f);
    // Health drops here, before the check below: the first hit slides the bar to 4 / 5 = 0.8.
    slideTo(*bar_, static_cast<float>(--health_) / wholeHealth, 0.25f);
    wasHit();
    if (health_ == 0) fall();
}

void Walker::fall() {
    game().part<Templates>().copy("prefab/meadow/Puff")->transform().setPosition(transform().worldPosition());
    clips_->play("fall");
    after(1, [this] { object().hide(); });
    after(4, &Walker::rise);
}

void Walker::rise() {
    health_ = wholeHealth;
    bar_->setAmount(1);
    object().show();
    clips_->play("rise");
}

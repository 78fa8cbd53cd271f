/*
 * Builds a hero's visible body and keeps its size, side, lean and visibility in step with what the
 * hero does. dress() has to come first, since it fills the references to the body that nearly
 * everything else here uses. Signals from legs and arrows then start the dust and the aiming time,
 * while onFrame eases side and lean towards their goals and hands them to turn(), which writes
 * them to the transform. Size, alpha and position are set apart from that, on the body and on some
 * other children of the hero.
 */
#include "game/hero/look/Look.h"

#include "engine/base/Assets.h"
#include "engine/draw/world/Figure.h"
#include "engine/draw/world/Particles.h"
#include "engine/motion/Tween.h"
#include "engine/space/Collider.h"
#include "engine/widget/Sprite.h"
#include "game/arena/ObjectPool.h"
#include "game/data/skills/LoadSkill.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/Attack.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/look/HpSlider.h"
#include "game/hero/skills/SkillController.h"

static const Registered<Look> registered{"Look"};
static const Registered<BodyController> registeredBody{"BodyController"};

static constexpr float feet = -0.49f;  // below the root

/// Some heroes have a template of their own. All others are the common body with their own picture.
void Look::dress(TemplateName monster) {
    const PlayerEvent& hero = *object().get<PlayerEvent>();
    const std::string own = monster.empty() ? LoadSkill::getSkinPath(hero.skinId) : std::string(monster);
    // Without an .xml of its own the skin gets the common template, and only then is the body
    // picture replaced below.
    const bool isCommon = !game().part<Assets>().find(own, ".xml");
    Object& body = *ObjectPool::Instance()->GetObjectByName(
        isCommon ? "player/skin/pp"_template : TemplateName::fromOutside(own), &object());
    body.setName("pp");
    body.transform().setPosition({0, feet, 0});
    body_ = body;
    places_ = body.get<BodyController>();
    figure_ = body.at<Figure>("figure");
    lean_ = body.at("figure/lean");
    const SkinItemConfig* skin = hero.getCurSkinItemConfig();
    // A skin id without a row keeps the template's own picture and hand colours.
    if (!skin) return;
    if (isCommon) body.at<Sprite>("figure/lean/rig/body").setPicture("char_{skin.skinId}"_pictures(skin->skinId));
    for (const char* hand : {"HandMask/grip/left", "HandMask/grip/right"})
        if (const Object* found = body.child(hand)) found->get<Sprite>()->setTint(skin->colour);
}

void Look::onBegin() {
    const PlayerEvent& hero = *object().get<PlayerEvent>();
    constexpr int floating = 201;  // a ghost stirs up no dust
    // wear() hangs the smoke on the body's effect place, so the body must be dressed before this
    // runs. Without smoke dust_ stays null, which stirDust allows for.
    const Object* smoke = hero.skinId == floating ? nullptr : wear("Effect/smoke"_template);
    dust_ = smoke ? smoke->getInChildren<Particles>() : nullptr;
    hero.legs().changed.add(*this, &Look::stirDust);
    hero.arrows().fired.add(*this, &Look::lookAtTarget);
    turn(body_->transform().right().x < 0 ? -1.0f : 1.0f);  // it begins with its weapon before it, not at its tail
}

void Look::stirDust(bool runs) {
    if (dust_) runs ? dust_->play() : dust_->stop();
}

// Keeps two sizes apart: scale_ is the level's size alone, seen has the mushrooms in it. With a
// scale of 1.2 and a mushroom value of 1.25, seen is 1.5 if the limit allows it, while
// playerCurrentScale() still gives 1.2. bodySize_ is multiplied in after the limit, so a body can
// be larger than largestScale.
void Look::setPlayerScale(float scale) {
    const PlayerEvent& hero = *object().get<PlayerEvent>();
    scale_ = std::min(scale, PlayerEvent::largestScale);
    float seen = scale_;
    for (const int mushroom : {ArenaHeigh_MagicMushroom, ArenaHeigh_SmallMushroom})
        if (const SkillData* eaten = hero.skills().learned(mushroom)) seen *= eaten->value1;
    seen = std::min(seen, PlayerEvent::largestScale);

    constexpr float growing = 0.35f;  // seconds
    // Before the hero has begun the size is set at once; later it grows over 0.35 seconds. The
    // colliders below take their final size immediately in both cases.
    for (Object* one : {body_.get(), object().child("yinying")})
        if (hasBegun())
            scaleTo(*one, vec3(seen * bodySize_), growing).ease = Ease::back;
        else
            one->transform().setScale(seen * bodySize_);
    constexpr vec3 size{0.8f, 1, 0.8f};
    object().get<BoxCollider>()->setSize(size * seen * bodySize_);
    for (const char* foot : Legs::feet) object().at<BoxCollider>(foot).setSize(size * seen);
    resized(seen);
}

void Look::setBodySize(float size) {
    bodySize_ = size;
    // Passes the level's size, not the seen one, or the mushrooms would be multiplied in a second
    // time.
    setPlayerScale(scale_);
}

Object* Look::wear(TemplateName path) { return ObjectPool::Instance()->GetObjectByName(path, &effects()); }

void Look::SetBodyVisible(bool visible) {
    // A call that changes nothing ends here, so it does not overwrite an alpha that tweenAlpha has
    // set meanwhile.
    if (std::exchange(isVisible_, visible) == visible) return;
    for (Object* part : {body_.get(), object().child("yinying"), object().child("rotateDun"),
                         object().child("rotateSh"), object().child("baby")})
        if (part) part->transform().setAlpha(visible ? 1 : 0);
    HpSliderManager::shared().setShown(object(), visible);
}

// Does not touch isVisible_: a hero that has faded out this way still counts as visible for
// isVisible().
void Look::tweenAlpha(bool isshow) {
    constexpr float seconds = 0.5f, toItself = 0.35f;  // its own player still has to see it
    const float hidden = object().get<PlayerEvent>()->IsSelf() ? toItself : 0;
    fadeTo(object(), isshow ? 1 : hidden, seconds);
    HpSliderManager::shared().fade(object(), isshow ? 1 : hidden, seconds);
}

bool Look::flash() {
    constexpr double pause = 0.34;
    if (game().time() < flashedAt_ + pause) return false;
    // Only an accepted flash moves the time. After one at 10.0 a hit at 10.2 is refused, but does
    // not delay the next, which is possible from 10.34.
    flashedAt_ = game().time();
    figure_->flash();
    return true;
}

// Measures from the feet, not from the present height, so repeated calls do not add up. It changes
// only y and shift() only x and z, so that a hop and a glide can overlap.
void Look::lift(float height) {
    const vec3 place = body_->transform().position();
    body_->transform().setPosition({place.x, feet + height, place.z});
}
void Look::shift(vec3 way) {
    for (Object* one : {body_.get(), object().child("yinying")})
        one->transform().setPosition({way.x, one->transform().position().y, way.z});
}

void Look::showTrail(bool shown) { places_->TrailMask->setActive(shown); }
// The sine gives the side: a heading of 90 turns it to the right, 270 to the left.
void Look::fallTowards(float heading) { turn(std::sin(glm::radians(heading)) < 0 ? -1.0f : 1.0f); }

// Called each frame while the attack is held and once for a shot, so the body goes on looking that
// way for 0.4 seconds after the last of them.
void Look::lookAtTarget() {
    constexpr double seconds = 0.4;
    aimsUntil_ = game().time() + seconds;
}

/// Leans into its run, and looks where it aims or has just shot; otherwise where it runs.
void Look::onFrame() {
    const PlayerEvent& hero = *object().get<PlayerEvent>();
    // A dead hero is left as it is, or the next frame would undo the side that fallTowards chose.
    if (hero.getIsDead()) return;
    constexpr float most = 9, softness = 0.2f, enough = 0.05f;
    if (hero.attack().isHeld()) lookAtTarget();
    const vec2 way = hero.legs().isMoving() ? hero.legs().lastWay() : vec2(0);
    const float looks = game().time() < aimsUntil_ ? body_->transform().right().x : way.x;
    // Below 0.2 the direction is too weak to choose a side, so it keeps to the side it is nearer
    // to. This stops it from flipping while it stands or runs straight up or down.
    const float towards = std::abs(looks) < 0.2f ? std::copysign(1.0f, turned_) : std::copysign(1.0f, looks);
    const float lean = -most * way.x;
    if (std::abs(lean - leaned_) < enough && turned_ == towards) return;
    leaned_ = glm::mix(leaned_, lean, softness);
    // Mixing alone would only come near the goal, and the test for equality above needs it
    // exactly, hence the jump at the end. From -1 to 1 the frames give -0.2, 0.28, 0.568 and so
    // on.
    turn(std::abs(towards - turned_) < enough ? towards : glm::mix(turned_, towards, 2 * softness));
}

/// Turns like a card, but never shows its edge, since the body is only a flat picture.
void Look::turn(float towards) {
    constexpr float thinnest = 0.7f;
    turned_ = towards;
    // The pictures look to the left, so the right side needs a negative scale. At -0.2 the width
    // is 0.76, at 0.28 it is -0.784; the sign changes at a width of 0.7, never near 0.
    lean_->transform().setScale({-std::copysign(glm::mix(thinnest, 1.0f, std::abs(turned_)), turned_), 1, 1});
    lean_->transform().setAngles({0, 0, leaned_});
}

/*
 * Copies a hero's numbers into a shot and sends it off. `make` copies a template and calls `arm`,
 * which takes the hero's values of that moment; the caller may then change them, and `leave` or
 * `start` multiplies speed, range and hit by the weapon's factors and adds its flight. `lie`
 * applies no factors, so there the numbers count as they stand. A shot must be armed before it
 * starts, because `start` reads `weapon`.
 */
#include "game/hero/Shot.h"

#include "engine/draw/world/Trail.h"
#include "engine/object/Template.h"
#include "engine/space/Collider.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/Tweens.h"
#include "game/core/GameValues.h"
#include "game/data/heroes/SkinItemConfig.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/Friends.h"
#include "game/hero/HPController.h"
#include "game/hero/skills/SkillController.h"

static const Registered<Shot> registered{"Shot"};

Fields Shot::fields() { return Fields{field("aura", &Shot::aura_), field("trail", &Shot::trail_)}; }

Shot* Shot::make(PlayerEvent& owner, const Weapon& weapon, TemplateName path) {
    Object* parent = GameValues::Instance()->ArrowObjects.get();
    Object* made = owner.game().part<Templates>().copy(path.empty() ? weapon.shot : path, parent);
    if (!made) return nullptr;
    Shot* shot = made->get<Shot>();
    if (!shot) shot = &made->add<Shot>();
    shot->arm(owner, weapon);
    return shot;
}

// Each shot gets its own generator, made from one draw of the hero's, so its draws do not disturb
// other shots. Screens agree only if they arm and renew in the same order.
static std::optional<Random> luckOf(PlayerEvent& hero) {
    std::optional<Random>& luck = hero.arrows().luck;
    return luck ? std::optional<Random>(luck->next()) : std::nullopt;
}

void Shot::arm(PlayerEvent& hero, const Weapon& kind) {
    owner = hero;
    side = Utils::entityOf(hero);
    // Only the address is kept, so the weapon must outlive the shot.
    weapon = &kind;
    // Read before scaling: a template of scale 2 with an `arrowScale` of 1.5 keeps 2 here and is
    // shown at 3.
    size = transform().scale();
    hit = hero.now.hit;
    range = hero.now.distance;
    speed = hero.now.hitSpeed;
    critRate = hero.critRate;
    luck = luckOf(hero);
    vampireRatio = hero.vampireRatio;
    const ArrowEvent& arrows = hero.arrows();
    throughWall = arrows.throughWall;
    reboundCount = arrows.reboundCount;
    trajectory = arrows.trajectory;
    scaleType = arrows.scaleType;
    scale_ = arrows.arrowScale;
    transform().setScale(size * scale_);
    showOwner();
}

// The numbers are taken as they are now, with the weapon's factors in them if that shot has
// started. Passing through walls, bouncing and a bent path are not handed on. The light's colour
// comes from the shot, since `showOwner` needs an owner that still exists.
void Shot::arm(const Shot& shot) {
    owner = shot.owner;
    side = shot.side;
    weapon = shot.weapon;
    size = transform().scale();
    hit = shot.hit;
    range = shot.range;
    speed = shot.speed;
    critRate = shot.critRate;
    luck = shot.luck;
    vampireRatio = shot.vampireRatio;
    scaleType = shot.scaleType;
    scale_ = shot.scale_;
    transform().setScale(size * scale_);
    if (aura_ && shot.aura_) aura_->setTint(shot.aura_->tint());
}

float Shot::beamLength(const PlayerEvent* hero, float range) {
    constexpr int pixel = 202;
    return hero && hero->skinId == pixel ? Stats().distance : range;
}

static bool isOneOf(const Weapon* weapon, std::initializer_list<int> kinds) {
    return weapon && std::ranges::find(kinds, static_cast<int>(weapon->type)) != kinds.end();
}

bool Shot::getCanRebound() const {
    return reboundCount > 0 && !isOneOf(weapon, {Change_LaserCannon, Change_Radial, Change_BigLascon, Change_Crescent});
}

bool Shot::isCanShake() const { return isOneOf(weapon, {TYPE_END, Change_Track, Special_Sniper, Change_Javelin}); }

void Shot::disable() {
    for (BoxCollider* box : object().allInChildren<BoxCollider>()) box->setEnabled(false);
}

void Shot::critAnimation() {
    for (Sprite* picture : object().allInChildren<Sprite>()) {
        ColourTween& pulse = tintTo(*picture, {0.4f, 0, 0}, 0.2f);
        pulse.from = {};
        pulse.curve = Curve({{0, 0}, {0.5f, 1}, {1, 0}});
        pulse.loops = true;
    }
}

ESkillType Shot::getBombType() const {
    // The order is the rank: a hero that knows both `Change_Wave` and `Change_Track` gets
    // `Change_Track`.
    constexpr std::array bombs{Change_Radial,       Change_Track,    Change_Boomerang,       Change_LaserCannon,
                               Change_BigLascon,    Change_Dumbbell, Change_FireBall,        Change_Shuriken,
                               Change_Sickle,       Change_Wave,     Change_MonsterFireBall, Change_BlowArrow,
                               Change_ElectricBall, Change_SnowBall, Change_FireCracker};
    const auto known = [this](ESkillType bomb) { return owner && owner->skills().knows(bomb); };
    const auto first = std::ranges::find_if(bombs, known);
    return first == bombs.end() ? TYPE_END : *first;
}

vec3 Shot::getTargetPosition() const {
    // Without a target the result is the world's origin, so check `target` first.
    if (!target) return vec3(0);
    const vec3 at = target->transform().worldPosition();
    return {at.x, transform().worldPosition().y, at.z};
}

void Shot::dim() {
    if (trail_) trail_->setEnabled(false);
    if (aura_) aura_->object().hide();
    if (Object* flying = object().child("arrow1")) flying->destroy();
}

Colour Shot::sideOf(const PlayerEvent& hero) {
    const Colour side = hero.health().color();
    // Decided before the side is looked at, so the player's shots stay gold even when the bar has
    // a side's colour.
    if (hero.IsSelf()) return Colour::hex(0xffe66b);
    return side == HPController::usualColour ? Colour::hex(0xff4545) : side;
}

void Shot::showOwner() {
    if (aura_) aura_->setTint(sideOf(*owner));
    const SkinItemConfig* skin = trail_ ? owner->getCurSkinItemConfig() : nullptr;
    if (skin) trail_->setTint(skin->colour.faded(trail_->tint().a));
}

void Shot::leave(vec3 from, float heading) {
    transform().setWorldPosition(from);
    setHeading(heading);
    start();
}

void Shot::start() {
    // Call this once for each shot, since a second call multiplies again: a range of 10 with a
    // factor of 1.5 becomes 15, then 22.5.
    speed *= weapon->speed;
    range *= weapon->range;
    hit *= weapon->hit;
    isFlying = true;
    if (const ComponentType* flight = ComponentType::named(weapon->flight)) object().add(*flight);
}

void Shot::renew() {
    if (!owner) return;
    // Worked out from the hero's number and not from the last `hit`, so repeated strikes do not
    // grow: 10 with a factor of 1.5 is 15 each time.
    hit = owner->now.hit * weapon->hit;
    luck = luckOf(*owner);
}

void Shot::lie(vec3 at, float heading) {
    transform().setWorldPosition(at);
    setHeading(heading);
}

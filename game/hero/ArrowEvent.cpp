#include "game/hero/ArrowEvent.h"

#include "engine/motion/Tween.h"
#include "engine/object/Template.h"
#include "engine/space/Space.h"
#include "game/core/Utils.h"
#include "game/core/debug/Debugger.h"
#include "game/core/sound/AudioManager.h"
#include "game/data/heroes/SkinItemConfig.h"
#include "game/hero/Attack.h"
#include "game/hero/HPController.h"
#include "game/hero/Shot.h"
#include "game/hero/look/Look.h"
#include "game/hero/look/Poses.h"
#include "game/hero/skills/SkillController.h"

static const Registered<ArrowEvent> registered{"ArrowEvent"};

/// The angle or the place of one part of a row, which runs from right to left and has its middle at 0.
static float fanned(int index, int count, float step) {
    return step * (static_cast<float>(count - 1) / 2 - static_cast<float>(index));
}

void ArrowEvent::onCreate() { hero_ = object().get<PlayerEvent>(); }

void ArrowEvent::check() {
    hero_->attack().check();
    constexpr vec3 flat{90, 90, 0};  // +y is ahead, +x to the right
    Object& hand = hero_->look().hand();
    holder_ = object().child("yinying/arrow");
    if (holder_)
        holder_->setParent(&hand);
    else
        holder_ = hand.addChild("arrow");
    holder_->transform().setPosition(vec3(0));
    holder_->transform().setAngles(flat);

    const SkinItemConfig* skin = hero_->getCurSkinItemConfig();
    const bool isPlain = !skin || skin->wuqiName.empty() || skin->wuqiName == "-1";
    bow_ = game().part<Templates>().copy(
        isPlain ? "player/zhuangbei/char_gong"_template : "player/zhuangbei/{skin.wuqiName}"_templates(skin->wuqiName),
        holder_.get());
    if (bow_) bow_->setName("char_gong");

    hero_->look().resized.add(*this, &ArrowEvent::resize);
    dress(arrowType, true);
    build();
}

/// Chooses the looks of the weapon in the hand and of its shots. A skin can have its own look for one weapon, with
/// which a new hero begins.
void ArrowEvent::dress(ESkillType type, bool isNew) {
    inHand_ = &Weapon::of(type, hero_->skinId);
    const SkinItemConfig* skin = hero_->getCurSkinItemConfig();
    const bool isOwn = skin && (isNew || skin->changeWeaponType == type);
    const auto isGiven = [isOwn](const std::string& own) { return isOwn && !own.empty() && own != "-1"; };
    handPath_ = skin && isGiven(skin->handPrefab) ? "{skin.handPrefab}"_templates(skin->handPrefab) : inHand_->hand;
    shotPath_ = skin && isGiven(skin->arrowPath) ? "{skin.arrowPath}"_templates(skin->arrowPath) : inHand_->shot;

    // A hero with a gift box goes on carrying it, whatever else it learns to throw.
    if (!hero_->skills().knows(ChangeTop_gift)) return;
    inHand_ = &Weapon::of(ChangeTop_gift, hero_->skinId);
    handPath_ = inHand_->hand;
}

void ArrowEvent::changeArrow(ESkillType type) {
    if (type != arrowType) lastArrowType = std::exchange(arrowType, type);
    dress(type, false);
    updateArrow();
    hero_->skills().updateBaseAttributes();
    if (const SkillData* sniper = type == Special_Sniper ? hero_->skills().learned(type) : nullptr)
        hero_->now.hitInter /= sniper->value4;
    hero_->poses().checkAnimation();
}

void ArrowEvent::changeMelee(ESkillType type) {
    meleeType = type;
    updateArrow();
    hero_->poses().checkAnimation();
}

const Weapon& ArrowEvent::weapon() const {
    return Weapon::of(meleeType != TYPE_END ? meleeType : arrowType, hero_->skinId);
}

const Weapon& ArrowEvent::inHand() const { return meleeType != TYPE_END || !inHand_ ? weapon() : *inHand_; }

void ArrowEvent::updateArrow() {
    if (holder_) build();
}

/// Shots fly equally low, whoever shoots. So the hands of a grown hero do not rise with its body.
void ArrowEvent::resize(float scale) {
    constexpr float height = 0.49f;  // of hands above the feet
    scaleRatio_ = scale;
    hero_->look().hand().transform().setPosition({0, height / scale - height, 0});
    updateArrow();
}

// The weapon in the hand

/// Up to two weapons are side by side; more of them make a fan. The hand grows with its hero, so the places in it stay
/// the same. For places in the world, `size` is that of the hero.
std::vector<ArrowEvent::Muzzle> ArrowEvent::muzzles(float size) const {
    constexpr int fanFrom = 3;
    constexpr float reach = 0.8f;
    const EWeaponFamily family = inHand().family;
    const int count = inHand().use == Weapon::Use::sweep ? 1 : forwardCount;
    const float ahead = family == eJavelin ? 0.4f : -0.3f;
    const float gap = family == eShuriken ? 0.2f : 0.3f;
    std::vector<Muzzle> all;
    for (int i = 0; i < count; ++i) {
        const float angle = count < fanFrom ? 0 : fanned(i, count, static_cast<float>(18 - count));
        const vec3 way = Utils::wayOf(angle) * reach * size;
        const float side = count < fanFrom ? fanned(i, count, gap) * size : 0;
        all.push_back({{way.x + side, way.z + ahead}, angle});
    }
    return all;
}

std::vector<ArrowEvent::Muzzle> ArrowEvent::blades() const {
    constexpr int fanFrom = 3;
    constexpr float gap = 0.6f;
    std::vector<Muzzle> all;
    const auto fan = [&all](int count, float middle) {
        for (int i = 0; i < count; ++i)
            all.push_back({vec2(0), middle - fanned(i, count, static_cast<float>(20 - count))});
    };
    if (forwardCount < fanFrom)
        for (int i = 0; i < forwardCount; ++i) all.push_back({{fanned(i, forwardCount, gap), 0}, 0});
    else
        fan(forwardCount, 0);
    fan(backwardCount, 180);
    if (forward1Count > 0) all.push_back({vec2(0), -45});
    if (forward2Count > 0) all.push_back({vec2(0), 45});
    fan(upCount, -90);
    fan(downCount, 90);
    // Only one blade points to each corner; further ones point ahead.
    all.resize(
        static_cast<std::size_t>(forwardCount + backwardCount + forward1Count + forward2Count + upCount + downCount));
    return all;
}

void ArrowEvent::build() {
    const Weapon& weapon = inHand();
    const bool hasBlades = weapon.use == Weapon::Use::blades;
    const TemplateName path = meleeType == TYPE_END ? handPath_ : weapon.hand;
    const auto places = hasBlades ? blades() : muzzles();
    if (bow_) bow_->setActive(weapon.hasBow);
    holder_->setActive(hasBlades || !hero_->isMonster);  // monsters have no weapon to show

    // Blades are made again, to get the hero's latest numbers.
    const std::string wanted = std::string(path) + " " + std::to_string(places.size());
    if (hasBlades || wanted != built_) {
        for (const Ref<Object>& hand : hands_)
            if (hand) hand->destroy();
        hands_.clear();
        isSwinging = false;
        for (std::size_t i = 0; i < places.size(); ++i) {
            if (hasBlades) {
                if (Shot* blade = Shot::make(*hero_, weapon, path)) hands_.emplace_back(blade->object());
            } else if (Object* hand = path.empty() ? nullptr : game().part<Templates>().copy(path)) {
                hands_.emplace_back(*hand);
            }
        }
        built_ = wanted;
    }
    for (std::size_t i = 0; i < hands_.size(); ++i) {
        if (!hands_[i]) continue;
        hands_[i]->setParent(holder_.get());
        hands_[i]->transform().setPosition(vec3(places[i].place, 0));
        hands_[i]->transform().setAngles({0, 0, -places[i].angle});
        if (Shot* blade = hasBlades ? hands_[i]->get<Shot>() : nullptr) blade->start();
    }
}

void ArrowEvent::draw(float part) {
    constexpr float longest = 0.12f;
    if (holder_) holder_->transform().setPosition({inHand().family == eBow ? -longest * part : 0, 0, 0});
}

/// Whether the weapon itself flies away, as arrows and stars do. Guns and blades stay in the hand.
static bool fliesAway(const Weapon& weapon) {
    constexpr std::array families{eBow, eThrown, eShuriken, eJavelin};
    return weapon.use == Weapon::Use::muzzles && !weapon.isBeam() && std::ranges::count(families, weapon.family) > 0;
}

/// After a volley the weapon jumps back. If it flew away itself, it grows into the hand again.
void ArrowEvent::recoil() {
    constexpr float back = 0.2f, seconds = 0.12f;
    draw(0);
    if (!holder_) return;
    holder_->transform().setPosition({-back, 0, 0});
    moveTo(*holder_, vec3(0), seconds).ease = Ease::out;
    const bool sweeps = inHand().use == Weapon::Use::sweep;  // or one would see two of them
    if (!fliesAway(inHand()) && !sweeps) return;
    constexpr float gone = 0.01f, growing = 0.2f, sweeping = 0.15f;
    for (const Ref<Object>& hand : hands_) {
        if (!hand) continue;
        hand->transform().setScale(gone);
        ScaleTween& growth = scaleTo(*hand, vec3(1), growing);
        growth.ease = Ease::back;
        growth.delay = sweeps ? sweeping : 0;
    }
}

// Volleys

float ArrowEvent::aim() const { return hero_->look().body().transform().worldAngles().y + 90; }

Routine ArrowEvent::burst() {
    constexpr float pause = 0.1f;
    for (int i = 0; i < continueCount; ++i) {
        if (i == 0 || !weapon().isOnce) createArrows(i == 0);
        co_await seconds(pause);
    }
}

void ArrowEvent::createArrows(bool isFirst) {
    const Weapon& weapon = this->weapon();
    if (weapon.use == Weapon::Use::blades) return swing();
    call(weapon);
    if (isFirst) fired();
    recoil();
    if (weapon.use == Weapon::Use::sweep) return sweep();

    const float ahead = aim();
    const vec3 from = transform().worldPosition(), way = Utils::wayOf(ahead), right = Utils::wayOf(ahead + 90);
    const auto places = muzzles(scaleRatio_);
    if (isFirst) {
        launchPlaces_.clear();
        for (const Muzzle& muzzle : places)
            launchPlaces_.push_back(from + right * muzzle.place.x + way * muzzle.place.y);
    }
    for (int i = 0; i < static_cast<int>(places.size()); ++i) {
        constexpr float gap = 0.2f;
        const bool isHeld = weapon.leavesHand && i < static_cast<int>(launchPlaces_.size());
        const vec3 beside = from + way + right * fanned(i, static_cast<int>(places.size()), gap);
        launch(isHeld ? launchPlaces_[i] : beside, ahead + places[i].angle, i);
    }
    if (isFirst) shootAround();
}

void ArrowEvent::call(const Weapon& weapon) const {
    for (const SoundName sound : {weapon.sound, weapon.voice})
        if (!sound.empty()) AudioManager::Instance()->playSound(sound, &object(), weapon.volume);
}

void ArrowEvent::shootAround() {
    const float ahead = aim();
    const vec3 from = transform().worldPosition(), way = Utils::wayOf(ahead), right = Utils::wayOf(ahead + 90),
               up{0, 0, 1};
    struct Side {
        int count;
        float turn;
        vec3 begin, row;
    };
    const Side sides[]{{backwardCount, 180, vec3(0), up},
                       {upCount, -90, -right, way},
                       {downCount, 90, right, way},
                       {forward1Count, -45, vec3(0), up},
                       {forward2Count, 45, vec3(0), up}};
    for (const Side& side : sides)
        for (int i = 0; i < side.count; ++i) {
            constexpr float gap = 0.3f;
            launch(from + side.begin + side.row * fanned(i, side.count, gap), ahead + side.turn, i);
        }
}

void ArrowEvent::launch(vec3 from, float heading, int index) {
    constexpr vec3 apart{0, 0, 0.1f};  // so that shots from the same place do not cover each other
    Shot* shot = Shot::make(*hero_, weapon(), shotPath_);
    if (!shot) return;
    shot->hit = strength();
    if (hero_->skills().EffetBulletSkillID > 0) {
        constexpr vec3 farAhead{0, 3, 0};  // a beam does not fly, so its leaf would flutter before the hero's face
        Object* leaf = game().part<Templates>().copy("prefab/arrow/leaf"_template, &shot->object());
        if (leaf && weapon().isBeam()) leaf->transform().setPosition(farAhead);
    }
    if (KqDebug::shared().FIX_WEAPON_POSITION) from += apart * static_cast<float>(index);
    const vec3 place = beforeWalls(from);
    shot->lead = std::max(0.0f, glm::dot(place - transform().worldPosition(), Utils::wayOf(heading)));
    shot->leave(place, heading);
}

/// Shots begin a little before the body. If a wall is in between, they begin before the wall.
vec3 ArrowEvent::beforeWalls(vec3 from) const {
    const vec3 body = transform().worldPosition();
    if (throughWall || weapon().wallSound.empty() || from == body) return from;
    const auto wall = game().part<Space>().firstSolid(body, from, "Arrow");
    constexpr float room = 0.05f;
    return wall ? wall->point - glm::normalize(from - body) * std::min(room, wall->distance) : from;
}

/// With the skill "Last Stand" shots hurt more the less health is left, up to twice as much.
float ArrowEvent::strength() const {
    const HPController& health = hero_->health();
    if (!hero_->skills().knows(Special_HPLessHitAdd) || health.getMaxHP() <= 0) return hero_->now.hit;
    return hero_->now.hit * (2 * health.getMaxHP() - health.getHP()) / health.getMaxHP();
}

// At close range

/// Blades without a sound only hurt by touch, and never attack.
void ArrowEvent::swing() {
    if (isSwinging || weapon().sound.empty()) return;
    call(weapon());
    fired();
}

/// A fan of blades that swing around the hero once.
void ArrowEvent::sweep() {
    constexpr float step = 15, behind = -90, reach = 0.7f, size = 2.5f;
    const float width = hero_->look().body().transform().scale().x;
    const auto fan = [&](int count, float turn) {
        for (int i = 0; i < count; ++i) {
            Shot* blade = Shot::make(*hero_, weapon(), weapon().shot);
            if (!blade) return;
            const float angle = fanned(i, forwardCount, step) + turn + behind;
            Transform& place = blade->transform();
            blade->object().setParent(holder_.get());
            place.setScale(place.scale() * size / width);
            place.setAngles({0, 0, -angle});
            const vec3 way = Utils::wayOf(angle) * reach;
            place.setPosition({way.x, way.z, 0});
            blade->start();
        }
    };
    fan(forwardCount, 0);
    fan(backwardCount, 180);
    fan(upCount, -90);
    fan(downCount, 90);
}

void ArrowEvent::onNetAttack() {
    if (!object().isShown()) return;
    if (hero_->isMonster) hero_->poses().play3DAnimation("attack"_clip);
    if (inHand().family != eThrown) hero_->attack().playAttack();
    if (weapon().use != Weapon::Use::blades) return fire();
    build();  // a swing that was not over starts again
    createArrows(true);
}

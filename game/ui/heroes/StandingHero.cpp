#include "game/ui/heroes/StandingHero.h"

#include "engine/base/Parse.h"
#include "engine/draw/Atlas.h"
#include "engine/motion/Clips.h"
#include "engine/object/Template.h"
#include "game/data/UserDataManager.h"
#include "game/data/skills/LoadSkill.h"
#include "game/data/skills/Weapon.h"

static const Registered<StandingHero> registered{"StandingHero"};
static const Registered<ChosenHero> chosen{"ChosenHero"};

/// The first of the hero's skills that is a weapon; otherwise a bow.
static const Weapon& weaponOf(const SkinItemConfig& hero) {
    for (const std::string_view word : split(hero.skillIds, ';')) {
        int skill = 0;
        if (!parse(word, skill)) continue;
        if (const Weapon* weapon = Weapon::find(static_cast<ESkillType>(skill), hero.id)) return *weapon;
    }
    return Weapon::of(TYPE_END);
}

void StandingHero::show(int heroId, bool isOwned) {
    const SkinItemConfig* hero = LoadSkill::getSkinItemConfigOfKey(heroId);
    if (!hero) return;
    if (std::exchange(shown_, heroId) != heroId) {
        body_->setPicture("portrait_{skin.skinId}"_pictures(hero->skinId));
        const float middle = game().part<Atlas>().get(body_->picture()).inner.max.y;  // some heroes are low
        const vec2 head(hero->headX, (hero->headY > 0 ? 1 - hero->headY : middle) - 0.5f);
        const float onIt = 0.38f * crown_->size().y;
        crown_->transform().setPosition(body_->transform().position() + vec3(body_->size() * head + vec2(0, onIt), 0));
        for (const Ref<Sprite>& hand : {left_, right_}) hand->setTint(hero->colour);

        weapon_->destroyChildren();
        const Weapon& weapon = weaponOf(*hero);
        // A bow points ahead. All else is held up, so that the longest blade ends before the buttons beside a hero.
        constexpr float ahead = -62, up = -40;
        grip_->transform().setAngles({0, 0, weapon.hasBow ? ahead : up});
        Templates& templates = game().part<Templates>();
        if (weapon.hasBow) templates.copy("player/zhuangbei/char_gong"_template, weapon_.get());
        if (!weapon.hand.empty()) {
            // A blade begins at the hand, everything else lies around it.
            const bool isBlade = weapon.use == Weapon::Use::blades;
            Transform& held = templates.copy(weapon.hand, weapon_.get())->transform();
            held.setPosition({0, isBlade ? -0.25f : 0.5f, 0});
            if (isBlade) held.setScale(0.75f);
        }
    }
    for (Sprite* part : object().allInChildren<Sprite>()) part->setGrey(!isOwned);
}

void StandingHero::cheer() { object().get<Clips>()->play("cheer"_clip); }

void ChosenHero::onFrame() {
    const int hero = profile().getSkinId();
    if (std::exchange(shown_, hero) != hero) object().get<StandingHero>()->show(hero);
}

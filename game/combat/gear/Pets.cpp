#include "game/combat/gear/Pets.h"

#include <algorithm>

#include "engine/object/Template.h"
#include "game/combat/pets/Pet.h"
#include "game/core/GameValues.h"
#include "game/core/sound/AudioManager.h"
#include "game/core/text/Table.h"
#include "game/data/skills/SkillTables.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/Fall.h"
#include "game/hero/look/Look.h"

namespace {

struct PetData {
    ESkillType type = TYPE_END;
    TemplateName path;
    bool isCarried = false;  // a child of its hero, which carries it along; the others follow on foot
};
constexpr std::tuple columns{column(1, &PetData::type), column(2, &PetData::path), optional(3, &PetData::isCarried)};

struct PetTable {
    std::vector<PetData> pets = Table("CSV/pet", 4).records<PetData>(columns);
};

const PetData* find(ESkillType type) {
    const auto& pets = Game::current().part<PetTable>().pets;
    const auto kind = std::ranges::find(pets, type, &PetData::type);
    return kind == pets.end() ? nullptr : &*kind;
}

}  // namespace

bool Pets::isPet(ESkillType skill) { return find(skill); }

void Pets::onCreate() {
    const PlayerEvent& hero = *object().get<PlayerEvent>();
    hero.arrows().fired.add(*this, &Pets::shoot);
    hero.fall().fell.add(*this, &Pets::leave);
}

/// Pets notice by themselves that their hero is gone, but not while they are switched off. So those are removed here.
void Pets::onDestroy() {
    for (const Ref<Object>& pet : m_babyList)
        if (pet) pet->destroy();
}

void Pets::createBaby(ESkillType type) {
    constexpr float reach = 1;
    Random& chance = game().random();
    const vec3 beside{chance.real(-reach, reach), 0, chance.real(-reach, reach)};
    OnNetBaby(type, transform().worldPosition() + beside);
}

Pet* Pets::OnNetBaby(ESkillType type, vec3 place) {
    const PetData* kind = find(type);
    const SkillData* skill = SkillTables::shared().find(type);
    if (!kind || !skill) return nullptr;
    Object* parent = kind->isCarried ? &object() : GameValues::Instance()->BabyObjects.get();
    Object* made = game().part<Templates>().copy(kind->path, parent);
    Pet* pet = made ? made->get<Pet>() : nullptr;
    if (!pet) return nullptr;
    made->transform().setWorldPosition(place);
    PlayerEvent& hero = *object().get<PlayerEvent>();
    pet->setPlayer(hero, *skill);
    m_babyList.emplace_back(*made);
    constexpr float volume = 0.5f;
    if (hero.IsSelf()) AudioManager::Instance()->playSound("pet"_sound, &object(), volume);
    return pet;
}

void Pets::babyShow(bool isshow) {
    for (const Ref<Object>& pet : m_babyList)
        if (pet) pet->setActive(isshow);
}

/// Pets hide and fade with their hero, or they would give it away. One that it carries fades with it anyway.
void Pets::onFrame() {
    const float carried = object().get<PlayerEvent>()->look().isVisible() ? 1 : 0;
    const float other = carried * transform().alpha();
    for (const Ref<Object>& pet : m_babyList)
        if (pet) pet->transform().setAlpha(pet->parent() == &object() ? carried : other);
}

void Pets::shoot() {
    for (const Ref<Object>& pet : m_babyList)
        if (pet) pet->get<Pet>()->OnShoot();
}

/// When their hero falls, its pets vanish in a puff.
void Pets::leave() {
    for (const Ref<Object>& pet : m_babyList) {
        if (!pet) continue;
        game().part<Templates>().copy("Effect/puff"_template, pet->parent(), pet->transform().position());
        pet->destroy();
    }
    m_babyList.clear();
}

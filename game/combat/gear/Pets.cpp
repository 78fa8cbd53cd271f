#include "game/combat/gear/Pets.h"

#include "engine/object/Template.h"
#include "game/core/GameValues.h"
#include "game/core/Table.h"
#include "game/hero/Fall.h"

namespace {

struct PetData {
    ESkillType type = TYPE_END;
    TemplateName path;
    bool isCarried = false;  // goes where its hero goes; others follow by themselves
};
constexpr std::tuple columns{column(1, &PetData::type), column(2, &PetData::path), optional(3, &PetData::isCarried)};

struct PetTable {
    std::vector<PetData> pets = Table("CSV/pet", 4).records<PetData>(columns);
};

}  // namespace

void Pets::onCreate() { object().get<PlayerEvent>()->fall().fell.add(*this, &Pets::leave); }

void Pets::createBaby(ESkillType type) {
    const auto& pets = game().part<PetTable>().pets;
    const auto kind = std::ranges::find(pets, type, &PetData::type);
    if (kind == pets.end()) return;
    Object* parent = kind->isCarried ? &object() : GameValues::Instance()->BabyObjects.get();
    Object* pet = game().part<Templates>().copy(kind->path, parent);
    if (!pet) return;
    const float reach = kind->isCarried ? 2 : 1;
    Random& chance = game().random();
    const vec3 beside{chance.real(-reach, reach), 0, chance.real(-reach, reach)};
    pet->transform().setWorldPosition(transform().worldPosition() + beside);
    m_babyList.emplace_back(*pet);
}

void Pets::babyShow(bool isshow) {
    for (const Ref<Object>& pet : m_babyList)
        if (pet) pet->setActive(isshow);
}

void Pets::leave() {
    for (const Ref<Object>& pet : m_babyList)
        if (pet) pet->destroy();
    m_babyList.clear();
}

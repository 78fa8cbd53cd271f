#pragma once
#include "game/data/skills/ESkillType.h"
#include "game/hero/PlayerEvent.h"

class Pet;

/// The pets of a hero. The table "CSV/pet" lists all kinds; the template of each says what it does.
class Pets final : public Component {
public:
    /// Whether that skill has a row in the table.
    static bool isPet(ESkillType skill);

    /// Adds a pet beside the hero.
    void createBaby(ESkillType type);
    /// Adds a pet at a place in the world, as a frame of the server says. Null if that skill is no pet.
    Pet* OnNetBaby(ESkillType type, vec3 place);
    /// Switches them on or off together with their hero.
    void babyShow(bool isshow);

    std::vector<Ref<Object>> m_babyList;

    void onCreate() override;
    void onDestroy() override;
    void onFrame() override;

private:
    void shoot();
    void leave();
};

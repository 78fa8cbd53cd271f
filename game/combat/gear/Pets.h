#pragma once
#include "game/data/skills/ESkillType.h"
#include "game/hero/PlayerEvent.h"

class Pet;

/// The pets of a hero. Which there are is in the table "CSV/pet"; what one does, its template.
class Pets final : public Component {
public:
    /// It has a row in that table.
    static bool isPet(ESkillType skill);

    /// A pet of its own, beside it.
    void createBaby(ESkillType type);
    /// One at a place of the world, as a server's frame has it; none for what is no pet.
    Pet* OnNetBaby(ESkillType type, vec3 place);
    /// They are seen where their hero is.
    void babyShow(bool isshow);

    std::vector<Ref<Object>> m_babyList;

    void onCreate() override;
    void onDestroy() override;

private:
    void hide();
    void shoot();
    void leave();
};

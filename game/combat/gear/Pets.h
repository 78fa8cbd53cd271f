#pragma once
#include "game/data/ESkillType.h"
#include "game/hero/PlayerEvent.h"

/// The pets of a hero. Which there are is in the table "CSV/pet"; what one does, its template.
class Pets final : public Component {
public:
    /// A pet of its own, beside it.
    void createBaby(ESkillType type);
    /// One that a server's frame has brought about.
    void OnNetBaby(Object& pet) { m_babyList.emplace_back(pet); }
    /// They are seen where their hero is.
    void babyShow(bool isshow);

    std::vector<Ref<Object>> m_babyList;

    void onCreate() override;

private:
    void leave();
};

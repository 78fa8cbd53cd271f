#pragma once
#include "engine/object/Component.h"

/// A skill on the ground: either a box in an online match, or dropped by a monster. It shows which skill it contains.
class MonsterSkillController final : public Component {
public:
    void setSkillID(int skill);
    int getSkillID() const { return skillid_; }

private:
    int skillid_ = 0;
};

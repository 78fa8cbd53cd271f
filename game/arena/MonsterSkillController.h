#pragma once
#include "engine/object/Component.h"

/// A skill that lies on the ground, in a box of an online match or where a monster fell. It shows which one it is.
class MonsterSkillController final : public Component {
public:
    void setSkillID(int skill);
    int getSkillID() const { return skillid_; }

private:
    int skillid_ = 0;
};

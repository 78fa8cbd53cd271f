#pragma once
#include "game/core/Singleton.h"

/// What the battle is about to send to the server, shown on the developer panel.
class KqNetLogic : public Shared<KqNetLogic> {
public:
    bool updateOfSkill = false, updateOfBaby = false, updateOfEat = false, updateOfDamage = false;
    int protectedNum = 0;
    int MAX_BREAK_NUM = 0;

    static KqNetLogic& Instance() { return shared(); }

    void setUpdateOfSkill() { updateOfSkill = true, protectedNum = 1; }
    void setUpdateOfBaby() { updateOfBaby = true, protectedNum = 1; }
    void setUpdateOfEat() { updateOfEat = true; }
    void setUpdateOfDamage() { updateOfDamage = true; }

    void addNum() { ++MAX_BREAK_NUM; }
    void subNum() { MAX_BREAK_NUM = MAX_BREAK_NUM - 1 <= 1 ? 0 : MAX_BREAK_NUM - 1; }
};

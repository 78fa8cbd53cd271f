#pragma once

/// How a monster behaves.
enum EMonsterType { eStandShoot = 1, ePursuit, eRandomMove };

/// A monster as the table "CSV/monsters" describes it.
struct MonsterData {
    int id = 0;
    EMonsterType type = eStandShoot;
    int strength = 0;  ///< 0 to 3; decides where it appears
    int shootType = 0;
    float shootTime = 0;  ///< seconds between two shots
    int skillType = 0;    ///< a skill that it has, or 0
    float hit = 0, arrowspeed = 0;
    float range = 0;  ///< how far it moves from its home
    int skinId = 0;
    float HP = 0;
    float exp = 0;                            ///< given to the player who kills it
    float normalPoint = 0, unusualPoint = 0;  ///< the chances that it drops a skill, and a rare one
    float scale = 0;
};

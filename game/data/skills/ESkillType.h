#pragma once

/// Everything that a hero can learn, carry or pick up. Tables and the server use these numbers.
// clang-format off
enum ESkillType : int {
    // Pickups, which lie on the ground and are never learned
    ChestObj = -6, SkillObj = -5, Exp2 = -4, HP2 = -3, Exp = -2, HP = -1,
    // No skill, no weapon
    TYPE_END = 0,
    // Extra shot directions and volleys
    Arrow_Forward = 1, Arrow_Backward = 2, Arrow_Continue = 3, Arrow_Forward1 = 4, Arrow_Forward2 = 5,
    Arrow_Up = 6, Arrow_Down = 7, Arrow_Forwardd1 = 103, Arrow_Forwardd2 = 104, Arrow_Forwardd3 = 105,
    Arrow_Forwardd4 = 106, Arrow_Forwardd5 = 107, Arrow_Backward1 = 108, Arrow_Backward2 = 109,
    Arrow_Backward3 = 110, Arrow_Backward4 = 111, Arrow_Backward5 = 112, Arrow_Up1 = 113, Arrow_Up2 = 114,
    Arrow_Continue1 = 115, Arrow_Continue2 = 116, Arrow_Continue3 = 117, Arrow_Forward45_2 = 137,
    Arrow_Forwardd6 = 187,
    // Weapons: the kind of shot that the hero fires
    Change_RotateBall = 8, Change_LaserCannon = 9, Change_BigArrow = 10, Change_Track = 11, Change_Sputter = 12,
    Change_Radial = 13, Change_Boomerang = 15, Change_FireBall = 35, Change_Sickle = 36, Change_Shuriken = 37,
    Change_Wave = 38, Change_Dumbbell = 39, Change_BombCircle = 48, Change_BombCross = 50, Change_Cross = 96,
    Change_BigLascon = 131, Change_Electric = 138, Change_KiBlast = 156, Change_Thunder = 157,
    Change_Javelin = 159, Change_Trap = 176, Change_Crescent = 177, Change_BlowArrow = 184,
    Change_ElectricBall = 185, Change_SnowBall = 189, Change_FireCracker = 190, Change_MonsterFireBall = 350,
    // The gift-box weapon carried on top of the head
    ChangeTop_gift = 49,
    // Melee weapons
    Melee_Fire = 97, Melee_LightSaber = 98, Melee_Sickle = 99, Melee_GoldenCudgel = 186,
    // Special abilities
    Special_Sniper = 14, Special_ReboundWall = 16, Special_ArrowThrough = 17, Special_StaticStealth = 18,
    Special_HPDouble = 19, Special_ExpUp = 20, Special_HPLessHitAdd = 21, Special_Crit = 22,
    Special_ThroughSlow = 23, Special_StaticDefenceUp = 24, Special_Vampire = 25, Special_ReboundHit = 26,
    Special_ADHD = 68, Special_Uppers = 69, Special_Skate = 70, Special_Nail = 71, Special_NoBurden = 72,
    Special_ThroughBlankG = 93, Special_Magnet = 94, Special_Hawkeye1 = 100, Special_Hawkeye2 = 101,
    Special_RandomAgain1 = 124, Special_RandomAgain2 = 125, Special_RandomAgain3 = 126,
    Special_RandomAgain4 = 127, Special_RandomAgain5 = 128, Special_Challenge = 134, Special_Continue3 = 136,
    Special_Coward = 151, Special_Cross = 152, Special_BlueHP = 158, Special_LessHPSpeedUp = 175,
    Special_KillAddHP = 178,
    // Stat raises
    Ability_AddHit1 = 27, Ability_AddMaxHp1 = 28, Ability_AddDefence1 = 29, Ability_AddDistance1 = 30,
    Ability_HitInterval1 = 31, Ability_ArrowSpeed1 = 32, Ability_Speed = 40, Ability_AddHit2 = 73,
    Ability_AddHit3 = 74, Ability_AddHit4 = 75, Ability_AddHit5 = 76, Ability_AddMaxHp2 = 77,
    Ability_AddMaxHp3 = 78, Ability_AddMaxHp4 = 79, Ability_AddMaxHp5 = 80, Ability_AddDefence2 = 81,
    Ability_AddDefence3 = 82, Ability_AddDistance2 = 83, Ability_AddDistance3 = 84, Ability_HitInterval2 = 85,
    Ability_HitInterval3 = 86, Ability_ArrowSpeed2 = 87, Ability_ArrowSpeed3 = 88, Ability_ArrowSpeed4 = 89,
    Ability_ArrowSpeed5 = 90, Ability_Speed2 = 92, Ability_CoinAdd = 120, Ability_Armor = 121,
    Ability_Health = 122, Ability_Crazy = 129, Ability_AllUp = 130, Ability_AddDistance33 = 135,
    // Shields, orbiting blades and body nails
    Get_Shield = 33, Get_Bodyguard = 34, Get_Shield1 = 118, Get_Bodyguard1 = 119, Get_Nail = 123,
    Get_Bodyguard33 = 132,
    // Pets
    Pet_DirectionSameBaby = 41, Pet_TrackBaby = 42, Pet_ObliqueBaby = 43, Pet_Shuriken = 44,
    Pet_LaserCannonBaby = 45, Pet_SickleBaby = 46, Pet_BoomerangBaby = 47, Pet_BombCircle = 95,
    // Volley patterns and automatic fire
    Barrage_ForwardDouble = 51, Barrage_ForwardTribble = 52, Barrage_BackwardOne = 53, Barrage_Four = 54,
    Barrage_Continue3 = 55, Barrage_AutoArrow = 56, Barrage_AK47 = 57, Barrage_Gatlin = 58,
    Barrage_ForwardFour = 91,
    // Shot paths
    Trajectory_CurveSmall = 59, Trajectory_CurveBig = 60, Trajectory_Fold = 61, Trajectory_Around = 62,
    Trajectory_RightAngle = 63, Trajectory_Random = 64,
    // Shot size over the flight
    Scale_Big2Small = 65, Scale_Small2Big = 66, Scale_Random = 67,
    // Aim sight
    Sight_Glass = 102, Mode_Hook = 139,
    // Damage reduction against a weapon class
    Dec_Throw = 140, Dec_Melee = 141, Dec_Trap = 142,
    // Team ids (no effect of their own)
    Team_TreatArrow = 153, Team_Assault = 154, Team_Defencer = 155,
    // Named after weapons (no effect of their own)
    Inc_Fireball = 162, Inc_Shurken = 163, Inc_DumbBall = 164, Inc_Boomerang = 165, Inc_Sickle = 166,
    Inc_BigSickle = 167, Inc_LaserCannon = 168, Inc_Track = 169, Inc_BombCircle = 170, Inc_BombCross = 171,
    Inc_LightSaber = 172, Inc_Javelin = 173, Inc_Arrow = 174,
    // Single items
    Attack_DragronDouble = 181, Defense_TrapHarmNoDeath = 182, MinMap_BoxSkillShow = 183,
    // One free revive
    Relive_Skill = 401,
    // Low-arena items
    ArenaLow_BigArrow = 501, ArenaLow_Garment = 502, ArenaLow_Garment1 = 503, ArenaLow_Medicine = 504,
    // High-arena items
    ArenaHeigh_LevelUpHPMax = 601, ArenaHeigh_MagicMushroom = 602, ArenaHeigh_SmallMushroom = 603,
    // Variants of older skills: 1000 plus the number of the skill whose effect they share
    New_Special_HPDouble = 1019, New_Special_ExpUp = 1020, New_Special_Crit = 1022, New_Ability_AddHit5 = 1076,
    New_Ability_AddDistance3 = 1084, New_Ability_Speed2 = 1092, New_Special_Magnet = 1094,
    New_Arrow_Backward5 = 1112, New_Ability_AllUp = 1130, New_Special_Coward = 1151,
    // End marker
    Type_Over = 1152,
};
// clang-format on

/// Not a skill: choosing it brings up another offer at once. It can be used once.
constexpr bool isReSpin(int skill) { return skill >= Special_RandomAgain1 && skill <= Special_RandomAgain5; }

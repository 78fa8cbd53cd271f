#pragma once

/// The numbers that a hero fights with. Each hero has them twice: `base` is what it was born with and what skills added
/// for good, `now` is what `SkillController` makes of that with the factors of everything learned.
struct Stats {
    float hit = 25;           ///< damage of a shot before the target's defence
    float distance = 6;       ///< range of a shot
    float defence = 0;        ///< taken off every hit
    float hitInter = 0.5f;    ///< seconds between two attacks
    float hitSpeed = 30;      ///< units a second of a shot
    float moveSpeed = 5;      ///< units a second on foot
    float hitted = 1;         ///< factor of the damage taken
    float repel = 1;          ///< how hard shots push
    float updateTime = 0.3f;  ///< pause between two bursts while the fire is held
};

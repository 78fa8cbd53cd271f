#pragma once

/// The numbers that a hero fights with. Each hero has them twice: `base` is what it started with, plus what skills have
/// added; `now` is what `SkillController` computes from that, with the factors of all its skills.
struct Stats {
    float hit = 25;           ///< damage of a shot before the target's defence
    float distance = 6;       ///< range of a shot
    float defence = 0;        ///< subtracted from every hit
    float hitInter = 0.5f;    ///< seconds between two attacks
    float hitSpeed = 30;      ///< of its shots, in units a second
    float moveSpeed = 5;      ///< of the hero, in units a second
    float hitted = 1;         ///< factor of the damage taken
    float repel = 1;          ///< how hard shots push
    float updateTime = 0.3f;  ///< seconds between two bursts while the aim is held
};

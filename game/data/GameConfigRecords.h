#pragma once
#include "game/core/Record.h"
#include "game/data/SkillData.h"

/// Asks for the game's configuration (63).
struct GameConfigUploadData {
    int userId = 0;
    int version = 25;  ///< of the skills that this client knows
    int isDomestic = 0;
    WIRE(userId, version, isDomestic)
};

/// What the server decides for all players. What it leaves out is as here.
struct GameConfigRecvData {
    int version = 0;
    std::vector<SkillData> skillDatas;  ///< the whole table of skills
    int insertScreenValidTime = 0, insertScreenInterval = 0, insertScreenAdOverTime = 0;
    int homeModeRun = 1;  ///< the room that the lobby's main button opens
    int reliveLevel = 2, reliveTimesInOneRound = 1, reliveByAdVideoIndex = 1;
    int reviveTimeout = 120;     ///< seconds
    int battleRoyaleCDTime = 0;  ///< seconds
    WIRE(version, skillDatas, insertScreenValidTime, insertScreenInterval, insertScreenAdOverTime, homeModeRun,
         reliveLevel, reliveTimesInOneRound, reliveByAdVideoIndex, reviveTimeout, battleRoyaleCDTime)
};

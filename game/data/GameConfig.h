#pragma once
#include "game/core/text/Record.h"
#include "game/data/skills/SkillData.h"

/// What the server decides for all players (63): the table of skills, how often ads come, how one revives. What it
/// leaves out is as here.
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

template <class Data>
struct Answer;

/// The last one is kept on the device, with its whole text.
namespace GameConfig {
using Reply = Answer<record::InParts<GameConfigRecvData>>;

/// Whether the kept one will do, as the switch file of the game's store says.
bool isFresh();
/// Forgets the kept one if it is useless, so that the next is taken whatever its version.
void clean();
/// Takes over a reply and keeps it. Skills of a version that is known are not read again.
void take(const Reply& reply);
/// Takes over the kept one.
void reload();
}  // namespace GameConfig

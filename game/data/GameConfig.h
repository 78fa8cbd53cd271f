#pragma once
#include "game/core/text/Record.h"
#include "game/data/skills/SkillData.h"

/// The settings that the server makes for all players (63): the table of skills, how often ads are shown, how revives
/// work. Values that it leaves out keep the defaults below.
struct GameConfigRecvData {
    int version = 0;
    std::vector<SkillData> skillDatas;  ///< the whole table of skills
    int insertScreenValidTime = 0, insertScreenInterval = 0, insertScreenAdOverTime = 0;
    int homeModeRun = 1;  ///< the room that the lobby's main button leads to
    int reliveLevel = 2, reliveTimesInOneRound = 1, reliveByAdVideoIndex = 1;
    int reviveTimeout = 120;     ///< seconds
    int battleRoyaleCDTime = 0;  ///< seconds
    WIRE(version, skillDatas, insertScreenValidTime, insertScreenInterval, insertScreenAdOverTime, homeModeRun,
         reliveLevel, reliveTimesInOneRound, reliveByAdVideoIndex, reviveTimeout, battleRoyaleCDTime)
};

template <class Data>
struct Answer;

/// The last configuration is saved on the device as the server sent it.
namespace GameConfig {
using Reply = Answer<record::Unread>;

/// Whether the saved configuration is still current, according to the store's switch file.
bool isFresh();
/// Deletes the saved configuration if it is unusable, so that the next one is accepted whatever its version.
void clean();
/// Applies and saves a reply. If its version is already saved, the saved skills are used instead of the sent ones.
void take(const Reply& reply);
/// Applies the saved configuration.
void reload();
}  // namespace GameConfig

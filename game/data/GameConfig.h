#pragma once
#include "game/core/text/Record.h"
#include "game/data/skills/SkillData.h"

/// What the server's configuration for all players (63) says of skills. Each other feature reads its own members: see
/// `AtConfig`.
struct GameConfigRecvData {
    int version = 0;
    std::vector<SkillData> skillDatas;  ///< the whole table of skills
    WIRE(version, skillDatas)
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

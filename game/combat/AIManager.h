#pragma once
#include <map>

#include "game/core/Singleton.h"
#include "game/data/LoadSkill.h"

/// Populates offline matches with bots.
class AIManager : public Singleton<AIManager> {
public:
    /// The bots' tuning by the level of the hero they play against.
    std::map<int, AIAttributeData> m_AIAttriList;

    /// Takes the tuning of the player's test group.
    void onStart();
};

#pragma once
#include <map>
#include <vector>

#include "game/core/Singleton.h"
#include "game/data/LoadSkill.h"

/// Populates offline matches with bots.
class AIManager : public Singleton<AIManager> {
public:
    /// The bots' tuning by the level of the hero they play against.
    std::map<int, AIAttributeData> m_AIAttriList;
    std::vector<Ref<Object>> m_AIList;  ///< every bot of the match

    /// Takes the tuning of the player's test group.
    void onStart();
    /// The same, and fresh bots around the own hero of an offline match.
    void reset();
    void clear();

    /// A bot's fall is over: another one takes its place.
    void destoryAI(Object& bot);

private:
    void createAI();
    static int getRandomSkin();
};

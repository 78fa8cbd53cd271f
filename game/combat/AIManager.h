#pragma once
#include <map>
#include <vector>

#include "game/core/Singleton.h"
#include "game/data/skills/AIAttributeData.h"

/// Populates offline matches with bots: eight of three strengths. A bot that falls is replaced at once by another one
/// of the same strength, whose level fits the player's.
class AIManager : public Singleton<AIManager> {
public:
    static constexpr int AINumber = 8;

    /// The bots' tuning by the level of the hero they play against.
    std::map<int, AIAttributeData> m_AIAttriList;
    std::vector<Ref<Object>> m_AIList;  ///< every bot of the match

    /// Takes the tuning of the player's test group.
    void onStart();
    /// Takes the tuning again and, in an offline match, places new bots around the player's hero.
    void reset();
    void clear();

    /// A bot's fall is over: another one takes its place, and stands still if the fallen one did.
    void destoryAI(Object& bot);

    /// The guided match stops the bots at its beginning and at its end.
    void StopAI() { setMinds(false); }
    void StartAI() { setMinds(true); }

private:
    void createAIs();
    void createAI(EAIType type, bool isAwake = true);
    void setMinds(bool awake);
    static int getRandomSkin();
};

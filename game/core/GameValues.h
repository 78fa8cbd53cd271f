#pragma once
#include <string>
#include <vector>

#include "game/core/SceneParts.h"
#include "game/core/Singleton.h"
#include "game/core/text/BeatData.h"

/// The scene of the running game, shared by everything that plays in it: the objects under which heroes, shots and food
/// are made, the sticks, the roots of the interface, the player's own hero and a few flags of the match.
/// The boot script hands over the references. It only holds them: what makes heroes, or begins and ends matches, stands
/// in the rooms that know how.
class GameValues : public Singleton<GameValues>, public SceneParts {
public:
    bool OnNet = false;           ///< the current or the next match is online
    bool isUpdateNetFood = true;  ///< there the server lays out the food; else it grows here, as at home
    Ref<Object> player;        ///< the own hero, while there is one
    double enterGameTime = 0;  ///< when the last match began, in game time
    float coinRatio = 1;       ///< factor of the coins that this match brings
    bool isTestPlayer = false;
    bool isTesting = false;
    bool TeamBattle = false;
    bool Team5V5Battle = false;
    std::vector<BeatData> m_beatList;

    /// Once at the start, when the references are there.
    void onStart();
    /// From now on `getRandomName` gives these.
    void takeNames(std::vector<std::string> names);
    void showArrowJoy(bool shown);
    void showMoveJoy(bool shown);
    void showQuit(bool shown);  ///< the way out of a match
    /// Off: they stay on the screen and answer nothing.
    void enableSticks(bool enabled);
    /// A name for a bot or a test player; none comes back before most of the others had their turn.
    std::string getRandomName();

private:
    std::vector<std::string> m_nameList, m_currentNameList;
};

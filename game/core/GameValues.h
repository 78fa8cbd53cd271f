#pragma once
#include <string>
#include <vector>

#include "game/core/SceneParts.h"
#include "game/core/Singleton.h"
#include "game/core/mode/MatchPlan.h"
#include "game/core/text/BeatData.h"

/// The scene of the running game, shared by all gameplay code: the parents of heroes, shots and food, the sticks, the
/// roots of the interface, the player's hero and a few flags of the match. The boot script fills in the references.
/// This class only holds them; creating heroes and starting or ending matches is done elsewhere.
class GameValues : public Singleton<GameValues>, public SceneParts {
public:
    bool isUpdateNetFood = true;  ///< online, the server places the food; if false, the client does, as offline
    Ref<Object> player;           ///< the player's own hero, while there is one
    double enterGameTime = 0;     ///< game time at which the last match began
    float coinRatio = 1;          ///< factor for the coins that this match pays
    bool isTestPlayer = false;
    bool isTesting = false;
    std::vector<BeatData> m_beatList;

    /// Called once at the start, when the references are set.
    void onStart();
    /// Sets the names that `getRandomName` picks from.
    void takeNames(std::vector<std::string> names);
    void showArrowJoy(bool shown);
    void showMoveJoy(bool shown);
    void showQuit(bool shown);  ///< the button that leaves a match
    /// Disabled sticks stay visible but do not react.
    void enableSticks(bool enabled);
    /// A name for a bot or a test player. None repeats until most of the others have been used. `taken` is left out:
    /// the player's own may come from the same list.
    std::string getRandomName(std::string_view taken = {});

    // Kept for others: the game itself calls none of these
    const bool& OnNet = MatchPlan::now().isOnline;
    static bool TeamBattle() {
        return MatchPlan::now().mode == eTeamUnlimited || MatchPlan::now().mode == eTeamLimited;
    }
    static bool Team5V5Battle() { return MatchPlan::now().mode == e5V5Limited; }

private:
    std::vector<std::string> m_nameList, m_currentNameList;
};

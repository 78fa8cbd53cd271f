#pragma once
#include "game/core/Singleton.h"

/// The steps of a new player's first game.
enum eGuideStep { None, StepFirst, StepSecond, StepThird, StepFourth };

/// The little that rooms below the profile must know of the player. Whoever stands above them asks `UserDataManager`
/// and `GuideManager`, which keep it up to date.
class Player : public Shared<Player> {
public:
    static constexpr std::string_view platform = "0";  ///< Android, for servers and shops

    int id = -1;              ///< at the server; −1 until it gave one in this run
    bool isFirstGame = true;  ///< the tutorial is still to be played
    eGuideStep guideStep = None;

    /// Nothing may come between a new player and the first steps.
    bool isLearning() const { return isFirstGame || guideStep != None; }

    /// The same on every run; servers know a player without an account by it. Plain text: whoever puts it into an
    /// address encodes it.
    static std::string deviceId();
};

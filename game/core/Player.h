#pragma once
#include "game/core/Singleton.h"

/// The steps of a new player's first game.
enum eGuideStep { None, StepFirst, StepSecond, StepThird, StepFourth };

/// The few facts about the player that code below the profile needs. Code above it asks `UserDataManager` and
/// `GuideManager`, which keep these up to date.
class Player : public Shared<Player> {
public:
    static constexpr std::string_view platform = "0";  ///< means Android to servers and shops

    int id = -1;              ///< the server's id for the player; −1 until the server has assigned one in this run
    bool isFirstGame = true;  ///< the tutorial has not been played yet
    eGuideStep guideStep = None;

    /// Nothing may interrupt a new player's first steps.
    bool isLearning() const { return isFirstGame || guideStep != None; }

    /// Some replies name the player that they are for; others say 0.
    bool isMeant(int user) const { return user <= 0 || user == id; }

    /// Identifies a player without an account to the server; the same on every run. It is plain text, so encode it
    /// before putting it into a URL.
    static std::string deviceId();
};

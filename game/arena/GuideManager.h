#pragma once
#include "game/core/Player.h"

/// Guides a new player through the first game.
class GuideManager : public Singleton<GuideManager> {
public:
    eGuideStep& guideStep = Player::shared().guideStep;  ///< shared with code that cannot use this class
    /// The player is still learning to eat and to shoot, in a separate scene.
    bool isTeaching() const { return guideStep == StepFirst || guideStep == StepSecond; }
    bool wudi = false;  ///< the hero cannot die at the moment

    /// Shows the hint above the first choice of skills in a match.
    void addChooseSkillLabel() { showHint(true); }
    void removeChooseSkillLabel() { showHint(false); }

    std::string getMessage() const;  ///< for developers

private:
    static void showHint(bool shown);
};

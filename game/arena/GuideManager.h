#pragma once
#include "game/core/Player.h"

/// Leads a new player through the first game.
class GuideManager : public Singleton<GuideManager> {
public:
    eGuideStep& guideStep = Player::shared().guideStep;  ///< the rooms below ask for it there
    /// The player still learns to eat and to shoot, in a scene of its own.
    bool isTeaching() const { return guideStep == StepFirst || guideStep == StepSecond; }
    bool wudi = false;  ///< no health means no fall now

    /// The hint above the first offer of a match.
    void addChooseSkillLabel() { showHint(true); }
    void removeChooseSkillLabel() { showHint(false); }

    std::string getMessage() const;  ///< for developers

private:
    static void showHint(bool shown);
};

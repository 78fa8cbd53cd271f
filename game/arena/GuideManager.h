#pragma once
#include "game/core/Player.h"

/// A newcomer's progress in the lessons, and the hint above a first choice. `LessonRules` says how lessons are played.
class GuideManager : public Singleton<GuideManager> {
public:
    eGuideStep& guideStep = Player::shared().guideStep;  ///< shared with code that cannot use this class
    bool wudi = false;                                   ///< the hero cannot die at the moment

    /// Shows the hint above the first choice of skills in a match.
    void addChooseSkillLabel() { showHint(true); }
    void removeChooseSkillLabel() { showHint(false); }

    std::string getMessage() const;  ///< for developers

private:
    static void showHint(bool shown);
};

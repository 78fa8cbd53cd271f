#pragma once
#include "engine/object/Component.h"

/// On a festival's page, leads straight into the matches that earn its points: the button that confirms it asks for
/// `jumpToFight`. The page closes when the player waits for others elsewhere.
class FestivalMatches : public Component {
public:
    static auto actions() { return Actions{action("jumpToFight", &FestivalMatches::jumpToFight)}; }

    /// What the player reads of the matches that earn a festival's points; empty for unknown ones.
    static std::string nameOf(int activityGame);
    void jumpToFight();
    void onFrame() override;

private:
    void settleName();
};

#pragma once
#include "engine/object/Component.h"

/// On a festival's page, leads straight into the matches that earn its points: the button that confirms it asks for
/// `jumpToFight`.
class FestivalMatches : public Component {
public:
    static auto actions() { return Actions{action("jumpToFight", &FestivalMatches::jumpToFight)}; }

    /// What the player reads of the matches that earn a festival's points; empty for unknown ones.
    static std::string nameOf(int activityGame);
    void jumpToFight();

private:
    void settleName();
};

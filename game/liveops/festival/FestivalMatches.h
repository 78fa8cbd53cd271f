#pragma once
#include "engine/object/Component.h"

/// Leads from a festival's page straight into the matches that earn its points. The button that confirms this calls
/// `jumpToFight`.
class FestivalMatches : public Component {
public:
    static auto actions() { return Actions{action("jumpToFight", &FestivalMatches::jumpToFight)}; }

    /// The name of the mode that earns a festival's points, for the player to read. Empty for an unknown mode.
    static std::string nameOf(int activityGame);
    void jumpToFight();

private:
    void settleName();
};

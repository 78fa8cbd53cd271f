#pragma once
#include <optional>

#include "engine/object/Component.h"
#include "engine/object/Name.h"
#include "engine/widget/Label.h"
#include "game/core/mode/MatchPlan.h"

class PlayerEvent;

/// A new player's first minute, in a small garden of its own: eat, shoot, and leave through the door, behind which the
/// first match begins, a guided one. Both come before any other match.
class Tutorial : public Component {
public:
    static Fields fields();

    /// A match begins, which may be a lesson.
    static void beginGuide(Lesson lesson);
    /// Whatever was played is over. A garden that was left early begins anew before the next match.
    static void end();
    /// The garden, while the player is there.
    static Tutorial* now();
    /// The player wanted this online match, and comes to it behind the door.
    void leadTo(MatchPlan online);

    // Called when the player does something
    void eatExp();
    void guide3();  ///< hit the target
    void shootOver(PlayerEvent& hero);

    void onBegin() override;

private:
    void guide2();
    void missHand();
    void walk(bool runs);
    void goThrough(Object& hero);
    void overGuide();
    void placeCamera();
    void task(TextId what, const Ref<Object>& hint);

    Ref<Object> start_, target_, wall_, door_;
    Ref<Label> what_;
    Ref<Object> done_;                          // a check mark beside it
    Ref<Object> withMoveStick_, withAimStick_;  // hands that show how to use the sticks
    bool isHit_ = false;
    std::optional<MatchPlan> online_;  // otherwise the first match is played at home
};

/// The door out of the tutorial.
class GuideTransfer : public Component {
public:
    void onEnter(Collider& other) override;
};

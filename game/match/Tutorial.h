#pragma once
#include "engine/object/Component.h"
#include "engine/object/Name.h"
#include "engine/widget/Label.h"

class PlayerEvent;

/// A new player's first minute, in a small garden of its own: eat, shoot, and leave through the door, behind which the
/// first match begins. It comes before every match until the player has finished it.
class Tutorial : public Component {
public:
    static Fields fields();

    /// Starts the tutorial instead of the requested match, if the player has not finished it yet. It leads to that
    /// match.
    static bool beginGuide();
    /// The running tutorial, or null.
    static Tutorial* now();
    /// The player goes elsewhere. The tutorial begins anew before the next match.
    static void interrupt();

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
    void task(TextId what, const Ref<Object>& hint);

    Ref<Object> start_, target_, wall_, door_;
    Ref<Label> what_;
    Ref<Object> done_;                          // a check mark beside it
    Ref<Object> withMoveStick_, withAimStick_;  // hands that show how to use the sticks
    bool isHit_ = false;
};

/// The door out of the tutorial.
class GuideTransfer : public Component {
public:
    void onEnter(Collider& other) override;
};

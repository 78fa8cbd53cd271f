#pragma once
#include "engine/object/Component.h"
#include "engine/object/Name.h"
#include "engine/widget/Label.h"

class PlayerEvent;

/// A new player's first minute, in a small garden of its own: eat, shoot, and out through the door, behind which the
/// first match begins. Until it was played to its end, it comes before every match.
class Tutorial : public Component {
public:
    static Fields fields();

    /// Begins it, when it is still to be played, in place of the match that was asked for. It leads there.
    static bool beginGuide();
    /// The one that is being played, or none.
    static Tutorial* now();

    // What the player did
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
    Ref<Object> withMoveStick_, withAimStick_;  // hands that show what to do
    bool isHit_ = false;
};

/// The way out.
class GuideTransfer : public Component {
public:
    void onEnter(Collider& other) override;
};

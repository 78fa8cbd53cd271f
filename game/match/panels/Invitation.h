#pragma once
#include "engine/widget/Label.h"

/// Shown on the result when the player has left the match for a team's invitation. Leads to the team after a few
/// seconds, or at once at a tap.
class Invitation : public Component {
public:
    static auto fields() { return Fields{child("seconds", &Invitation::label_time)}; }
    static auto actions() { return Actions{action("ButtonMatch", &Invitation::Join5v5Team)}; }

    int time = 5;  ///< seconds until the player goes to the team

    void onBegin() override { every(0, 1, &Invitation::invokeCountDown); }

private:
    void invokeCountDown();
    void Join5v5Team();

    Ref<Label> label_time;
};

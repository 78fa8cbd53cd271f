#pragma once
#include "engine/widget/Label.h"

/// On a result whose match the player has left for a team's invitation: he goes there in a moment, or at once at a tap.
class Invitation : public Component {
public:
    static auto fields() { return Fields{child("seconds", &Invitation::label_time)}; }
    static auto actions() { return Actions{action("join", &Invitation::Join5v5Team)}; }

    int time = 5;  ///< seconds until it is followed

    void onBegin() override { every(0, 1, &Invitation::invokeCountDown); }

private:
    void invokeCountDown();
    void Join5v5Team();

    Ref<Label> label_time;
};

/*
 * Counts `time` down and then, or at a tap, stops the timer and lets `MatchEnd` take the
 * invitation.
 */
#include "game/match/panels/Invitation.h"

#include "game/match/end/MatchEnd.h"

static const Registered<Invitation> registered{"Invitation"};

void Invitation::invokeCountDown() {
    if (--time == 0) return Join5v5Team();
    label_time->setNumber(time);
}

void Invitation::Join5v5Team() {
    cancel(&Invitation::invokeCountDown);
    MatchEnd::Instance()->takeInvitation();
}

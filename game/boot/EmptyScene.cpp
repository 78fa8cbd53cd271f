/*
 * Settles consent before the ads start, while the countdown to the next scene runs alongside and
 * does not wait for them.
 */
#include "game/boot/EmptyScene.h"

#include "engine/object/World.h"
#include "game/platform/consent/Advertisements.h"

static const Registered<EmptyScene> registered{"EmptyScene"};

void EmptyScene::onBegin() {
    run(Wait());
    Advertisements& ads = *Advertisements::Instance();
    if (!ads.UserConsentWasSet()) ads.SetUserConsent(true);
    ads.Initialize();
}

Routine EmptyScene::Wait() {
    co_await seconds(invitationTime);
    game().world().loadScene("Main");
}

/*
 * Eases the camera's object towards the hero in each late frame, and passes the hero's position on
 * to the ears and, as a point on the screen, to aiming. While the hero is missing or hidden, all
 * of these keep their last values.
 */
#include "game/meadow/Follow.h"

#include "engine/app/App.h"
#include "engine/device/AudioSource.h"
#include "engine/widget/Panels.h"

static const Registered<Follow> registered{"Follow"};

void Follow::onLateFrame() {
    if (!hero_ || !hero_->isShown()) return;
    constexpr float softness = 0.14f;  // of the way that is left, in each step
    const vec3 hero = hero_->transform().worldPosition();
    // A gap of 10 shrinks to 8.6, then to about 7.4. The goal lies 2 units from the hero towards
    // negative z.
    transform().setPosition(glm::mix(transform().position(), hero - vec3(0, 0, 2), softness));
    game().part<Ears>().position = hero;
    if (const Camera* camera = object().getInChildren<Camera>())
        game().part<AimFrom>().point = camera->view(game().part<Panels>().screen()).toScreen(hero);
}

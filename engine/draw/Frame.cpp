/*
 * Draws a picture from back to front: the scenery through the first running camera, darkness with
 * its lights, then the panels, which therefore stay undarkened. Without a camera only a plain
 * background lies behind the panels.
 */
#include "engine/draw/Frame.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Darkness.h"
#include "engine/draw/Scenery.h"
#include "engine/object/Game.h"
#include "engine/object/World.h"

/// The first component of a type that runs.
template <class T>
static T* running(World& world) {
    // Visits all of them but keeps the first; null if none runs.
    T* found = nullptr;
    world.eachRunning<T>([&found](T& one) { found = found ? found : &one; });
    return found;
}

void Frame::draw(ivec2 size, float back) {
    renderer_.setBack(back);
    const vec2 screen(size);
    Interface* const panels = game_.has<Interface>() ? &game_.part<Interface>() : nullptr;
    if (panels) panels->refresh(View::flat(screen));
    if (const Camera* camera = running<Camera>(game_.world())) {
        renderer_.begin(size, camera->background());
        drawWorld(camera->view(screen), back);
    } else {
        renderer_.begin(size, Colour::hex(0));
    }
    if (panels) panels->draw(renderer_, View::flat(screen));
}

void Frame::drawWorld(const View& view, float back) {
    Scenery& scenery = game_.part<Scenery>();
    scenery.refresh(view);
    scenery.draw(renderer_, back);

    const Darkness* darkness = running<Darkness>(game_.world());
    if (!darkness || darkness->colour().a <= 0) return;
    const Rect seen = Rect::around(vec2(0), view.screen);
    std::vector<Renderer::Light> lights;
    game_.world().eachRunning<Light>([&](const Light& light) {
        const vec3 middle = light.transform().worldPosition();
        // Projects the middle and a point on the rim, so the radius is in screen units and follows
        // the view.
        const vec2 at = view.toScreen(middle), rim = view.toScreen(middle + view.right * light.radius());
        const float radius = glm::distance(at, rim);
        // A light with radius 40 whose middle lies 30 outside the edge still reaches in, so it is
        // kept.
        if (seen.grown(radius).contains(at)) lights.push_back({at, radius, light.soft()});
    });
    renderer_.darken(darkness->colour(), lights);
}

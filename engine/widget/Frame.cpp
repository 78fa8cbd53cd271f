/*
 * Gathers what decides a picture into a Look, then paints from it. Gathering also refreshes the
 * panels and the scenery, so it has to come before painting, and drawAnew does it even when it
 * then draws nothing. Comparing the new Look with the last one painted tells whether another
 * picture is worth drawing.
 */
#include "engine/widget/Frame.h"

#include "engine/draw/world/Camera.h"
#include "engine/draw/world/Darkness.h"
#include "engine/draw/world/Scenery.h"
#include "engine/object/Game.h"
#include "engine/object/World.h"
#include "engine/widget/Panels.h"

/// The first running component of a type.
template <class T>
static T* running(World& world) {
    T* found = nullptr;
    world.eachRunning<T>([&found](T& one) { found = found ? found : &one; });
    return found;
}

/// The lights that can be seen on the screen.
static std::vector<Renderer::Light> lightsIn(World& world, const View& view) {
    const Rect seen = Rect::around(vec2(0), view.screen);
    std::vector<Renderer::Light> lights;
    world.eachRunning<Light>([&](const Light& light) {
        const vec3 middle = light.transform().worldPosition();
        // The world radius becomes a screen radius by projecting a second point on the rim, to the
        // right as the camera sees it.
        const vec2 at = view.toScreen(middle), rim = view.toScreen(middle + view.right * light.radius());
        const float radius = glm::distance(at, rim);
        // A light whose centre is off the screen still counts while its glow reaches in.
        if (seen.grown(radius).contains(at)) lights.push_back({at, radius, light.soft()});
    });
    return lights;
}

Frame::Look Frame::refresh(ivec2 size) {
    Look look{.size = size, .background = Colour::hex(0), .dark = Colour::hex(0, 0)};
    const vec2 screen(size);
    const auto note = [&look](const Batch& batch) { look.revisions.emplace_back(&batch, batch.revision()); };
    Panels& panels = game_.part<Panels>();
    panels.setScreen(screen);
    // Has to precede the notes below, since refilling a batch changes its revision.
    panels.refresh();
    for (const Panel* panel : panels.all()) panel->visit([&](const Panel& one, int, int) { note(one.batch()); });
    const Camera* const camera = running<Camera>(game_.world());
    // Without a camera the view stays all zero, which paint() takes as having no world to draw.
    if (!camera) return look;
    Scenery& scenery = game_.part<Scenery>();
    const View view = camera->view(screen);
    scenery.refresh(view);
    for (const Batch* one : scenery.batches()) note(*one);
    look.background = camera->background();
    look.view = view.matrix;
    look.viewBefore = scenery.viewBefore(1).matrix;
    const Darkness* const darkness = running<Darkness>(game_.world());
    if (!darkness || darkness->colour().a <= 0) return look;
    look.dark = darkness->colour();
    look.lights = lightsIn(game_.world(), view);
    return look;
}

void Frame::paint(const Look& look, float back) {
    renderer_.setBack(back);
    renderer_.begin(look.size, look.background);
    if (look.view != mat4(0)) game_.part<Scenery>().draw(renderer_, back);
    if (look.dark.a > 0) renderer_.darken(look.dark, look.lights);
    game_.part<Panels>().draw(renderer_, View::flat(vec2(look.size)));
}

void Frame::draw(ivec2 size, float back) { paint(refresh(size), back); }

bool Frame::drawAnew(ivec2 size, float back) {
    Look look = refresh(size);
    // After forget() or a change of size this doesn't hold, so a picture is drawn even while a
    // panel is coming. Returning here leaves steps_ and last_ alone, so the next call still
    // compares with what was really painted.
    if (size == last_.size && game_.part<Panels>().isComing()) return false;
    const bool isNew = look != last_;
    // Judged only when a step has passed. Calls between two steps find an equal Look but a
    // different `back`, so they keep painting if that step changed something.
    if (game_.steps() != std::exchange(steps_, game_.steps())) isLively_ = isNew;
    if (!isNew && !isLively_) return false;
    paint(look, back);
    last_ = std::move(look);
    return true;
}

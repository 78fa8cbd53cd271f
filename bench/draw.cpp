/*
 * Measures how long it takes to turn a scene into vertices, against a plain loop that writes as
 * many quads from a list. Match holds the scene: play() changes it between rounds, unmeasured, and
 * fill() refreshes the scenery for the camera's view and then the panels. BareList is sized from
 * the quads of a first fill, so that fill has to come before it. In the end one real frame is
 * drawn offscreen, just to count its draw calls.
 */
#include "bench/Bench.h"
#include "engine/device/Screen.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/world/Camera.h"
#include "engine/draw/world/Mesh.h"
#include "engine/draw/world/Scenery.h"
#include "engine/object/Game.h"
#include "engine/object/World.h"
#include "engine/widget/Frame.h"
#include "engine/widget/Label.h"
#include "engine/widget/Panels.h"
#include "engine/widget/Sprite.h"

namespace {

/// A match as the camera sees it: 400 sprites, of which heroes and shots move, walls, and an interface with a counter.
class Match {
public:
    Match() {
        Object& eye = game_.world().addObject("camera");
        eye.transform().setPosition({0, 10, -6});
        eye.transform().setAngles({58, 0, 0});
        camera_ = &eye.add<Camera>();
        // The first 120 sprites are the ones that move; only their transforms are kept for play().
        for (int i = 0; i < sprites; ++i) addSprite(i < moving ? "fox"_picture : "gem"_picture, i < moving);
        Mesh& ground = game_.world().add<Mesh>("ground");
        ground.setPicture("ground"_picture);
        ground.setSize({60, 0, 60});
        ground.setTile(6);
        for (int i = 0; i < 60; ++i) {
            Mesh& wall = game_.world().add<Mesh>("wall");
            wall.transform().setPosition({chance_.real(-20, 20), 0, chance_.real(-20, 20)});
            wall.setSize({2, 0.8f, 1});
            wall.setPicture("wall_top"_picture);
            wall.setFront("wall_front"_picture);
        }
        Panel& hud = game_.world().add<Panel>("hud");
        for (int i = 0; i < 40; ++i) {
            Object& row = hud.object().addChild("row");
            row.transform().setPosition({chance_.real(-500, 500), chance_.real(-300, 300), 0});
            row.add<Sprite>().setPicture("bar"_picture);
            Label& text = row.addChild("text").add<Label>();
            text.setText("12,480");
            if (i == 0) score_ = &text;
        }
        for (int i = 0; i < 3; ++i) game_.step();
    }

    /// What happens between two pictures; not measured.
    void play() {
        ++frame_;
        // Each one drifts 0.05 along x a round and sways 0.03 along z, where it is back after
        // every second round.
        for (Transform* one : movers_) one->setPosition(one->position() + vec3(0.05f, 0, frame_ % 2 ? 0.03f : -0.03f));
        // Runs from 0 to 0.49 and then jumps back, so the view differs from one round to the next.
        camera_->transform().setPosition({0.01f * static_cast<float>(frame_ % 50), 10, -6});
        // The counter changes in one round of ten, so in the other nine play() leaves the panels
        // alone.
        if (frame_ % 10 == 0) score_->setNumber(frame_);
    }

    void fill() {
        Scenery& scenery = game_.part<Scenery>();
        scenery.refresh(camera_->view({1280, 720}));
        game_.part<Panels>().refresh();
    }

    int quads() {
        int all = game_.part<Scenery>().batch().size();
        for (const Panel* panel : game_.part<Panels>().all()) all += panel->batch().size();
        return all;
    }
    std::uint32_t revision() { return game_.part<Scenery>().batch().revision(); }
    Game& game() { return game_; }

    static constexpr int sprites = 400, moving = 120;

private:
    void addSprite(PictureName picture, bool moves) {
        Object& object = game_.world().addObject("sprite");
        object.transform().setPosition({chance_.real(-10, 10), 0, chance_.real(-8, 8)});
        Sprite& sprite = object.add<Sprite>();
        sprite.setPicture(picture);
        sprite.setSize(vec2(1));
        sprite.setStands(true);
        if (moves) movers_.push_back(&object.transform());
    }

    // camera_, score_ and movers_ point into the world of this game and hold only as long as it
    // does.
    Game game_;
    Random chance_{3};
    Camera* camera_ = nullptr;
    Label* score_ = nullptr;
    std::vector<Transform*> movers_;
    int frame_ = 0;
};

/// The same number of pictures in a plain list, written straight into vertices.
class BareList {
public:
    // Four vertices for each picture: fill() writes through a bare pointer and relies on this
    // being exact.
    explicit BareList(int count) : vertices_(static_cast<std::size_t>(count) * 4) {
        Random chance(5);
        for (int i = 0; i < count; ++i)
            all_.push_back({{chance.real(-9, 9), 0, chance.real(-9, 9)}, vec2(1), {0, 100, 900, 1000}, 0xffffffff});
    }
    void fill() {
        Vertex* out = vertices_.data();
        for (const One& one : all_) {
            // Corners go round from the top left: a picture of size 1 at (2, 0, 3) starts at (1.5,
            // 0.5, 3) and ends at (1.5, -0.5, 3).
            const vec2 half = one.size * 0.5f;
            const auto& [left, top, right, bottom] = one.where;
            *out++ = {one.at + vec3(-half.x, half.y, 0), left, top, one.colour};
            *out++ = {one.at + vec3(half.x, half.y, 0), right, top, one.colour};
            *out++ = {one.at + vec3(half.x, -half.y, 0), right, bottom, one.colour};
            *out++ = {one.at + vec3(-half.x, -half.y, 0), left, bottom, one.colour};
        }
    }

private:
    struct One {
        vec3 at;
        vec2 size;
        std::array<std::uint16_t, 4> where;
        std::uint32_t colour;
    };
    std::vector<One> all_;
    std::vector<Vertex> vertices_;
};

}  // namespace

void benchDraw(Bench& bench) {
    Match match;
    match.fill();
    BareList bare(match.quads());
    // Taken after the first fill(), so only the measured rounds count towards the revisions
    // required below.
    const std::uint32_t before = match.revision();
    constexpr int rounds = 401;
    bench.compare(
        "a match frame, to vertices from a bare list", 10, [&] { match.fill(); }, [&] { bare.fill(); }, rounds,
        [&] { match.play(); });
    bench.require(match.revision() - before >= rounds, "a frame that was filled anew each time");
    bench.require(match.quads() >= Match::sprites, "every sprite in it");

    std::string why;
    const auto screen = Screen::open(Screen::Kind::offscreen, {1280, 720}, "bench", why);
    // Without a screen there is no renderer either, so one check covers both failures.
    const auto renderer = screen ? Renderer::make(match.game().part<Pages>(), why) : nullptr;
    bench.require(renderer != nullptr, why);
    if (!renderer) return;
    Frame(match.game(), *renderer).draw(screen->size());
    // Here the ratio is a plain count: 20 draw calls hold, 21 fall short.
    bench.report("its draw calls", renderer->drawCalls(), 20);
}

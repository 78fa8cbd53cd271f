#include <epoxy/gl.h>

#include "bench/PeerMatch.h"
#include "engine/base/Assets.h"
#include "engine/device/Screen.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Frame.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/space/Body.h"
#include "engine/space/Collider.h"
#include "engine/widget/Panels.h"

// A match of 9 heroes, 170 pieces of food and 100 shots in flight. These stand in for the real ones, made of the same
// parts of the engine, so that it shows early what an arena may cost.
namespace {

constexpr float arenaSide = 40;
constexpr int heroCount = 9, foodCount = 170, shotCount = 100, wallCount = 60;

vec3 anywhere(Game& game) {
    constexpr float half = arenaSide / 2;
    return {game.random().real(-half, half), 0, game.random().real(-half, half)};
}

class Food final : public Component {
public:
    void onEnter(Collider&) override { transform().setPosition(anywhere(game())); }
};

/// Looks for food every now and then, and runs there.
class Runner final : public Component {
public:
    void onBegin() override { every(game().random().real(0, 0.5f), 0.5f, &Runner::look); }

private:
    void look() {
        const vec3 place = transform().position();
        const Food* food = game().world().nearest<Food>(place, arenaSide);
        const vec3 way = (food ? food->transform().position() : vec3(0)) - place;
        object().get<Body>()->setVelocity(way / std::max(glm::length(way), 0.1f) * 5.0f);
    }
};

class Shot final : public Component {
public:
    void leave(Body& thrower) {
        object().get<BoxCollider>()->ignore(thrower);
        transform().setPosition(thrower.transform().position());
        transform().setAngles({0, game().random().real(0, 360), 0});
        object().get<Body>()->setVelocity(transform().forward() * 10.0f);
        after(game().random().real(0.4f, 0.8f), &Shot::end);
    }
    void onEnter(Collider& other) override {
        if (Body* hit = other.object().get<Body>()) hit->push(transform().forward());
        end();
    }

private:
    void end() { object().destroy(); }
};

/// Fills the arena, and lets the heroes throw by turns whenever a shot has ended.
class Match final : public Component {
public:
    void onBegin() override {
        for (int i = 0; i < wallCount; ++i) {
            Transform& wall = put("Wall").transform();
            wall.setAngles({0, i % 3 ? 90.0f * static_cast<float>(i % 2) : game().random().real(0, 180), 0});
        }
        for (int i = 0; i < foodCount; ++i) put("Food");
        for (int i = 0; i < heroCount; ++i) heroes_.push_back(put("Hero").get<Body>());
    }
    void onFixedStep() override {
        for (int i = flying(); i < shotCount; ++i)
            put("Shot").get<Shot>()->leave(*heroes_[static_cast<std::size_t>(++turn_ % heroCount)]);
    }
    void onLateFrame() override {
        object().at("camera").transform().setPosition(heroes_[0]->transform().position() + vec3(0, 10, -6.6f));
    }
    int flying() {
        int count = 0;
        game().world().eachRunning<Shot>([&count](const Shot&) { ++count; });
        return count;
    }

private:
    Object& put(std::string_view name) {
        Object& made = *game().part<Templates>().copy(name);
        made.transform().setPosition(anywhere(game()));
        return made;
    }

    std::vector<Body*> heroes_;
    int turn_ = 0;
};

/// One picture over the whole screen, drawn with nothing but what the graphics card needs for that.
class BareRectangle {
public:
    BareRectangle() {
        constexpr int side = 512;
        const std::vector<std::uint32_t> pixels(side * side, 0xff80c080);
        glGenTextures(1, &texture_);
        glBindTexture(GL_TEXTURE_2D, texture_);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, side, side, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        program_ = glCreateProgram();
        attach(GL_VERTEX_SHADER, R"(#version 300 es
            out vec2 where;
            void main() {
                where = vec2(gl_VertexID & 1, gl_VertexID >> 1);
                gl_Position = vec4(where * 2.0 - 1.0, 0.0, 1.0);
            })");
        attach(GL_FRAGMENT_SHADER, R"(#version 300 es
            precision mediump float;
            uniform sampler2D picture;
            in vec2 where;
            out vec4 result;
            void main() { result = texture(picture, where); })");
        glLinkProgram(program_);
    }
    ~BareRectangle() {
        glDeleteTextures(1, &texture_);
        glDeleteProgram(program_);
    }
    BareRectangle(const BareRectangle&) = delete;
    BareRectangle& operator=(const BareRectangle&) = delete;

    void draw() const {
        glDisable(GL_DEPTH_TEST);
        glDisable(GL_BLEND);
        glBindVertexArray(0);
        glUseProgram(program_);
        glBindTexture(GL_TEXTURE_2D, texture_);
        glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
        glEnable(GL_BLEND);
    }

private:
    void attach(GLenum kind, const char* text) const {
        const GLuint shader = glCreateShader(kind);
        glShaderSource(shader, 1, &text, nullptr);
        glCompileShader(shader);
        glAttachShader(program_, shader);
        glDeleteShader(shader);
    }

    GLuint texture_ = 0, program_ = 0;
};

const Registered<Food> food{"Food"};
const Registered<Runner> runner{"Runner"};
const Registered<Shot> shot{"Shot"};
const Registered<Match> match{"Match"};

}  // namespace

void benchArena(Bench& bench) {
    Game game;
    game.part<Assets>().alsoLookIn(VANTRA_ROOT "/bench/arena");
    Match& all = *game.part<Templates>().copy("Match")->get<Match>();
    for (int i = 0; i < 100; ++i) game.step();

    PeerMatch peer(1);
    bench.compare(
        "a whole step of a match, to a Box2D world", 1, [&] { game.step(); }, [&] { peer.playPeer(); }, 2001,
        [&] { peer.prepare(); });
    bench.require(all.flying() > shotCount / 2, "a sky full of shots");

    std::string why;
    const auto screen = Screen::open(Screen::Kind::offscreen, {1280, 720}, "bench", why);
    const auto renderer = screen ? Renderer::make(game.part<Pages>(), why) : nullptr;
    bench.require(renderer != nullptr, why);
    if (!renderer) return;
    Frame frame(game, *renderer);
    const BareRectangle rectangle;
    bench.compare(
        "its picture, to one rectangle that fills the screen", 6,
        [&] {
            frame.draw(screen->size());
            glFinish();
        },
        [&] {
            rectangle.draw();
            glFinish();
        },
        201, [&] { game.step(); });
}

#include <epoxy/gl.h>

#include "bench/OfflineMatch.h"
#include "bench/PeerMatch.h"
#include "engine/device/Screen.h"
#include "engine/draw/Frame.h"
#include "game/arena/MapRandomer.h"
#include "game/core/GameValues.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/Invincibility.h"
#include "game/hero/Legs.h"
#include "game/hero/Shot.h"
#include "game/hero/makeHero.h"

namespace {

constexpr std::size_t heroCount = 9;
constexpr int shotCount = 100;

/// Keeps a match as busy as one can be: nine heroes who run about, and a hundred shots in flight.
class Bustle final : public Component {
public:
    void onFixedStep() override {
        while (heroes_.size() < heroCount) join();
        constexpr std::uint64_t stroll = 40;
        for (std::size_t i = 0; i < heroes_.size(); ++i)
            if ((game().steps() + i) % stroll == 0) heroes_[i]->legs().run(anyWay());
        for (int i = flying(); i < shotCount; ++i) {
            PlayerEvent& hero = *heroes_[++turn_ % heroCount];
            Shot* shot = Shot::make(hero, hero.arrows().weapon());
            // Slow ones that fly for a second, over every wall: nine heroes could not keep so many others in the air.
            shot->range = shot->speed = 10;
            shot->throughWall = true;
            shot->leave(hero.transform().worldPosition(), game().random().real(0, 360));
        }
    }
    int flying() {
        int count = 0;
        game().world().eachRunning<Shot>([&count](const Shot& shot) { count += shot.isFlying; });
        return count;
    }

private:
    void join() {
        PlayerEvent* const own = PlayerEvent::own();
        PlayerEvent& hero =
            heroes_.empty() ? *own : makeHero({.name = "Mika", .place = MapRandomer::Instance()->randomPosition()});
        hero.gear<Invincibility>().createWudi(false, 1e6f);
        heroes_.push_back(&hero);
    }
    vec2 anyWay() {
        const float angle = game().random().real(0, glm::two_pi<float>());
        return {std::cos(angle), std::sin(angle)};
    }

    std::vector<PlayerEvent*> heroes_;
    std::size_t turn_ = 0;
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

void measure(Bench& bench, Game& game, Bustle& bustle) {
    PeerMatch peer(1);
    bench.compare(
        "a whole step of a match, to a Box2D world", 1, [&] { game.step(); }, [&] { peer.playPeer(); }, 2001,
        [&] { peer.prepare(); });
    bench.require(bustle.flying() > shotCount / 2, "a sky full of shots");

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

}  // namespace

void benchArena(Bench& bench) {
    OfflineMatch match;
    Bustle& bustle = match.game.world().add<Bustle>("bustle");
    for (int i = 0; i < 120; ++i) match.game.step();
    measure(bench, match.game, bustle);
}

#include <epoxy/gl.h>

#include <algorithm>
#include <limits>

#include "bench/Bustle.h"
#include "bench/OfflineMatch.h"
#include "bench/PeerMatch.h"
#include "engine/device/Screen.h"
#include "engine/widget/Frame.h"

namespace {

/// One picture that covers the screen, drawn with only the calls that the graphics card needs for it.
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

/// A match that is as busy as it can get, once it has settled.
struct BusyMatch : OfflineMatch {
    Bustle& bustle = game.world().add<Bustle>("bustle");

    explicit BusyMatch(EArenaType arena) : OfflineMatch(arena) {
        for (int i = 0; i < 120; ++i) game.step();
    }
};

/// Of five equal matches, the fastest time of each step counts, for both: a step uses more memory than its peer, and
/// suffers more from whatever else the machine does.
void measureSteps(Bench& bench) {
    constexpr std::size_t steps = 2000;
    std::vector<double> ours(steps, std::numeric_limits<double>::infinity()), theirs = ours;
    for (int run = 0; run < 5; ++run) {
        BusyMatch match(eLow);
        PeerMatch peer(1);
        for (std::size_t i = 0; i < steps; ++i) {
            peer.prepare();
            theirs[i] = std::min(theirs[i], Bench::seconds([&] { peer.playPeer(); }));
            ours[i] = std::min(ours[i], Bench::seconds([&] { match.game.step(); }));
        }
    }
    std::ranges::sort(ours);
    std::ranges::sort(theirs);
    bench.report("a whole step of a match, to a Box2D world", ours[steps / 2] / theirs[steps / 2], 1);
}

/// Pictures from all over the arena, since some places show more than others.
void measurePicture(Bench& bench, Game& game, std::string_view name, double most) {
    constexpr int stepsBetween = 20;
    std::string why;
    const auto screen = Screen::open(Screen::Kind::offscreen, {1280, 720}, "bench", why);
    const auto renderer = screen ? Renderer::make(game.part<Pages>(), why) : nullptr;
    bench.require(renderer != nullptr, why);
    if (!renderer) return;
    Frame frame(game, *renderer);
    const BareRectangle rectangle;
    bench.compare(
        name, most,
        [&] {
            frame.draw(screen->size());
            glFinish();
        },
        [&] {
            rectangle.draw();
            glFinish();
        },
        201,
        [&] {
            for (int i = 0; i < stepsBetween; ++i) game.step();
        });
}

}  // namespace

void benchArena(Bench& bench) {
    measureSteps(bench);
    for (const EArenaType arena : {eLow, eDark}) {
        BusyMatch match(arena);
        measurePicture(
            bench, match.game,
            arena == eLow ? "its picture, to one rectangle that fills the screen" : "the same in the dark arena",
            arena == eLow ? 5.5 : 6);  // the night lies over all of it
        bench.require(match.bustle.flying() > Bustle::shotCount / 2, "a sky full of shots");
    }
}

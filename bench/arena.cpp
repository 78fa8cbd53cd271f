#include <epoxy/gl.h>

#include "bench/Bustle.h"
#include "bench/OfflineMatch.h"
#include "bench/PeerMatch.h"
#include "engine/device/Screen.h"
#include "engine/draw/Frame.h"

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

void measureSteps(Bench& bench, Game& game) {
    PeerMatch peer(1);
    bench.compare(
        "a whole step of a match, to a Box2D world", 1, [&] { game.step(); }, [&] { peer.playPeer(); }, 2001,
        [&] { peer.prepare(); });
}

void measurePicture(Bench& bench, Game& game, std::string_view name) {
    std::string why;
    const auto screen = Screen::open(Screen::Kind::offscreen, {1280, 720}, "bench", why);
    const auto renderer = screen ? Renderer::make(game.part<Pages>(), why) : nullptr;
    bench.require(renderer != nullptr, why);
    if (!renderer) return;
    Frame frame(game, *renderer);
    const BareRectangle rectangle;
    bench.compare(
        name, 5.5,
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
    for (const EArenaType arena : {eLow, eDark}) {
        OfflineMatch match(arena);
        Bustle& bustle = match.game.world().add<Bustle>("bustle");
        for (int i = 0; i < 120; ++i) match.game.step();
        if (arena == eLow) measureSteps(bench, match.game);
        measurePicture(
            bench, match.game,
            arena == eLow ? "its picture, to one rectangle that fills the screen" : "the same in the dark arena");
        bench.require(bustle.flying() > Bustle::shotCount / 2, "a sky full of shots");
    }
}

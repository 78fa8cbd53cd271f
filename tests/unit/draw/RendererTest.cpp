/*
 * Renders small scenes on a screen without a window, reads the image back and compares single
 * pixels. The fixture opens a screen and then makes a renderer on the pages of its game. Some
 * tests hand a batch straight to the renderer between `begin` and `read`, while others fill a
 * world, step the game and let a frame draw it. Besides colours, the tests count draw calls, take
 * the graphics context away, and ask whether a frame had to be drawn at all.
 */
#include "engine/draw/Renderer.h"

#include <epoxy/gl.h>

#include "engine/draw/Atlas.h"
#include "engine/draw/text/Font.h"
#include "engine/draw/world/Camera.h"
#include "engine/draw/world/Darkness.h"
#include "engine/draw/world/Mesh.h"
#include "engine/draw/world/Scenery.h"
#include "engine/object/Game.h"
#include "engine/object/World.h"
#include "engine/widget/Frame.h"
#include "engine/widget/Panel.h"
#include "engine/widget/Sprite.h"
#include "tests/takeContextAway.h"
#include "tests/unit/draw/KeptScreen.h"

namespace {

/// A disc of one colour that stands on the ground.
struct Disc final : Drawable {
    Disc() { setStands(true); }
    void draw(Batch& out) override {
        // The shape is a white square, one unit wide and high, coloured by the tint. The object's
        // position is the middle of its lower side, so a point at `up * 0.1f` is near the foot and
        // one at `up * 0.9f` near the top.
        out.picture(plane(), game().part<Pages>().white(), {{-0.5f, 0}, {0.5f, 1}}, {tint()});
    }
};

struct RendererTest : KeptScreen {
    static constexpr ivec2 size{320, 180};
    Game game;
    std::string why;
    std::unique_ptr<Screen> screen;
    // Declared after the screen and so destroyed before it, while the context it draws with still
    // exists.
    std::unique_ptr<Renderer> renderer;

    void SetUp() override {
        // The renderer needs the context that opening the screen makes, so the order matters. If
        // the screen fails, the renderer stays empty, and the check below shows the reason from
        // `why`.
        screen = Screen::open(Screen::Kind::offscreen, size, "test", why);
        if (screen) renderer = Renderer::make(game.part<Pages>(), why);
        ASSERT_TRUE(renderer) << why;
    }

    /// The colour at a point of the interface, as rrggbb.
    static std::uint32_t at(const Image& image, vec2 point) {
        // The interface has its origin in the middle and y going up, while the rows of an image
        // count from the top. The point (0, 0) is thus column 160 and row 89 of the 320 x 180
        // image.
        const auto* pixel =
            image.at(static_cast<int>(point.x) + size.x / 2, size.y / 2 - 1 - static_cast<int>(point.y));
        return static_cast<std::uint32_t>(pixel[0] << 16 | pixel[1] << 8 | pixel[2]);
    }
};

TEST_F(RendererTest, PicturesAreDrawnOnTheirPixelsInOrder) {
    Batch batch;
    const Picture& white = game.part<Pages>().white();
    batch.picture(Plane(), white, {{-10, -10}, {10, 10}}, {Colour::hex(0xff0000)});
    batch.picture(Plane(), white, {{0, 0}, {20, 20}}, {Colour::hex(0x0000ff, 0.5f)});
    batch.picture(Plane(), white, {{40, 0}, {60, 20}}, {.colour = Colour::hex(0x00ff00), .additive = true});
    renderer->begin(size, Colour::hex(0x400000));
    renderer->draw(batch, View::flat(size));
    const Image seen = renderer->read();
    EXPECT_EQ(at(seen, {-10, -10}), 0xff0000u);
    EXPECT_EQ(at(seen, {-11, -10}), 0x400000u);
    // Blue at half strength over full red leaves about half of each.
    EXPECT_EQ(at(seen, {5, 5}), 0x7f0080u);
    // Additive green keeps the red of the background, 0x40, where a normal picture would have
    // replaced it.
    EXPECT_EQ(at(seen, {45, 5}), 0x40ff00u);
    // One call for all three means that additive pictures need no separate pass, which is what
    // keeps them in order with the others.
    EXPECT_EQ(renderer->drawCalls(), 1);

    renderer->begin(size, Colour::hex(0x400000));
    // The window includes its left side and excludes its right one: the pixel at -5 is drawn and
    // the one at 50 is not.
    renderer->draw(batch, View::flat(size), {.window = Rect{{-5, -20}, {50, 20}}});
    const Image part = renderer->read();
    EXPECT_EQ(at(part, {-6, -5}), 0x400000u);
    EXPECT_EQ(at(part, {-5, -5}), 0xff0000u);
    EXPECT_EQ(at(part, {49, 5}), 0x40ff00u);
    EXPECT_EQ(at(part, {50, 5}), 0x400000u);

    // Pictures that are added later, even on further pages and while drawing off-screen, leave the earlier ones
    // unchanged.
    Pages& pages = game.part<Pages>();
    const std::vector<std::uint8_t> blue = [] {
        std::vector<std::uint8_t> pixels;
        for (int i = 0; i < 1500 * 1500; ++i) pixels.insert(pixels.end(), {0, 0, 255, 255});
        return pixels;
    }();
    pages.add({1500, 1500}, blue);
    const Picture last = pages.add({1500, 1500}, blue);
    // Two pictures of 1500 x 1500 do not fit on one page, so the second has to open another after
    // the first frame was already drawn.
    EXPECT_GT(last.spot.page, 0);
    batch.picture(Plane(), last, {{-60, 0}, {-40, 20}});
    renderer->setAside(true);
    renderer->begin(size, Colour::hex(0));
    // The batch still holds the quads from the beginning. They point at places in the first page,
    // so they come out right only if that page was kept when the further one was added.
    renderer->draw(batch, View::flat(size));
    const Image later = renderer->read();
    EXPECT_EQ(at(later, {-50, 5}), 0x0000ffu);
    EXPECT_EQ(at(later, {-5, -5}), 0xff0000u);
}

TEST_F(RendererTest, ALostContextGetsItsPicturesAndLettersBack) {
    Batch batch;
    Pages& pages = game.part<Pages>();
    const Picture& white = pages.white();
    const Picture& photo = game.part<Atlas>().add("photo", {{2, 2}, std::vector<std::uint8_t>(16, 255)});
    Font& font = game.part<Fonts>().current();
    const Font::Drawn& letter = font.draw(font.letter(U'g'), {40, 8});
    Picture glyph{.spot = letter.spot, .size = letter.size};
    const auto show = [&] {
        renderer->begin(size, Colour::hex(0x400000));
        renderer->draw(batch, View::flat(size));
        return renderer->read().pixels;
    };
    batch.picture(Plane(), white, {{-60, -10}, {-40, 10}}, {Colour::hex(0xff0000)});
    batch.picture(Plane(), photo, {{-30, -10}, {-10, 10}});
    batch.picture(Plane(), glyph, {{0, -20}, {40, 20}});
    // Drawing once before the photo changes makes sure that its first version has reached the
    // graphics card and really gets replaced.
    const auto before = show();
    game.part<Atlas>().add("photo", {{2, 2}, std::vector<std::uint8_t>(16, 128)});  // a newer one in its place
    const auto newer = show();
    EXPECT_NE(newer, before);
    for (int i = 0; i < 3; ++i) {
        // Several rounds show that whatever is needed to restore the pictures is itself kept after
        // a restoration. The image must equal `newer`, with the replaced photo, not the one from
        // `before`.
        takeContextAway();
        EXPECT_TRUE(renderer->renew(why)) << why;
        EXPECT_EQ(show(), newer);
    }
}

// Keeps the real function while the test has put its own in its place.
PFNGLTEXSTORAGE3DPROC makeTexture;

/// Makes the next texture from memory that is full of red.
void makeRedTexture(GLenum target, GLsizei levels, GLenum format, GLsizei width, GLsizei height, GLsizei depth) {
    // Putting the real function back comes first. The call below goes through the same pointer and
    // would otherwise end up here again without end, and only this one texture is meant to start
    // out red.
    epoxy_glTexStorage3D = makeTexture;
    glTexStorage3D(target, levels, format, width, height, depth);
    // One buffer in the size of the largest level serves them all, since smaller levels just read
    // fewer pixels from its start.
    const std::vector<std::uint32_t> red(static_cast<std::size_t>(width) * height, 0xff0000ff);
    for (int level = 0; level < levels; ++level)
        for (int page = 0; page < depth; ++page)
            glTexSubImage3D(target, level, 0, 0, page, width >> level, height >> level, 1, GL_RGBA, GL_UNSIGNED_BYTE,
                            red.data());
}

TEST_F(RendererTest, WhatTheMemoryOfTheGraphicsCardHeldBeforeNeverShows) {
    Pages& pages = game.part<Pages>();
    const auto add = [&pages](ivec2 size) {
        // All bytes are zero, so these pictures are fully transparent, and any red that is seen
        // comes from outside them.
        return pages.add(size, std::vector<std::uint8_t>(static_cast<std::size_t>(size.x) * size.y * 4));
    };
    add({100, 100});
    add({100, 80});  // between it and the next one, which lies below both, nothing was ever drawn
    Batch batch;
    // A picture this large is squeezed into about 21 pixels, so the smaller levels of the texture
    // are read, where one pixel stands for many and can take in what lies beside the picture.
    batch.picture(Plane(), add({Pages::largest, 150}), Rect::around(vec2(0), vec2(21.01f)));
    // The replacement has to be in place before the renderer makes the texture for its first
    // frame.
    makeTexture = std::exchange(epoxy_glTexStorage3D, makeRedTexture);
    renderer->begin(size, Colour::hex(0));
    renderer->draw(batch, View::flat(size));
    const Image seen = renderer->read();
    // The square reaches about 10.5 from the middle, so these points cover it together with its
    // edges, where a neighbour would show first.
    for (int x = -12; x < 12; ++x)
        for (int y = -12; y < 12; ++y) EXPECT_EQ(at(seen, {x, y}), 0u) << x << " " << y;
}

TEST_F(RendererTest, AWallCoversAHeroBehindItButNotOneInFrontOfIt) {
    Object& eye = game.world().addObject("eye");
    eye.transform().setPosition({0, 8, -5});
    eye.transform().setAngles({58, 0, 0});
    const Camera& camera = eye.add<Camera>();
    game.part<Atlas>().add("stone", {{8, 8}, std::vector<std::uint8_t>(256, 255)});
    Mesh& stone = game.world().add<Mesh>("wall");
    stone.setSize({3, 1, 0.5f});
    stone.setPicture("stone"_picture);
    stone.setFront("stone"_picture);
    stone.setTint(Colour::hex(0x808080));
    const auto stand = [this](vec3 spot, std::uint32_t colour) {
        Disc& disc = game.world().add<Disc>("disc");
        disc.transform().setPosition(spot);
        disc.setTint(Colour::hex(colour));
    };
    // Figures lean back from the camera: the one in front of the wall reaches into it, the one behind rises above it.
    const vec3 before(-0.8f, 0, -0.3f), behind(0.8f, 0, 0.3f);
    // The wall is 0.5 deep, from z = -0.25 to 0.25, so the two stand just 0.05 in front of it and
    // behind it. With the camera pitched by 58 degrees, `view.up` is about (0, 0.53, 0.85), which
    // carries the top of the front one to about z = 0.46, beyond the wall's back.
    stand(before, 0xff0000);
    stand(behind, 0x0000ff);
    game.step();
    Frame frame(game, *renderer);
    frame.draw(size);
    const View view = camera.view(size);
    const Image seen = renderer->read();
    EXPECT_EQ(at(seen, view.toScreen(before + view.up * 0.1f)), 0xff0000u);
    EXPECT_EQ(at(seen, view.toScreen(before + view.up * 0.9f)), 0xff0000u);
    EXPECT_NE(at(seen, view.toScreen(behind + view.up * 0.1f)), 0x0000ffu);
    EXPECT_EQ(at(seen, view.toScreen(behind + view.up * 0.9f)), 0x0000ffu);

    // In the dark only what is lit can be seen.
    Darkness& dark = game.world().add<Darkness>("dark");
    dark.setColour(Colour::hex(0));
    for (int i = 0; i < Renderer::mostLights; ++i)  // lights out of sight must not displace a visible one
        game.world().add<Light>("far").transform().setPosition({50.0f + static_cast<float>(i), 0, 0});
    // Added last, when there are already as many lights as the renderer takes, so simply using the
    // first ones would leave it out. Its radius of 1 does not reach the figure behind the wall,
    // about 1.7 away.
    Light& light = game.world().add<Light>("light");
    light.transform().setPosition(before);
    light.setRadius(1);
    game.step();
    frame.draw(size);
    const Image night = renderer->read();
    EXPECT_EQ(at(night, view.toScreen(before + view.up * 0.1f)), 0xff0000u);
    EXPECT_EQ(at(night, view.toScreen(behind + view.up * 0.9f)), 0x000000u);
}

TEST_F(RendererTest, AWideViewShowsWhatStandsBelowTheEyeWhole) {
    Object& eye = game.world().addObject("eye");
    eye.transform().setPosition({0, 8, -5});
    eye.transform().setAngles({58, 0, 0});
    Camera& camera = eye.add<Camera>();
    camera.setFieldOfView(80);
    // This spot is slightly behind the eye, which is at z = -5 and 8 above the ground. It lies
    // about 33 degrees below the middle of the view, which a field of 80 degrees still takes in.
    const vec3 below(0, 0, -5.2f);
    Disc& disc = game.world().add<Disc>("disc");
    disc.transform().setPosition(below);
    disc.setTint(Colour::hex(0xff0000));
    game.step();
    Frame(game, *renderer).draw(size);
    const Image seen = renderer->read();
    const View view = camera.view(size);
    for (const float height : {0.1f, 0.5f, 0.9f})
        EXPECT_EQ(at(seen, view.toScreen(below + view.up * height)), 0xff0000u) << height;
}

TEST_F(RendererTest, AScreenHigherThanWideShowsAsMuchToTheSidesAsASquare) {
    const Camera& camera = game.world().add<Camera>("eye");
    const vec3 beside(3, 0, 10);
    // Twice the height at the same width must not narrow the view, so a point at the side stays in
    // the same column.
    EXPECT_NEAR(camera.view({360, 720}).toScreen(beside).x, camera.view({360, 360}).toScreen(beside).x, 0.1f);
    // The point is 45 degrees above the middle and lands on the upper edge, 1800 of 3600 pixels
    // up, so even this very high screen takes in no more than 90 degrees from bottom to top.
    EXPECT_NEAR(camera.view({360, 3600}).toScreen({0, 10, 10}).y, 1800, 0.1f) << "it looks up to the sky";
}

TEST_F(RendererTest, AStillSceneIsNotRedrawn) {
    Object& eye = game.world().addObject("eye");
    eye.transform().setPosition({0, 8, -5});
    eye.transform().setAngles({58, 0, 0});
    eye.add<Camera>();
    Disc& disc = game.world().add<Disc>("disc");
    Frame frame(game, *renderer);
    // Returns whether the frame had to be drawn. The two values used for `back` are two moments
    // between the same steps, at which a moving thing is in different places and a resting one is
    // not.
    const auto isNew = [&](float back) { return frame.drawAnew(size, back); };
    const auto afterStep = [&] {
        game.step();
        return isNew(0.25f);
    };
    EXPECT_TRUE(afterStep());
    EXPECT_TRUE(isNew(0.75f)) << "all of it has just come";
    EXPECT_FALSE(afterStep() || isNew(0.75f));
    for (Object* moved : {&disc.object(), &eye}) {
        // One move keeps the frame busy for longer than one step: it is drawn at both moments
        // while the thing is on its way, and once more after the next step, at rest. Only then may
        // drawing stop. The camera is put through the same as the disc, since its movement changes
        // the whole image.
        moved->transform().setPosition(moved->transform().position() + vec3(0.1f, 0, 0));
        EXPECT_TRUE(afterStep());
        EXPECT_TRUE(isNew(0.75f)) << "on its way";
        EXPECT_TRUE(afterStep()) << "where it came to rest";
        isNew(0.75f);
        EXPECT_FALSE(afterStep() || isNew(0.75f));
    }
    Darkness& dark = game.world().add<Darkness>("dark");
    Light& light = game.world().add<Light>("light");
    EXPECT_TRUE(afterStep());
    isNew(0.75f);
    light.setRadius(1);
    EXPECT_TRUE(afterStep());
    // Something that goes away changes the image without any change to what is left, so it has to
    // be noticed too.
    dark.destroy();
    EXPECT_TRUE(afterStep());
    isNew(0.75f);
    EXPECT_FALSE(afterStep());
    // Nothing in the scene has changed here, so only the forgotten state can cause the new
    // drawing.
    frame.forget();
    EXPECT_TRUE(isNew(0.75f));
}

TEST(ScreenTest, AMissingDisplayIsReportedInOneLine) {
    // SDL's dummy driver runs without any display, so opening a window has to fail on every
    // machine. The variable is removed right after the attempt so that it does not affect screens
    // opened later in the same program.
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    std::string why;
    EXPECT_FALSE(Screen::open(Screen::Kind::window, {320, 180}, "test", why));
    unsetenv("SDL_VIDEODRIVER");
    EXPECT_NE(why.find("no display"), std::string::npos);
    EXPECT_EQ(why.find('\n'), std::string::npos);
}

TEST_F(RendererTest, NothingIsDrawnBehindAPanelThatFillsTheScreen) {
    Sprite* sky = nullptr;
    for (const char* name : {"lobby", "store"}) {
        // After the loop `sky` is the one in the second panel, which lies on top. Making it
        // see-through or smaller has to bring the first panel back.
        sky = &game.world().add<Panel>(name).object().addChild("sky").add<Sprite>();
        sky->setSize(size);
    }
    game.step();
    Frame frame(game, *renderer);
    frame.draw(size);
    EXPECT_EQ(renderer->drawCalls(), 1);
    sky->setTint(Colour::hex(0xffffff, 0.5f));
    frame.draw(size);
    EXPECT_EQ(renderer->drawCalls(), 2);
    sky->setTint(Colour());
    // The sky is opaque again but no longer reaches the edges of the screen, so what lies behind
    // it counts once more.
    sky->setSize(size - 2);
    frame.draw(size);
    EXPECT_EQ(renderer->drawCalls(), 2);
}

}  // namespace

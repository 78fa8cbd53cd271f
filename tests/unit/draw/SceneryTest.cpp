/*
 * Puts cards, figures, meshes, trails and particles into a world and inspects the batch that the
 * scenery builds for a fixed view. Each card writes a letter into its colour, so the order from
 * back to front can be read as a word. Refreshing takes in what changed since the last time, so
 * tests change something, refresh and compare. Effects that live over time are stepped with the
 * game, and the later tests follow them past the end of their object.
 */
#include "engine/draw/world/Scenery.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <glm/gtc/packing.hpp>

#include "engine/draw/Atlas.h"
#include "engine/draw/world/Figure.h"
#include "engine/draw/world/Mesh.h"
#include "engine/draw/world/Particles.h"
#include "engine/draw/world/Trail.h"
#include "engine/object/Game.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"

namespace {

/// One quad whose colour holds a letter, to tell it from the others.
struct Card final : Drawable {
    char letter = '?';
    // Counts the calls to `draw`, which shows whether a refresh reused the quad from before.
    int drawn = 0;

    void draw(Batch& out) override {
        ++drawn;
        // The letter becomes the red part, so 'a', which is 97, is stored as 97 / 255 and read
        // back as 97 from the lowest byte of the vertex colour.
        const Colour colour{static_cast<float>(letter) / 255, 1, 1};
        out.picture(plane(), game().part<Pages>().white(), Rect::around(vec2(0), vec2(1)), {colour});
    }
};

struct SceneryTest : testing::Test {
    Game game;
    Scenery& scenery = game.part<Scenery>();
    View view = View::perspective({0, 10, -6}, fromAngles({58, 0, 0}), 40, {1280, 720});

    Card& card(char letter, vec3 at, int layer = 0, Object* parent = nullptr) {
        // With a parent, the position is relative to it, and the card becomes part of whatever the
        // parent belongs to.
        Object& object = parent ? parent->addChild("card") : game.world().addObject("card");
        object.transform().setPosition(at);
        Card& made = object.add<Card>();
        made.letter = letter;
        made.setLayer(layer);
        return made;
    }
    /// Makes particles with fields written as in a template.
    static Particles& particles(Object& of, const std::map<std::string_view, std::string_view>& style) {
        // Goes through the table of fields, as text in a template does, so values such as "0.2
        // 0.5" are parsed by the field itself. The names must exist in the type, because the
        // search result is used directly.
        const ComponentType& type = *ComponentType::named("particles");
        Component& made = of.add(type);
        for (const auto& [name, value] : style) {
            const auto field = std::ranges::find(type.fields, name, &Field::name);
            field->give(made, field->read(value).get());
        }
        return static_cast<Particles&>(made);
    }
    /// The letters of the visible cards from back to front.
    std::string seen() {
        scenery.refresh(view);
        std::string all;
        // A quad has four corners of the same colour, so reading the first of each is enough.
        for (std::size_t i = 0; i < scenery.batch().vertices().size(); i += 4)
            all += static_cast<char>(scenery.batch().vertices()[i].colour & 255);
        return all;
    }
};

TEST_F(SceneryTest, WithinALayerNearerAndThenLaterOnesLieOnTop) {
    card('c', {0, 0, -1});
    card('a', {5, 0, 4});
    card('b', {-5, 3, 2});
    card('d', {0, 0, -1});
    card('z', {0, 0, 9}, 1);
    Card& low = card('-', {0, 0, -5}, -1);
    // The cards a, b and c are at z = 4, 2 and -1 and follow from far to near. The cards c and d
    // share one place, so the one added later is on top. Layers come before distance: z is the
    // farthest and still last, and the low one is the nearest and still first.
    EXPECT_EQ(seen(), "-abcdz");
    low.setLayer(2);
    EXPECT_EQ(seen(), "abcdz-");
    low.object().hide();
    EXPECT_EQ(seen(), "abcdz");
    low.object().show();
    low.setLayer(0);
    low.transform().setPosition({0, 0, 3});
    EXPECT_EQ(seen(), "a-bcdz");
}

TEST_F(SceneryTest, OnlyChangedThingsAreRedrawn) {
    Card& still = card('a', {0, 0, 3});
    Card& mover = card('b', {0, 0, 2});
    card('c', {0, 0, 1});
    seen();
    const std::uint32_t revision = scenery.batch().revision();
    seen();
    // An equal revision means that the batch was left untouched, not just rebuilt with the same
    // content.
    EXPECT_EQ(scenery.batch().revision(), revision);
    for (const float z : {2.5f, 3.5f, 0.5f}) {
        mover.transform().setPosition({1, 0, z});
        // The mover passes the card at z = 3 and then the one at z = 1, so each place in the order
        // is taken once.
        EXPECT_EQ(seen(), z > 3 ? "bac" : z > 1 ? "abc" : "acb");
    }
    view = View::perspective({3, 10, -6}, fromAngles({58, 0, 0}), 40, {1280, 720});
    seen();
    EXPECT_EQ(still.drawn, 1);
    // Once at first and once for each of its three moves. Moving the eye may sort the quads again
    // but draws none anew.
    EXPECT_EQ(mover.drawn, 4);
    mover.object().destroy();
    EXPECT_EQ(seen(), "ac");
}

TEST_F(SceneryTest, AFigureIsDrawnUprightAndInOnePieceHoweverItsObjectTurns) {
    Object& hero = game.world().addObject("hero");
    hero.transform().setAngles({90, 200, 0});
    Object& body = hero.addChild("body");
    body.add<Figure>();
    card('h', {0, 0, 0}, 0, &body);
    Card& hand = card('w', {0.5f, 0.25f, 0}, 0, &body);
    card('e', {0, 0, 5}, -1, &body);
    card('x', {0, 0, 0.2f});
    // The card e is far behind x by its own position, yet comes after it, because the figure takes
    // one place in the order as a whole. The layer of e only puts it first within the figure.
    EXPECT_EQ(seen(), "xehw");
    const auto middleOf = [this](std::size_t quad) {
        const auto all = scenery.batch().vertices().subspan(quad * 4, 4);
        // Corners 0 and 2 are opposite each other, so their average is the middle of the quad.
        return (all[0].at + all[2].at) * 0.5f;
    };
    // The hand's place of (0.5, 0.25) is laid out along the right and up directions of the view,
    // so the angles of 90 and 200 degrees on the hero have no effect on it.
    EXPECT_LT(glm::distance(middleOf(3) - middleOf(2), view.right * 0.5f + view.up * 0.25f), 1e-5f);
    hand.transform().setPosition({0.5f, 1, 0});
    seen();
    EXPECT_LT(glm::distance(middleOf(3) - middleOf(2), view.right * 0.5f + view.up), 1e-5f);
}

TEST_F(SceneryTest, ParticlesOnAWideCircleStandOnItsRim) {
    constexpr float radius = 50, size = 1;
    Particles& bank = particles(game.world().addObject("bank"), {{"burst", "200"}, {"rim", "2"}});
    bank.setRadius(radius);
    game.step();
    scenery.refresh(view);
    ASSERT_EQ(scenery.batch().size(), 200);
    for (const Vertex& corner : scenery.batch().vertices()) {
        // Each quad may reach at most its own size inwards from the rim, so no particle is allowed
        // to start inside the circle.
        EXPECT_GT(glm::length(vec2(corner.at.x, corner.at.z)), radius - size);
        EXPECT_LT(std::abs(corner.lean), size) << "as deep as the middle of the circle";
    }
}

TEST_F(SceneryTest, AMeshKeepsPartsTakenFromOthersInPlace) {
    Mesh& all = game.world().add<Mesh>("all");
    // Removes what a new mesh has of its own, so that only the two taken parts are counted below.
    all.clear();
    all.transform().setPosition({10, 0, 0});
    for (const float x : {1.0f, 2.0f}) {
        Object& place = game.world().addObject("tile");
        place.transform().setPosition({x, 0, 3});
        Mesh& tile = place.add<Mesh>();
        game.part<Atlas>().add("grass", {{4, 4}, std::vector<std::uint8_t>(64, 255)});
        tile.setPicture("grass"_picture);
        all.take(tile);
        // The tile is gone before the mesh is drawn, so the mesh has to own what it took.
        place.destroy();
    }
    Batch out;
    all.draw(out);
    ASSERT_EQ(out.size(), 2);
    // The first tile stood at x = 1 and z = 3, and its corner is half a unit away from that. The
    // mesh itself is at x = 10, which must not shift the parts it took.
    EXPECT_LT(glm::distance(out.vertices()[0].at, vec3(0.5f, 0, 3.5f)), 1e-5f);
    EXPECT_LT(glm::distance(out.vertices()[4].at, vec3(1.5f, 0, 3.5f)), 1e-5f);
}

TEST_F(SceneryTest, ATrailNarrowsTowardsItsEndAndVanishesOnceItsObjectRests) {
    Object& arrow = game.world().addObject("arrow");
    arrow.add<Trail>();
    for (int i = 0; i < 10; ++i) {
        arrow.transform().setPosition({0.1f * static_cast<float>(i), 0, 0});
        game.step();
    }
    scenery.refresh(view);
    const auto corners = scenery.batch().vertices();
    // Ten places in a row are joined by nine quads of four corners, the oldest first.
    ASSERT_EQ(corners.size(), 9u * 4);
    const auto widthAt = [&](std::size_t one, std::size_t other) {
        return glm::distance(corners[one].at, corners[other].at);
    };
    EXPECT_NEAR(widthAt(33, 34), 0.4f, 0.001f);
    // This is where the fourth quad begins, three of nine joints from the end of the trail, so a
    // third of the full width of 0.4 is left.
    EXPECT_NEAR(widthAt(12, 15), 0.4f / 3, 0.001f);  // six steps old, of nine
    EXPECT_NEAR(widthAt(0, 3), 0, 0.001f) << "a short one ends in a point too";
    for (int i = 0; i < 25; ++i) {
        game.step();
        scenery.refresh(view);
    }
    EXPECT_EQ(scenery.batch().size(), 0);
}

TEST_F(SceneryTest, ABurstEndsItsObjectAndLeavesTheGamesRandomNumbersAlone) {
    const Ref<Object> effect = game.world().addObject("effect");
    particles(*effect, {{"burst", "20"}, {"life", "0.2 0.5"}, {"once", "yes"}});
    // Asks a copy, so the game's own sequence does not advance. The same number must still come
    // next at the end, which shows that the particles took none from it.
    const std::uint64_t next = Random(game.random()).next();
    game.step();
    game.step();
    scenery.refresh(view);
    EXPECT_EQ(scenery.batch().size(), 20);
    // That makes 22 steps, about 0.37 seconds at 60 steps a second, so the shortest lives of 0.2
    // to 0.5 seconds are over but not all of them.
    for (int i = 0; i < 20; ++i) game.step();
    scenery.refresh(view);
    EXPECT_LT(scenery.batch().size(), 20);
    for (int i = 0; i < 15; ++i) game.step();
    // After 37 steps, about 0.62 seconds, even the longest life has passed, and the object has
    // ended by itself.
    EXPECT_FALSE(effect);
    EXPECT_EQ(game.random().next(), next);
}

TEST_F(SceneryTest, TrailsAndParticlesFadeOutAfterTheirObjectEnds) {
    Object& shot = game.world().addObject("shot");
    shot.add<Trail>();
    shot.add<Particles>().setRate(60);
    for (int i = 0; i < 10; ++i) {
        shot.transform().setPosition({0.1f * static_cast<float>(i), 0, 0});
        game.step();
    }
    const auto quads = [this] {
        scenery.refresh(view);
        return scenery.batch().size();
    };
    const int before = quads();
    shot.destroy();
    // No step lies between, so ending the object must not make anything vanish at once.
    EXPECT_EQ(quads(), before);
    for (int i = 0; i < 20; ++i) game.step();
    EXPECT_EQ(quads(), 10) << "the particles are left, which live for a second";
    // Together with the 20 before, these 70 steps are longer than the one second a particle lives.
    // Whatever carried the remains has to be gone from the world as well.
    for (int i = 0; i < 50; ++i) game.step();
    EXPECT_EQ(quads(), 0);
    EXPECT_TRUE(game.world().roots().empty());

    Object& other = game.world().addObject("shot");
    other.add<Particles>().setRate(60);
    for (int i = 0; i < 10; ++i) game.step();
    other.destroy();
    // The first root is now what carries the remaining particles. Ending it early must not create
    // another carrier for them in turn.
    game.world().roots().front()->destroy();
    EXPECT_TRUE(game.world().roots().empty()) << "what is left over leaves nothing itself";
}

/// Where a corner was a step ago, as a picture between two steps shows it.
vec3 placeBefore(const Vertex& corner) {
    // The three numbers are the corner's movement during the last step, packed as half floats.
    // Taking it away from the present place gives the earlier one, at the reduced precision that
    // the comparison below allows for.
    const auto& way = corner.way;
    return corner.at - vec3(glm::unpackHalf1x16(way[0]), glm::unpackHalf1x16(way[1]), glm::unpackHalf1x16(way[2]));
}

TEST_F(SceneryTest, PartsOfAFigureAreShownPartwayWhileTheyHopTurnAndGrow) {
    Object& hero = game.world().addObject("hero");
    hero.add<Figure>();
    Transform& head = card('h', {0, 0, 0}, 0, &hero).transform();
    std::vector<Vertex> last;
    for (int i = 0; i < 5; ++i) {
        // The distances are 0, 0.1, 0.2, 0.3 and 0.3, so the last round also checks that a figure
        // at rest has no movement left over.
        const float far = 0.1f * static_cast<float>(std::min(i, 3));
        hero.transform().setPosition({far, 0, 0});
        head.setPosition({0, 2 * far, 0});
        head.setAngles({0, 0, 100 * far});
        head.setScale(1 + far);
        game.step();
        seen();
        const auto now = scenery.batch().vertices();
        ASSERT_EQ(now.size(), 4u);
        // In the first round `last` is empty and nothing is compared. Later each corner is traced
        // back separately, because turning and growing move the four by different amounts.
        for (std::size_t corner = 0; corner < last.size(); ++corner)
            EXPECT_LT(glm::distance(placeBefore(now[corner]), last[corner].at), 0.001f) << i;
        // Copied, because the next refresh changes the vertices that `now` only looks at.
        last.assign(now.begin(), now.end());
    }
}

}  // namespace

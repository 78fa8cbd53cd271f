/*
 * Puts the same random crowd of shapes into the engine's contacts and into a Box2D world and
 * demands that both report the same begun and ended touches in each of 20'000 steps. Box2D owns
 * the motion: a step changes bodies, copies the places of those that can move to `Contacts`, then
 * lets both sides look for touches. The two name their shapes differently, so results are compared
 * as sorted pairs of Box2D numbers. The seed of the generator is fixed, which makes a failing step
 * repeatable.
 */
#include <gtest/gtest.h>

#include <random>
#include <unordered_map>

#include "tests/unit/contacts/Box2dPeer.h"

namespace {

enum Group { runner, shot, block, gem };
// Indexed by `Group`, bit n admits group n: shots have 1 | 4 = 5, so they meet runners and blocks.
// The table must stay symmetric, since Box2D needs the consent of both masks.
constexpr std::array<std::uint16_t, 4> meets{1 << runner | 1 << shot | 1 << block | 1 << gem, 1 << runner | 1 << block,
                                             1 << runner | 1 << shot, 1 << runner};

/// A crowd of shapes of all kinds that move, rest, come and go, in a Box2D world and in our contacts alike.
class Crowded {
public:
    Crowded() {
        for (int group = 0; group < 4; ++group)
            for (int other = 0; other < 4; ++other)
                if (meets[static_cast<std::size_t>(group)] >> other & 1) contacts_.letMeet(group, other);
        for (int i = 0; i < 12; ++i) add(runner);
        for (int i = 0; i < 30; ++i) add(shot);
        for (int i = 0; i < 25; ++i) add(block);
        for (int i = 0; i < 90; ++i) add(gem);
        add(Shape::box(corner + vec3(0, 0, 8), {300, 1, 0.5f}, 3), block);  // wider than all stripes of `Crowd`
    }

    void step() {
        // Box2D reports the ended touches of a destroyed body at once, but `peer_.step` clears
        // them, so touches cut short by a removal are not compared.
        for (int i = 0; i < 2; ++i) replace(random_() % things_.size());
        for (const Thing& thing : things_) {
            // Relies on the order of the enum: blocks and gems are static.
            if (thing.group > shot) continue;
            b2Body& body = peer_.body(thing.number);
            if (random_() % 30 == 0) {
                const float speed = thing.group == runner ? 4 : 12;
                body.SetLinearVelocity({chance(-speed, speed), chance(-speed, speed)});
            }
            if (random_() % 90 == 0) body.SetTransform(place(), chance(0, 6));
            Shape shape = thing.shape;
            shape.centre = {body.GetPosition().x, body.GetPosition().y};
            shape.axis = {body.GetTransform().q.c, body.GetTransform().q.s};
            contacts_.move(thing.id, shape);
        }
        // Box2D judges the places copied above and only then moves; `contacts_` learns the new
        // places in the next step.
        peer_.step(1.0f / 60);
        contacts_.find();
    }

    std::vector<Box2dPeer::Pair> found(Contacts::Change change) const {
        std::vector<Box2dPeer::Pair> pairs;
        for (const Contacts::Touch& touch : contacts_.touches())
            if (touch.change == change) {
                // `std::minmax` returns references, which stay valid here because `at` refers into
                // the map.
                const auto [low, high] = std::minmax(numbers_.at(touch.first), numbers_.at(touch.second));
                pairs.push_back({low, high});
            }
        std::ranges::sort(pairs);
        return pairs;
    }
    std::vector<Box2dPeer::Pair> begun() { return sorted(peer_.begun); }
    std::vector<Box2dPeer::Pair> ended() { return sorted(peer_.ended); }

private:
    struct Thing {
        Group group;
        Shape shape;
        Contacts::Id id;
        std::uint32_t number;  // its number in the Box2D world
    };
    static constexpr vec3 corner{-1000, 1, 64};

    static std::vector<Box2dPeer::Pair> sorted(std::vector<Box2dPeer::Pair> pairs) {
        std::ranges::sort(pairs);
        return pairs;
    }
    float chance(float low, float high) { return std::uniform_real_distribution(low, high)(random_); }
    b2Vec2 place() {
        const float x = chance(-9, 9);
        return {corner.x + x, corner.z + chance(-9, 9)};
    }

    void add(Group group) {
        const b2Vec2 at = place();
        const vec3 centre{at.x, 1, at.y};
        const float width = chance(0.2f, 1.2f);
        const bool round = random_() % 2 == 0;
        add(round ? Shape::sphere(centre, width / 2) : Shape::box(centre, {width, 1, chance(0.2f, 2)}, chance(0, 360)),
            group);
    }
    // `peer_` numbers shapes by counting additions, so `count_` matches only while each shape is
    // added to both sides.
    void add(const Shape& shape, Group group) {
        const bool solid = group == runner || group == block;
        const Contacts::Id id = contacts_.add(group, shape, {.solid = solid, .body = group == runner ? ++bodies_ : 0});
        peer_.add(shape, group, meets[group], solid, group == runner || group == shot);
        numbers_[id] = count_;
        things_.push_back({group, shape, id, count_++});
    }
    /// Replaces a thing by a new one of the same group.
    void replace(std::size_t place) {
        // The new thing lands at the end and then moves into the freed place, so the crowd stays
        // at 158.
        contacts_.remove(things_[place].id);
        peer_.remove(things_[place].number);
        add(things_[place].group);
        things_[place] = things_.back();
        things_.pop_back();
    }

    std::mt19937 random_{11};
    Contacts contacts_;
    Box2dPeer peer_;
    std::vector<Thing> things_;
    std::unordered_map<Contacts::Id, std::uint32_t> numbers_;
    std::uint32_t count_ = 0;
    int bodies_ = 0;
};

TEST(Contacts, BeginAndEndWhenBox2dSaysSo) {
    Crowded place;
    std::size_t begun = 0, ended = 0;
    for (int step = 0; step < 20'000; ++step) {
        place.step();
        ASSERT_EQ(place.found(Contacts::Change::entered), place.begun()) << "in step " << step;
        ASSERT_EQ(place.found(Contacts::Change::left), place.ended()) << "in step " << step;
        begun += place.begun().size();
        ended += place.ended().size();
    }
    // Two empty lists are equal as well, so these totals prove that there was something to
    // compare.
    EXPECT_GT(begun, 20'000);
    EXPECT_GT(ended, 10'000);
}

}  // namespace

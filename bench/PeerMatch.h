/*
 * Plays one match in two contact systems and checks that they tell the same story. Each round goes
 * prepare(), playPeer(), play(): the first steers the Box2D bodies and copies their places, the
 * second steps that world, the third gives the copied places to our contacts. One index stands for
 * the same shape in shapes_, ids_ and the peer, and heroes and shots come first, which lets a
 * plain loop cover all that moves. Both sides log changes under a step number, and check()
 * compares the logs once at the end.
 */
#pragma once
#include <random>
#include <tuple>

#include "bench/Bench.h"
#include "tests/unit/contacts/Box2dPeer.h"

/// An offline match, `size` times over in an arena `size` times as large: heroes walk about and run into walls, shots
/// fly, end and are fired again by other heroes, and food lies still. Box2D simulates it. Our contacts are given the
/// resulting positions, since no two solvers agree to the last bit, and must find the same contacts.
class PeerMatch {
public:
    // The side grows with the square root, so crowding stays the same: size 1 gives 40, size 10
    // about 126, ten times the area.
    explicit PeerMatch(int size) : arena_(40 * std::sqrt(static_cast<float>(size))), heroes_(9u * size) {
        for (int group = 0; group < 4; ++group)
            for (int other = 0; other < 4; ++other)
                if (meets[static_cast<std::size_t>(group)] >> other & 1) contacts_.letMeet(group, other);
        for (std::size_t i = 0; i < heroes_; ++i) add(Shape::box(anywhere(), vec3(0.8f)), hero);
        for (int i = 0; i < 100 * size; ++i)
            add(i % 2 ? Shape::sphere(anywhere(), 0.2f) : Shape::box(anywhere(), {0.15f, 1, 0.8f}), shot);
        for (int i = 0; i < 170 * size; ++i)
            add(i % 2 ? Shape::sphere(anywhere(), 0.25f) : Shape::box(anywhere(), vec3(0.5f)), food);
        for (int i = 0; i < 60 * size; ++i)
            add(Shape::box(anywhere(), {1, 1, chance(1, 5)}, i % 3 ? 90.0f * (i % 2) : chance(0, 180)), wall);
    }

    /// Decides where heroes turn to and which shots are fired again, and notes where everything is.
    void prepare() {
        // The peer's last step ran under the present number, so its contacts must be noted before
        // step_ goes up.
        notePeer();
        constexpr std::size_t stroll = 40, flight = 36;
        // Shots follow heroes in the lists: 9 heroes give 9 + 100 = 109, 90 give 90 + 1000.
        const std::size_t moving = heroes_ + heroes_ * 100 / 9;
        for (std::size_t one = 0; one < moving; ++one) {
            b2Body& body = peer_.body(one);
            const bool walks = one < heroes_;
            // Adding the index spreads the turns: of 100 shots, two or three are fired again in
            // each step after the first.
            if (step_ == 0 || (step_ + one) % (walks ? stroll : flight) == 0) {
                const float angle = chance(0, 6.28f), speed = walks ? 3.0f : 10.0f;
                if (!walks) body.SetTransform(peer_.body(random_() % heroes_).GetPosition(), angle);
                body.SetLinearVelocity({-speed * std::sin(angle), speed * std::cos(angle)});
            }
            const b2Transform& place = body.GetTransform();
            shapes_[one].centre = {place.p.x, place.p.y};
            shapes_[one].axis = {place.q.c, place.q.s};
        }
        moving_ = moving;
        ++step_;
    }

    void playPeer() { peer_.step(1.0f / 60); }

    void play() {
        for (std::size_t one = 0; one < moving_; ++one) contacts_.move(ids_[one], shapes_[one]);
        contacts_.find();
        // The pushes are only counted, since the peer's solver decides where the bodies go.
        pushes_ += contacts_.separate().size();
        for (const Contacts::Touch& touch : contacts_.touches())
            if (touch.change != Contacts::Change::staying)
                told_.push_back({step_, touch.change == Contacts::Change::entered, pairOf(touch.first, touch.second)});
    }

    void check(Bench& bench) {
        notePeer();
        std::ranges::sort(told_);
        std::ranges::sort(peerTold_);
        bench.require(told_ == peerTold_, "the same contacts as Box2D reports");
        // Two empty logs would be equal too, so there must be more than one change a step on
        // average.
        bench.require(told_.size() > step_ && pushes_ > step_ / 10, "a lively match");
    }

private:
    enum Group { hero, food, shot, wall };
    static constexpr std::array<std::uint16_t, 4> meets{1 << food | 1 << shot | 1 << wall, 1 << hero,
                                                        1 << hero | 1 << wall, 1 << hero | 1 << shot};
    using Told = std::tuple<std::size_t, bool, Box2dPeer::Pair>;  // the step, whether it began or ended, and the pair

    void notePeer() {
        for (const auto& pair : peer_.begun) peerTold_.push_back({step_, true, pair});
        for (const auto& pair : peer_.ended) peerTold_.push_back({step_, false, pair});
    }
    float chance(float low, float high) { return std::uniform_real_distribution(low, high)(random_); }
    vec3 anywhere() {
        const float x = chance(-arena_ / 2, arena_ / 2);
        return {x, 1, chance(-arena_ / 2, arena_ / 2)};
    }

    void add(const Shape& shape, Group group) {
        const bool solid = group == hero || group == wall, moves = group == hero || group == shot;
        // Counts from 1, so that the first hero doesn't share 0 with everything that is no hero.
        const int body = group == hero ? static_cast<int>(shapes_.size()) + 1 : 0;
        const Contacts::Id id = contacts_.add(group, shape, {.solid = solid, .body = body});
        numbers_[id] = static_cast<std::uint32_t>(shapes_.size());
        ids_.push_back(id);
        shapes_.push_back(shape);
        peer_.add(shape, group, meets[static_cast<std::size_t>(group)], solid, moves);
    }

    Box2dPeer::Pair pairOf(Contacts::Id one, Contacts::Id other) const {
        // Smaller number first, so a pair compares equal whichever of the two was named first.
        const auto [low, high] = std::minmax(numbers_.at(one), numbers_.at(other));
        return {low, high};
    }

    std::mt19937 random_{7};
    float arena_;
    std::size_t heroes_, moving_ = 0, step_ = 0, pushes_ = 0;
    std::vector<Shape> shapes_;
    std::vector<Contacts::Id> ids_;
    std::unordered_map<Contacts::Id, std::uint32_t> numbers_;  // of the shapes
    Contacts contacts_;
    Box2dPeer peer_;
    std::vector<Told> told_, peerTold_;
};

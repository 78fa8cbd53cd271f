#include <cstdio>
#include <random>
#include <string>

#include "bench/Bench.h"
#include "tests/unit/contacts/Box2dPeer.h"

namespace {

constexpr float stepTime = 1.0f / 60;
constexpr int stepsPerRound = 10;

enum Group { hero, food, shot, wall };
constexpr std::array<std::uint16_t, 4> meets{1 << food | 1 << shot | 1 << wall, 1 << hero, 1 << hero | 1 << wall,
                                             1 << hero | 1 << shot};

/// An offline match, `size` times over on an arena as many times as large: heroes walk about and run into walls,
/// shots fly, end and are thrown again by another hero, food rests. Box2D's world and our contacts play the same one.
class Match {
public:
    Match(int size, int rounds) : arena_(40 * std::sqrt(static_cast<float>(size))), heroes_(9u * size) {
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
        velocities_.resize(heroes_ + 100u * size);
        orders_.resize(static_cast<std::size_t>(rounds * stepsPerRound));
        for (std::size_t step = 0; step < orders_.size(); ++step) plan(step);
    }

    void playPeer() {
        for (int i = 0; i < stepsPerRound; ++i) {
            for (const Order& order : orders_[peerStep_++]) {
                b2Body& body = peer_.body(order.shape);
                if (order.shape >= heroes_) {
                    const b2Vec2 place = peer_.body(order.from).GetPosition();
                    body.SetTransform(place, order.angle);
                }
                body.SetLinearVelocity({order.velocity.x, order.velocity.y});
            }
            for (std::size_t one = 0; one < heroes_; ++one) {
                const b2Vec2 place = peer_.body(one).GetPosition();
                heroPlaces_.push_back({place.x, place.y});
            }
            peer_.step(stepTime);
            note(peerTold_, peerStep_ - 1, peer_.begun, 'b');
            note(peerTold_, peerStep_ - 1, peer_.ended, 'e');
        }
    }

    /// Heroes stand where the peer's do: no two solvers agree to the last bit, and the contacts shall be the same.
    void play() {
        for (int i = 0; i < stepsPerRound; ++i) {
            const vec2* places = &heroPlaces_[ourStep_ * heroes_];
            for (std::size_t one = 0; one < heroes_; ++one) shapes_[one].centre = places[one];
            for (const Order& order : orders_[ourStep_]) {
                velocities_[order.shape] = order.velocity;
                if (order.shape < heroes_) continue;
                shapes_[order.shape].centre = places[order.from];
                shapes_[order.shape].axis = {std::cos(order.angle), std::sin(order.angle)};
            }
            for (std::size_t one = 0; one < velocities_.size(); ++one)
                contacts_.move(static_cast<Contacts::Id>(one), shapes_[one]);
            contacts_.find();
            for (const auto& push : contacts_.part()) pushed_ += glm::length(push.way);
            begun_.clear();
            ended_.clear();
            contacts_.tell([this](const Contacts::Touch& touch) {
                if (touch.change == Contacts::Change::entered) begun_.push_back({touch.first, touch.second});
                if (touch.change == Contacts::Change::left) ended_.push_back({touch.first, touch.second});
            });
            note(told_, ourStep_, begun_, 'b');
            note(told_, ourStep_, ended_, 'e');
            for (std::size_t one = heroes_; one < velocities_.size(); ++one)
                shapes_[one].centre += stepTime * velocities_[one];
            ++ourStep_;
        }
    }

    void check(Bench& bench) {
        std::ranges::sort(told_);
        std::ranges::sort(peerTold_);
        std::printf("%zu told, %zu by peer, pushed %f\n", told_.size(), peerTold_.size(), pushed_);
        bench.require(told_ == peerTold_, "the same contacts as Box2D reports");
        bench.require(told_.size() > orders_.size() && pushed_ > 1, "a lively match");
    }

private:
    struct Order {
        std::size_t shape, from;  // a shot starts from that hero
        vec2 velocity;
        float angle;
    };
    struct Told {
        std::size_t step;
        char what;
        Box2dPeer::Pair pair;
        auto operator<=>(const Told&) const = default;
    };

    float chance(float low, float high) { return std::uniform_real_distribution(low, high)(random_); }
    vec3 anywhere() {
        const float x = chance(-arena_ / 2, arena_ / 2);
        return {x, 1, chance(-arena_ / 2, arena_ / 2)};
    }

    void add(const Shape& shape, Group group) {
        const bool solid = group == hero || group == wall, moves = group == hero || group == shot;
        shapes_.push_back(shape);
        contacts_.add(shape, {.group = group, .solid = solid, .body = group == hero ? static_cast<int>(shapes_.size()) : 0});
        peer_.add(shape, group, meets[static_cast<std::size_t>(group)], solid, moves);
    }

    void plan(std::size_t step) {
        constexpr std::size_t stroll = 40, flight = 36;
        for (std::size_t one = 0; one < velocities_.size(); ++one) {
            const bool walks = one < heroes_;
            if ((step + one) % (walks ? stroll : flight) != 0 && step != 0) continue;
            const float angle = chance(0, 6.28f), speed = walks ? 3.0f : 10.0f;
            const auto from = static_cast<std::size_t>(chance(0, static_cast<float>(heroes_) - 0.01f));
            orders_[step].push_back({one, from, speed * vec2(-std::sin(angle), std::cos(angle)), angle});
        }
    }

    static void note(std::vector<Told>& all, std::size_t step, const std::vector<Box2dPeer::Pair>& pairs, char what) {
        for (const auto& pair : pairs) all.push_back({step, what, pair});
    }

    std::mt19937 random_{7};
    float arena_;
    std::size_t heroes_;
    std::vector<Shape> shapes_;
    std::vector<vec2> velocities_, heroPlaces_;
    std::vector<std::vector<Order>> orders_;
    std::size_t ourStep_ = 0, peerStep_ = 0;
    Contacts contacts_;
    Box2dPeer peer_;
    std::vector<Box2dPeer::Pair> begun_, ended_;
    std::vector<Told> told_, peerTold_;
    float pushed_ = 0;
};

}  // namespace

void benchContacts(Bench& bench) {
    const auto measure = [&bench](int size, int rounds, std::string_view name, double bar) {
        Match match(size, rounds);
        bench.compare(name, bar, [&] { match.play(); }, [&] { match.playPeer(); }, rounds);
        match.check(bench);
    };
    measure(1, 401, "contacts of a match, to a Box2D world", 0.25);
    measure(10, 101, "contacts of ten matches in one, to a Box2D world", 0.4);
}

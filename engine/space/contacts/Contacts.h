#pragma once
#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/space/contacts/Grid.h"
#include "engine/space/contacts/Shape.h"

/// Finds which shapes touch, and parts those that are solid. What rests costs nothing: only shapes that were added
/// or moved since the last time are compared with their neighbours.
///
/// A step has three parts: `find`, then `part` the solids, then `tell` what changed.
class Contacts {
public:
    using Id = std::uint32_t;
    enum class Change : std::uint8_t { entered, staying, left };
    struct Touch {
        Id first, second;
        Change change;
        bool operator==(const Touch&) const = default;
    };
    struct Traits {
        int group = 0;       ///< 0 to 63; says whom it meets
        bool solid = false;  ///< two solids part, anything else only touches
        int body = 0;        ///< shapes of one body never meet, and give way together; 0 gives way to nobody
    };

    /// From now on the shapes of these two groups meet, which may be the same.
    void letMeet(int group, int other);

    Id add(const Shape& shape, Traits traits);
    void move(Id id, const Shape& shape);
    /// Ends its contacts without a word.
    void remove(Id id);

    void find();

    /// The pushes that bring the bodies which lie in solids clear of them, in the order to be made.
    struct Push {
        int body;
        vec2 way;
    };
    std::span<const Push> part();

    /// Calls `hear(touch)` for each contact since the last `find`, in an order that depends on nothing but the calls
    /// made so far. What is removed meanwhile is not heard of again.
    template <class Hear>
    void tell(Hear hear);

private:
    using Pair = std::uint64_t;
    struct Seat {
        vec2 low, high;  // the upright rectangle around the shape
        float bottom, top;
        int body;
        std::uint8_t group;
        bool solid, moved, large, taken;
        std::uint64_t meets;
        Grid::Area area;
    };

    static Pair pairOf(Id one, Id other) {
        return one < other ? Pair{one} << 32 | other : Pair{other} << 32 | one;
    }
    static Id firstOf(Pair pair) { return static_cast<Id>(pair >> 32); }
    static Id secondOf(Pair pair) { return static_cast<Id>(pair); }

    void list(Id id);
    void unlist(Id id);
    void compare(Id id, Id other);
    void lookAround(Id id);
    void settlePairs();
    bool partOnce();

    std::array<std::uint64_t, 64> meets_{};
    std::vector<Seat> seats_;
    std::vector<Shape> shapes_;
    std::vector<Id> free_, leaving_, moved_, large_;
    Grid grid_;
    std::vector<Pair> pairs_, found_, next_;
    std::vector<Pair> solids_;  // that were found touching
    std::vector<Touch> touches_;
    std::vector<vec2> shifts_;  // how far each body was pushed in this step
    std::vector<Push> pushes_;
};

template <class Hear>
void Contacts::tell(Hear hear) {
    for (const Touch& touch : touches_)
        if (seats_[touch.first].taken && seats_[touch.second].taken) hear(touch);
}

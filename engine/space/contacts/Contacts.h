#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "engine/space/contacts/Crowd.h"
#include "engine/space/contacts/Shape.h"

/// Finds which shapes touch, and separates those that are solid. Shapes at rest cost nothing: only those that were
/// added or moved since the last time are compared with their surroundings.
///
/// Each shape belongs to a group, which decides what it meets. The group's crowd finds what is near, upright rectangles
/// rule out most of that, and Box2D's geometry has the last word.
class Contacts {
public:
    using Id = std::uint32_t;
    using Groups = std::uint64_t;  ///< a bit for each
    static constexpr int groupCount = 64;

    enum class Change : std::uint8_t { entered, staying, left };
    struct Touch {
        Id first, second;
        Change change;
    };
    struct Traits {
        bool solid = false;  ///< two solids are pushed apart; anything else only touches
        bool waits = false;  ///< touches nothing yet, but `eachTouching` finds it
        int body = 0;        ///< shapes of one body never meet, and are pushed together; 0 is never pushed
        int ignored = 0;     ///< a body whose shapes it never meets

        bool spares(const Traits& other) const {
            return (body == other.body && body != 0) || (ignored == other.body && ignored != 0);
        }
    };

    /// From now on the shapes of these two groups meet. Both may be the same group.
    void letMeet(int group, int other);
    Groups metBy(int group) const;

    Id add(int group, const Shape& shape, Traits traits);
    void move(Id id, const Shape& shape);
    void setTraits(Id id, Traits traits) { seatOf(id).traits = traits; }
    /// Its contacts are not reported as left. Its id is not used again before contacts are found the next time.
    void remove(Id id);
    /// No shape ignores that body any more, so that its number can be used again.
    void forgetBody(int body);

    /// Notes how far a body has moved since contacts were last found.
    void noteWay(int body, vec2 way);

    void find();
    /// Every contact found by the last `find`, in an order that depends only on the calls made so far.
    std::span<const Touch> touches() const { return touches_; }

    struct Push {
        int body;
        vec2 way;
    };
    /// The pushes that move bodies out of the solids that they are in.
    std::span<const Push> separate();

    /// Calls `visit(id)` for everything in these groups that touches a shape, which need not have been added itself.
    template <class Visit>
    void eachTouching(const Shape& shape, Groups groups, const Visit& visit) const;

    struct Hit {
        Id id;
        Crossing crossing;
    };
    /// The first solid in these groups that a line meets. Solids of this body don't count, nor do those that the line
    /// begins in.
    std::optional<Hit> firstOn(vec3 from, vec3 to, Groups groups, int body = 0) const;

    // An id consists of the number of a group and that of a seat in it, both counted from 0.
    static std::size_t groupIn(Id id) { return id >> seatBits; }
    static std::uint32_t seatIn(Id id) { return id & ((1u << seatBits) - 1); }

private:
    using Word = Crowd::Word;
    using Pair = std::uint64_t;

    /// The upright box around a shape.
    struct Bounds {
        vec2 low, high;
        float bottom, top;

        /// Without branches: these results can't be predicted, and a wrong prediction costs more than all six
        /// comparisons.
        bool isApartFrom(const Bounds& other) const {
            return (low.x > other.high.x) | (other.low.x > high.x) | (low.y > other.high.y) | (other.low.y > high.y) |
                   (bottom > other.top) | (other.bottom > top);
        }
    };
    struct Seat {
        Bounds bounds;
        Traits traits;
    };
    struct Group {
        Groups meets = 0;
        Crowd crowd;
        std::vector<Word> present, moved;  // a bit for each seat
        std::vector<Word> taken;           // including those of shapes that left since contacts were last found
        std::vector<Seat> seats;
        std::vector<Shape> shapes;
        std::vector<Crowd::Area> areas;
    };
    /// How a body is moved while solids are separated.
    struct Shift {
        vec2 way{0}, next{0};
        vec2 came{0};             // how far it had moved by itself before
        float lies = 0, lay = 0;  // how deep it is in solids in the end, and was before it came
        float deepest = 0, first = 2;

        void consider(const Overlap& lying, vec2 push) {
            if (lying.time > first || (lying.time == first && lying.depth <= deepest)) return;
            first = lying.time;
            deepest = lying.depth;
            next = push;
        }
    };

    static constexpr int seatBits = 24;
    Group& groupAt(int number);  // made on first use
    Group& groupOf(Id id) { return groups_[groupIn(id)]; }
    Seat& seatOf(Id id) { return groupOf(id).seats[seatIn(id)]; }
    const Shape& shapeOf(Id id) const { return groups_[groupIn(id)].shapes[seatIn(id)]; }
    bool isIn(std::vector<Word> Group::*set, Id id) const;

    static Pair pairOf(Id one, Id other) { return one < other ? Pair{one} << 32 | other : Pair{other} << 32 | one; }
    static Id firstOf(Pair pair) { return static_cast<Id>(pair >> 32); }
    static Id secondOf(Pair pair) { return static_cast<Id>(pair); }
    static Bounds boundsOf(const Shape& shape) {
        constexpr float hair = 1e-4f;  // so that rounding does not hide a contact
        const vec2 reach = shape.reach() + hair;
        return {shape.centre - reach, shape.centre + reach, shape.low, shape.high};
    }

    template <class Visit>
    void eachNear(const Bounds& bounds, Groups groups, const Visit& visit) const;
    void lookAround(Id id);
    void compare(Id id, Id other);
    void settlePairs();
    bool separateOnce();
    bool findMoreSolids();
    void sendBack();
    Shift& shiftOf(int body) { return shifts_[static_cast<std::size_t>(body)]; }

    std::vector<Group> groups_;
    std::vector<Pair> pairs_, found_, next_;
    std::vector<Pair> solids_;  // pairs of solids that touch
    std::vector<Touch> touches_;
    std::vector<Shift> shifts_;  // by number of the body
    std::vector<Push> pushes_;
};

template <class Visit>
void Contacts::eachNear(const Bounds& bounds, Groups groups, const Visit& visit) const {
    const Crowd::Area area = Crowd::areaOf(bounds.low, bounds.high);
    for (Id number = 0; number < groups_.size(); ++number) {
        const Group& group = groups_[number];
        if (groups >> number & 1)
            group.crowd.eachNear(area, [&](std::size_t word, Word bits) {
                Crowd::each(word, bits, [&](std::uint32_t seat) {
                    if (!bounds.isApartFrom(group.seats[seat].bounds)) visit(number << seatBits | seat);
                });
            });
    }
}

template <class Visit>
void Contacts::eachTouching(const Shape& shape, Groups groups, const Visit& visit) const {
    eachNear(boundsOf(shape), groups, [&](Id id) {
        if (touch(shape, shapeOf(id))) visit(id);
    });
}

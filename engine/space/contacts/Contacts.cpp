/*
 * Keeps shapes in seats by group, finds the pairs that touch, and works out how to push solids
 * apart. `add`, `move` and `remove` record changes; `find` then compares what is marked as moved,
 * merges the result with the previous pairs into `touches_`, and leaves the solid pairs in
 * `solids_`. `separate` works on those and on the ways given to `noteWay`, so it comes after both,
 * and it clears the ways in the end. It leaves the shapes where they are: a push reaches them only
 * through `move`.
 */
#include "engine/space/contacts/Contacts.h"

#include <algorithm>
#include <utility>

Contacts::Group& Contacts::groupAt(int number) {
    const auto place = static_cast<std::size_t>(number);
    // Growing may move the groups in memory, so no reference to one may be held across this call.
    if (groups_.size() <= place) groups_.resize(place + 1);
    return groups_[place];
}

void Contacts::letMeet(int group, int other) {
    groupAt(group).meets |= Groups{1} << other;
    groupAt(other).meets |= Groups{1} << group;
}

Contacts::Groups Contacts::metBy(int group) const {
    // A negative number turns into a huge one here, so it meets nothing, like a group that was
    // never made.
    return static_cast<std::size_t>(group) < groups_.size() ? groups_[static_cast<std::size_t>(group)].meets : 0;
}

bool Contacts::isIn(std::vector<Word> Group::*set, Id id) const {
    return ((groups_[groupIn(id)].*set)[seatIn(id) / Crowd::wordSize] & Crowd::bitOf(seatIn(id))) != 0;
}

Contacts::Id Contacts::add(int number, const Shape& shape, Traits traits) {
    Group& group = groupAt(number);
    // Searches `taken`, not `present`, so that a seat given up since the last `find` isn't handed
    // out. If group 2 has seats 0, 1 and 3 taken, the new shape gets seat 2 and the id 2 << 24 |
    // 2.
    const auto withRoom = std::ranges::find_if(group.taken, [](Word word) { return ~word != 0; });
    const auto word = static_cast<std::size_t>(withRoom - group.taken.begin());
    if (withRoom == group.taken.end()) {
        group.crowd.grow();
        for (auto* set : {&group.present, &group.moved, &group.taken}) set->push_back(0);
        group.seats.resize(group.taken.size() * Crowd::wordSize);
        group.shapes.resize(group.seats.size());
        group.areas.resize(group.seats.size());
    }
    const auto seat = static_cast<std::uint32_t>(word * Crowd::wordSize) +
                      static_cast<std::uint32_t>(std::countr_one(group.taken[word]));
    group.taken[word] |= Crowd::bitOf(seat);
    group.present[word] |= Crowd::bitOf(seat);
    const Id id = static_cast<Id>(number) << seatBits | seat;
    setTraits(id, traits);
    move(id, shape);
    return id;
}

void Contacts::move(Id id, const Shape& shape) {
    Group& group = groupOf(id);
    const std::uint32_t seat = seatIn(id);
    group.shapes[seat] = shape;
    const Bounds& bounds = group.seats[seat].bounds = boundsOf(shape);
    const Crowd::Area area = Crowd::areaOf(bounds.low, bounds.high);
    // Marked before the early return below, because a shape that shifts within the same area can
    // still gain or lose a contact.
    group.moved[seat / Crowd::wordSize] |= Crowd::bitOf(seat);
    if (area == group.areas[seat]) return;
    group.crowd.leave(seat, group.areas[seat]);
    group.crowd.enter(seat, area);
    group.areas[seat] = area;
}

// The bit in `taken` stays set until the next `find`. Were the seat reused earlier, `settlePairs`
// would take old pairs of this id for pairs of the new shape.
void Contacts::remove(Id id) {
    Group& group = groupOf(id);
    const std::uint32_t seat = seatIn(id);
    group.crowd.leave(seat, group.areas[seat]);
    group.areas[seat] = {};
    group.present[seat / Crowd::wordSize] &= ~Crowd::bitOf(seat);
    group.moved[seat / Crowd::wordSize] &= ~Crowd::bitOf(seat);
}

void Contacts::noteWay(int body, vec2 way) {
    shifts_.resize(std::max(shifts_.size(), static_cast<std::size_t>(body) + 1));
    shiftOf(body).came = way;
}

void Contacts::forgetBody(int body) {
    for (Group& group : groups_)
        for (Seat& seat : group.seats)
            if (seat.traits.ignored == body) seat.traits.ignored = 0;
}

void Contacts::find() {
    found_.clear();
    solids_.clear();
    for (std::size_t number = 0; number < groups_.size(); ++number)
        for (std::size_t word = 0; word < groups_[number].moved.size(); ++word)
            Crowd::each(word, groups_[number].moved[word],
                        [&](std::uint32_t seat) { lookAround(static_cast<Id>(number) << seatBits | seat); });
    std::ranges::sort(found_);
    settlePairs();
    // Only after `settlePairs` has read `moved` and dropped the pairs of removed shapes can the
    // marks be cleared and the seats be freed.
    for (Group& group : groups_) {
        std::ranges::fill(group.moved, 0);
        group.taken = group.present;
    }
}

void Contacts::lookAround(Id id) {
    const Group& own = groupOf(id);
    const Crowd::Area& area = own.areas[seatIn(id)];
    Crowd::each(0, own.meets, [&](std::uint32_t number) {
        const Group& group = groups_[number];
        const Id first = number << seatBits;
        group.crowd.eachNear(area, [&](std::size_t word, Word near) {
            // If both moved, the pair is compared only once, for the one with the higher number.
            Crowd::each(word, near, [&](std::uint32_t seat) {
                const Id other = first | seat;
                // This also keeps a shape from meeting itself, as its own seat is marked as moved.
                // Of 3 and 7, both moved, only the visit to 7 compares; if 7 rests, the visit to 3
                // does.
                if (other < id || !(group.moved[word] & Crowd::bitOf(seat))) compare(id, other);
            });
        });
    });
}

void Contacts::compare(Id id, Id other) {
    const Seat &first = seatOf(id), &second = seatOf(other);
    if (first.bounds.isApartFrom(second.bounds)) return;
    const Traits &one = first.traits, &two = second.traits;
    if (one.waits || two.waits || one.spares(two) || two.spares(one)) return;
    const bool solid = one.solid && two.solid;
    if (solid ? !overlap(shapeOf(id), shapeOf(other)) : !touch(shapeOf(id), shapeOf(other))) return;
    found_.push_back(pairOf(id, other));
    if (solid && (one.body || two.body)) solids_.push_back(found_.back());
}

// Merges two sorted lists, the previous pairs and those just found. With A, C and D before, B and
// C found, A at rest and D moved, A stays, B enters, C stays and D leaves. `next_` is filled in
// the same order, so `pairs_` is sorted for the next time.
void Contacts::settlePairs() {
    next_.clear();
    touches_.clear();
    const auto note = [this](Pair pair, Change change) {
        if (change != Change::left) next_.push_back(pair);
        touches_.push_back({firstOf(pair), secondOf(pair), change});
    };
    auto found = found_.begin();
    for (const Pair pair : pairs_) {
        for (; found != found_.end() && *found < pair; ++found) note(*found, Change::entered);
        const Id one = firstOf(pair), other = secondOf(pair);
        if (found != found_.end() && *found == pair) {
            note(pair, Change::staying);
            ++found;
        } else if (isIn(&Group::present, one) && isIn(&Group::present, other)) {
            // A pair at rest was not compared, so its absence from `found_` means nothing and it
            // stays. Pairs with a removed shape don't get here and vanish unreported.
            const bool rests = !isIn(&Group::moved, one) && !isIn(&Group::moved, other);
            note(pair, rests ? Change::staying : Change::left);
        }
    }
    for (; found != found_.end(); ++found) note(*found, Change::entered);
    pairs_.swap(next_);
}

std::span<const Contacts::Push> Contacts::separate() {
    constexpr int rounds = 8;  // a body in a corner is pushed from wall to wall
    pushes_.clear();
    for (const Pair pair : solids_) {
        const int last = std::max(seatOf(firstOf(pair)).traits.body, seatOf(secondOf(pair)).traits.body);
        shifts_.resize(std::max(shifts_.size(), static_cast<std::size_t>(last) + 1));
    }
    do {
        for (int round = 0; round < rounds && separateOnce(); ++round) {
        }
    } while (findMoreSolids());
    sendBack();
    for (std::size_t body = 1; body < shifts_.size(); ++body)
        if (shifts_[body].way != vec2(0)) pushes_.push_back({static_cast<int>(body), shifts_[body].way});
    shifts_.clear();
    return pushes_;
}

/// A body that was pushed out of one solid may now be in another.
bool Contacts::findMoreSolids() {
    // `solids_` grows within the loop, so it is read by index and only up to this size. Pairs
    // added now are pushed apart first and examined in the next call.
    const std::size_t known = solids_.size();
    for (std::size_t i = 0; i < known; ++i)
        for (const Id id : {firstOf(solids_[i]), secondOf(solids_[i])}) {
            const Traits& traits = seatOf(id).traits;
            if (traits.body == 0 || shiftOf(traits.body).way == vec2(0)) continue;
            const Shape shape = shapeOf(id).moved(shiftOf(traits.body).way);
            eachNear(boundsOf(shape), groupOf(id).meets, [&](Id other) {
                const Traits& met = seatOf(other).traits;
                if (met.body != 0 || !met.solid || met.waits || !overlap(shape, shapeOf(other))) return;
                if (std::ranges::find(solids_, pairOf(id, other)) == solids_.end())
                    solids_.push_back(pairOf(id, other));
            });
        }
    return solids_.size() > known;
}

/// Between two walls that converge, a body may be pushed to where there is no room. If it was better off before it
/// moved, it goes back there.
void Contacts::sendBack() {
    constexpr float tolerable = 0.02f;
    for (const Pair pair : solids_) {
        const Id ids[] = {firstOf(pair), secondOf(pair)};
        Shift &one = shiftOf(seatOf(ids[0]).traits.body), &two = shiftOf(seatOf(ids[1]).traits.body);
        const auto depth = [&](vec2 own, vec2 others) {
            const auto lying = overlap(shapeOf(ids[0]).moved(own), shapeOf(ids[1]).moved(others));
            return lying ? lying->depth : 0;
        };
        const float now = depth(one.way, two.way);
        if (now <= tolerable) continue;
        // Taking back `came` gives the place before the movement. A body that is 0.3 deep now and
        // was 0.1 deep there goes back; at equal depth it keeps its push.
        const float before = depth(-one.came, -two.came);
        for (Shift* shift : {&one, &two}) {
            shift->lies = std::max(shift->lies, now);
            shift->lay = std::max(shift->lay, before);
        }
    }
    for (Shift& shift : shifts_)
        if (shift.lies > shift.lay) shift.way = -shift.came;
}

/// Each body first gives way to what it met first, or else to what it is in deepest. The order matters: along a row of
/// blocks, the next one seems to be in the way until the current one has pushed the body out.
bool Contacts::separateOnce() {
    constexpr float rest = 0.005f;  // this much overlap is left, so that resting against a wall remains a contact
    bool any = false;
    for (const Pair pair : solids_) {
        const int bodies[] = {seatOf(firstOf(pair)).traits.body, seatOf(secondOf(pair)).traits.body};
        Shift &one = shifts_[static_cast<std::size_t>(bodies[0])], &two = shifts_[static_cast<std::size_t>(bodies[1])];
        const auto lying = overlap(shapeOf(firstOf(pair)).moved(one.way), shapeOf(secondOf(pair)).moved(two.way),
                                   two.came + two.way - one.came - one.way);
        // The margin keeps rounding from pushing a pair again that already lies at `rest`, which
        // would use up the rounds.
        if (!lying || lying->depth <= rest * 1.01f) continue;
        // A body 0.105 deep in a wall is pushed by 0.1; of two bodies, each gives way by 0.05.
        const vec2 way = lying->normal * (lying->depth - rest) * (bodies[0] && bodies[1] ? 0.5f : 1.0f);
        one.consider(*lying, -way);
        two.consider(*lying, way);
        any = true;
    }
    // Applied after the loop, so every pair of a round is judged from the same positions and a
    // body takes one push, not the sum. What `consider` has noted starts afresh.
    for (Shift& shift : shifts_) shift = {.way = shift.way + shift.next, .came = shift.came};
    // Without any push, `shifts_` may be empty and have no entry 0.
    if (any) shifts_[0] = {};  // belongs to everything that is never pushed
    return any;
}

std::optional<Contacts::Hit> Contacts::firstOn(vec3 from, vec3 to, Groups groups, int body) const {
    const vec3 low = glm::min(from, to), high = glm::max(from, to);
    std::optional<Hit> first;
    eachNear({{low.x, low.z}, {high.x, high.z}, low.y, high.y}, groups, [&](Id id) {
        const Traits& traits = groups_[groupIn(id)].seats[seatIn(id)].traits;
        // Body 0 is shared by everything that is never pushed, so passing 0, the default, must not
        // exclude those solids.
        if (!traits.solid || (traits.body == body && body != 0)) return;
        const auto crossing = cross(shapeOf(id), {from.x, from.z}, {to.x, to.z});
        if (crossing && (!first || crossing->way < first->crossing.way)) first = Hit{id, *crossing};
    });
    return first;
}

#include "engine/space/contacts/Contacts.h"

#include <algorithm>
#include <utility>

void Contacts::letMeet(int group, int other) {
    meets_[static_cast<std::size_t>(group)] |= std::uint64_t{1} << other;
    meets_[static_cast<std::size_t>(other)] |= std::uint64_t{1} << group;
    for (Seat& seat : seats_) seat.meets = meets_[seat.group];
}

Contacts::Id Contacts::add(const Shape& shape, Traits traits) {
    Id id;
    if (free_.empty()) {
        id = static_cast<Id>(seats_.size());
        seats_.emplace_back();
        shapes_.emplace_back();
    } else {
        id = free_.back();
        free_.pop_back();
    }
    Seat& seat = seats_[id];
    seat = {};
    seat.body = traits.body;
    seat.group = static_cast<std::uint8_t>(traits.group);
    seat.meets = meets_[seat.group];
    seat.solid = traits.solid;
    seat.taken = true;
    move(id, shape);
    return id;
}

void Contacts::move(Id id, const Shape& shape) {
    Seat& seat = seats_[id];
    shapes_[id] = shape;
    const vec2 reach = shape.reach();
    seat.low = shape.centre - reach;
    seat.high = shape.centre + reach;
    seat.bottom = shape.low;
    seat.top = shape.high;
    const Grid::Area area = Grid::areaOf(seat.low, seat.high);
    if (area != seat.area) {
        unlist(id);
        seat.area = area;
        list(id);
    }
    if (!std::exchange(seat.moved, true)) moved_.push_back(id);
}

void Contacts::remove(Id id) {
    unlist(id);
    seats_[id].taken = false;
    leaving_.push_back(id);
}

void Contacts::list(Id id) {
    Seat& seat = seats_[id];
    seat.large = seat.area.isLarge();
    if (seat.large)
        large_.push_back(id);
    else
        grid_.add(id, seat.area);
}

void Contacts::unlist(Id id) {
    const Seat& seat = seats_[id];
    if (seat.large)
        std::erase(large_, id);
    else
        grid_.remove(id, seat.area);
}

void Contacts::compare(Id id, Id other) {
    const Seat &one = seats_[id], &two = seats_[other];
    if (!(one.meets >> two.group & 1) || (two.moved && other <= id)) return;  // a moved one asks for itself
    if (one.low.x > two.high.x || two.low.x > one.high.x || one.low.y > two.high.y || two.low.y > one.high.y) return;
    if (one.bottom > two.top || two.bottom > one.top) return;
    if (one.body == two.body && one.body != 0) return;
    if (!overlap(shapes_[id], shapes_[other])) return;
    found_.push_back(pairOf(id, other));
    if (one.solid && two.solid) solids_.push_back(pairOf(id, other));
}

void Contacts::lookAround(Id id) {
    const Seat& seat = seats_[id];
    if (seat.large) {
        for (Id other = 0; other < seats_.size(); ++other)
            if (seats_[other].taken) compare(id, other);
        return;
    }
    for (Id other : large_) compare(id, other);
    grid_.visit(seat.area, [&](Id other, int x, int z) {
        // Two that share several cells are compared in the first of them.
        const Grid::Area& area = seats_[other].area;
        if (x == std::max(seat.area.left, area.left) && z == std::max(seat.area.near, area.near)) compare(id, other);
    });
}

void Contacts::find() {
    found_.clear();
    solids_.clear();
    for (Id id : moved_)
        if (seats_[id].taken) lookAround(id);
    std::ranges::sort(found_);
    std::ranges::sort(solids_);
    settlePairs();
    for (Id id : moved_) seats_[id].moved = false;
    moved_.clear();
    free_.insert(free_.end(), leaving_.begin(), leaving_.end());
    leaving_.clear();
}

void Contacts::settlePairs() {
    next_.clear();
    touches_.clear();
    const auto keep = [this](Pair pair, Change change) {
        if (change != Change::left) next_.push_back(pair);
        touches_.push_back({firstOf(pair), secondOf(pair), change});
    };
    auto found = found_.begin();
    for (Pair pair : pairs_) {
        for (; found != found_.end() && *found < pair; ++found) keep(*found, Change::entered);
        const Seat &one = seats_[firstOf(pair)], &two = seats_[secondOf(pair)];
        if (found != found_.end() && *found == pair) {
            keep(pair, Change::staying);
            ++found;
        } else if (one.taken && two.taken) {
            keep(pair, one.moved || two.moved ? Change::left : Change::staying);
        }
    }
    for (; found != found_.end(); ++found) keep(*found, Change::entered);
    pairs_.swap(next_);
}

std::span<const Contacts::Push> Contacts::part() {
    constexpr int rounds = 4;  // a body in a corner goes from wall to wall
    pushes_.clear();
    for (Pair pair : solids_)
        for (Id id : {firstOf(pair), secondOf(pair)}) {
            const auto body = static_cast<std::size_t>(seats_[id].body);
            if (shifts_.size() <= body) shifts_.resize(body + 1);
            shifts_[body] = {};
        }
    for (int round = 0; round < rounds && partOnce(); ++round) {
    }
    return pushes_;
}

bool Contacts::partOnce() {
    // So much stays overlapped that resting against a wall goes on being a contact.
    constexpr float rest = 0.005f;
    const std::size_t before = pushes_.size();
    for (Pair pair : solids_) {
        const Id ids[] = {firstOf(pair), secondOf(pair)};
        Shape shapes[] = {shapes_[ids[0]], shapes_[ids[1]]};
        const int bodies[] = {seats_[ids[0]].body, seats_[ids[1]].body};
        for (int i : {0, 1}) shapes[i].centre += shifts_[static_cast<std::size_t>(bodies[i])];
        const auto lying = overlap(shapes[0], shapes[1]);
        if (!lying || lying->depth <= rest * 1.01f) continue;
        const vec2 way = lying->normal * (lying->depth - rest) * (bodies[0] && bodies[1] ? 0.5f : 1.0f);
        for (int i : {0, 1}) {
            if (!bodies[i]) continue;
            const vec2 own = i == 0 ? -way : way;
            shifts_[static_cast<std::size_t>(bodies[i])] += own;
            pushes_.push_back({bodies[i], own});
        }
    }
    return pushes_.size() > before;
}

/*
 * Connects bodies and colliders to the contact search, and reports touches to components. A table
 * says which tags meet. Colliders note their changes in a list, which `refresh` hands to the
 * search before each step and each query. A step moves the bodies, searches, pushes solids apart,
 * and then writes news that `tell` delivers. Hooks may remove colliders while news is being
 * delivered, so lists get holes instead of shrinking.
 */
#include "engine/space/Space.h"

#include <algorithm>

#include "engine/base/Assets.h"
#include "engine/base/Parse.h"
#include "engine/object/Game.h"
#include "engine/object/World.h"
#include "engine/space/Body.h"
#include "engine/space/Collider.h"

static constexpr std::string_view tablePath = "CSV/contacts";

static std::string usualTable() {
    auto text = Game::current().part<Assets>().text(tablePath);
    if (!text) fault("there is no table '" + std::string(tablePath) + "': nothing will touch");
    return std::move(text).value_or("");
}

Space::Space() : Space(usualTable()) {}

Space::Space(std::string_view table) {
    read(table);
    Game::current().during(Phase::contacts, [this] { step(); });
}

void Space::read(std::string_view table) {
    const auto tell = [](std::size_t line, std::string_view what, std::string_view tag) {
        fault(std::string(tablePath) + ":" + std::to_string(line + 1) + ": " + std::string(what) + " '" +
              std::string(tag) + "'");
    };
    const auto lines = split(table, '\n');
    const auto eachRow = [&](const auto& visit) {
        // The first line is skipped as the heading, and blank lines too. Lines count from 0 here,
        // so `tell` adds 1.
        for (std::size_t line = 1; line < lines.size(); ++line)
            if (!trimmed(lines[line]).empty()) visit(line, split(lines[line], '\t'));
    };
    // All tags get their numbers first, so that a row can name a tag whose own row comes later. A
    // repeated tag keeps its first number, and the meetings of both rows count.
    eachRow([&](std::size_t line, const auto& cells) {
        const std::string_view tag = trimmed(cells[0]);
        if (groups_.size() == Contacts::groupCount)
            tell(line, "no room for one more tag,", tag);
        else
            groups_.emplace(tag, static_cast<int>(groups_.size()));
    });
    colliders_.resize(groups_.size());
    eachRow([&](std::size_t line, const auto& cells) {
        const int group = groupOf(trimmed(cells[0]));
        if (cells.size() < 2 || trimmed(cells[1]).empty() || group < 0) return;
        for (const std::string_view piece : split(cells[1], ';')) {
            const int other = groupOf(trimmed(piece));
            if (other < 0)
                tell(line, "no line is for the tag", trimmed(piece));
            else
                contacts_.letMeet(group, other);
        }
    });
}

int Space::groupOf(std::string_view tag) const {
    const auto found = groups_.find(tag);
    return found == groups_.end() ? -1 : found->second;
}

Contacts::Groups Space::metBy(std::string_view tag) const {
    // No tag at all means everything, while an unknown tag meets nothing.
    if (tag.empty()) return ~Contacts::Groups{0};
    const int group = groupOf(tag);
    return group < 0 ? 0 : contacts_.metBy(group);
}

Collider*& Space::colliderOf(Contacts::Id id) {
    auto& seats = colliders_[Contacts::groupIn(id)];
    // Seats are made as numbers come up. The growth can move the others, so a returned reference
    // must not be kept past the next call.
    if (seats.size() <= Contacts::seatIn(id)) seats.resize(Contacts::seatIn(id) + 1);
    return seats[Contacts::seatIn(id)];
}

void Space::add(Body& body) {
    // Place 0 is never given out, because the number 0 stands for "no body". Places of removed
    // bodies are used again.
    const auto free = std::find(bodies_.begin() + 1, bodies_.end(), nullptr);
    body.number_ = static_cast<int>(free - bodies_.begin());
    if (free == bodies_.end())
        bodies_.push_back(&body);
    else
        *free = &body;
}

void Space::remove(Body& body) {
    contacts_.forgetBody(body.number_);
    bodies_[static_cast<std::size_t>(std::exchange(body.number_, 0))] = nullptr;
}

void Space::noteChange(Collider& collider) {
    // Already in the list: a collider that moves many times between two refreshes is looked at
    // once.
    if (collider.change_ >= 0) return;
    collider.change_ = static_cast<int>(changed_.size());
    changed_.push_back(&collider);
}

void Space::remove(Collider& collider) {
    // Its entry becomes null and is not erased, since the other colliders remember their places in
    // the list.
    if (collider.change_ >= 0) changed_[static_cast<std::size_t>(std::exchange(collider.change_, -1))] = nullptr;
    if (collider.id_ == Collider::none) return;
    colliderOf(collider.id_) = nullptr;
    contacts_.remove(std::exchange(collider.id_, Collider::none));
    const bool closing = collider.object().world().isClosing();
    // The count is fixed beforehand, so that the news added below is not examined as well.
    for (std::size_t i = 0, all = news_.size(); i < all; ++i) {
        News& old = news_[i];
        if (old.own != &collider && old.other != &collider) continue;
        const News news = std::exchange(old, {});
        // Whether the listener believes that the two are touching. News already told leaves it
        // believing so unless it was `left`. News still waiting means that it did so before,
        // unless it is `entered`. So a collider removed before its `onEnter` was told causes no
        // `onLeave` either.
        const bool known = news.change != (i < told_ ? Contacts::Change::left : Contacts::Change::entered);
        // Only the other side hears of the end; news for the removed collider's own object is just
        // dropped.
        if (news.other == &collider && known && !closing)
            news_.push_back({news.listener, news.own, news.other, Contacts::Change::left});
    }
    tell();
}

void Space::step() {
    moveBodies();
    // Must follow the moves and precede the search, which would otherwise work with the old
    // shapes. The corrections made after the search are taken in by the next refresh.
    refresh();
    contacts_.find();
    for (const auto& [number, way] : contacts_.separate()) {
        Transform& transform = bodies_[static_cast<std::size_t>(number)]->transform();
        transform.setWorldPosition(transform.worldPosition() + vec3(way.x, 0, way.y));
    }
    // The news of a step is kept until here, even when told, because `remove` reads from it who
    // still has to hear that a contact ended.
    news_.clear();
    told_ = 0;
    for (const auto& [first, second, change] : contacts_.touches()) {
        Collider &one = *colliderOf(first), &other = *colliderOf(second);
        write(one, other, change);
        write(other, one, change);
    }
    tell();
}

void Space::moveBodies() {
    constexpr float safe = 0.25f;  // a step this short cannot skip anything solid
    for (Body* body : bodies_) {
        vec3 way = body ? body->nextWay() : vec3(0);
        if (way == vec3(0)) continue;
        // Compared as squares, which saves a root: only steps longer than 0.25 are checked for
        // what lies in between.
        if (glm::dot(way, way) > safe * safe) way = shortened(*body, way);
        Transform& transform = body->transform();
        transform.setWorldPosition(transform.worldPosition() + way);
        contacts_.noteWay(body->number_, {way.x, way.z});
    }
}

/// Shortens a step so that the middle of the body does not get past anything solid.
vec3 Space::shortened(const Body& body, vec3 way) const {
    // Each solid collider tests the way that the ones before it left over, so the way can only get
    // shorter: if the first stops halfway along 2, the second tests a way of 1.
    for (const Collider* collider : body.object().allInChildren<Collider>()) {
        if (!collider->isRunning() || collider->isTrigger()) continue;
        const Shape shape = collider->shape();
        const vec3 from{shape.centre.x, (shape.low + shape.high) / 2, shape.centre.y};
        const auto hit = contacts_.firstOn(from, from + way, metBy(collider->tag()), body.number_);
        if (hit) way *= hit->crossing.way;
    }
    return way;
}

/// Looks at everything that was moved or changed since the last time.
void Space::refresh() {
    for (std::size_t i = 0; i < changed_.size(); ++i) {
        Collider* collider = changed_[i];
        if (!collider) continue;
        collider->change_ = -1;
        // Comes before the move, since it may give the collider its number. One whose tag is not
        // in the table gets none and is passed over.
        if (std::exchange(collider->renewed_, false)) renew(*collider);
        if (collider->id_ != Collider::none) contacts_.move(collider->id_, collider->shape());
    }
    changed_.clear();
}

void Space::renew(Collider& collider) {
    const Body* body = collider.object().getInParents<Body>();
    const Contacts::Traits traits{.solid = !collider.isTrigger(),
                                  .waits = !collider.hasBegun(),
                                  .body = body ? body->number_ : 0,
                                  .ignored = collider.ignored_ ? collider.ignored_->number_ : 0};
    // A collider that already has a number gets new traits but stays in its group: a changed tag
    // counts only after it was disabled and enabled again.
    if (collider.id_ != Collider::none) return contacts_.setTraits(collider.id_, traits);
    // An unknown tag is entered with -1, so that the fault is reported for its first collider
    // only.
    const auto [known, isNew] = groups_.emplace(collider.tag(), -1);
    const int group = known->second;
    if (isNew)
        fault("'" + collider.object().path() + "' touches nothing: no line of " + std::string(tablePath) +
              " is for its tag '" + collider.tag() + "'");
    if (group < 0) return;
    collider.id_ = contacts_.add(group, collider.shape(), traits);
    colliderOf(collider.id_) = &collider;
}

void Space::write(const Collider& own, Collider& other, Contacts::Change change) {
    for (const auto& component : own.object().components())
        if (component->type().hearsContacts && component->hasBegun())
            news_.push_back({component.get(), &own, &other, change});
}

void Space::tell() {
    if (telling_) return;  // the call that is already reporting will get to it
    telling_ = true;
    while (told_ < news_.size()) {
        // Copied and counted before the hook is called: the hook may remove a collider, which adds
        // news and can move the whole list.
        const News news = news_[told_++];
        // Skips news that `remove` emptied, and listeners that stopped since it was written.
        if (!news.listener || !news.listener->isRunning()) continue;
        switch (news.change) {
            case Contacts::Change::entered: news.listener->onEnter(*news.other); break;
            case Contacts::Change::staying: news.listener->onStay(*news.other); break;
            case Contacts::Change::left: news.listener->onLeave(*news.other); break;
        }
    }
    telling_ = false;
}

std::vector<Collider*> Space::touching(const Shape& shape, std::string_view as) {
    // Takes in what moved since the last step, so that the answer fits the present positions.
    refresh();
    std::vector<Collider*> found;
    contacts_.eachTouching(shape, metBy(as), [&](Contacts::Id id) { found.push_back(colliderOf(id)); });
    return found;
}

bool Space::isBlocked(vec3 place, float room, std::string_view as) {
    // Triggers are touched but don't block.
    return std::ranges::any_of(touching(Shape::sphere(place, room), as),
                               [](const Collider* one) { return !one->isTrigger(); });
}

std::optional<Space::Hit> Space::firstSolid(vec3 from, vec3 to, std::string_view as) {
    refresh();
    const auto hit = contacts_.firstOn(from, to, metBy(as));
    if (!hit) return {};
    // The crossing is a share of the whole way: from x = 0 to x = 10 with 0.3, the hit is at x = 3
    // and its distance is 3. The normal lies in the plane, so its height is 0.
    const vec3 way = (to - from) * hit->crossing.way;
    return Hit{colliderOf(hit->id), from + way, {hit->crossing.normal.x, 0, hit->crossing.normal.y}, glm::length(way)};
}

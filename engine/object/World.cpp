/*
 * Owns all objects, and calls the hooks of running components through rosters, one for each type.
 * Components get a seat in `start`, lose it in `leave`, and are passed over as null until `bury`
 * closes the gaps. Destruction is split in the same way: what was destroyed waits in lists until
 * `bury` frees it, so nothing disappears from memory while hooks are being called.
 */
#include "engine/object/World.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "engine/object/Template.h"

World::World() = default;

World::~World() = default;

void World::close() {
    // Set before anything is destroyed, because code that runs during the destruction asks
    // `isClosing`: the space then reports no more contacts that end. The next scene is forgotten
    // below, or `bury` would load it.
    closing_ = true;
    clear(true);
    nextScene_.clear();
    bury();
}

/// Destroys everything, or only what does not survive loads, starting with the newest. Objects that appear because of
/// that, such as a blast or a prize, don't belong in the next scene and are destroyed too, up to a limit: some might
/// always leave a new one behind.
void World::clear(bool whole) {
    constexpr int generations = 3;
    for (int i = 0; i < generations; ++i) {
        // A copy, so that objects which appear meanwhile don't disturb the loop; they are met in
        // the next round.
        const auto roots = roots_;
        for (Object* root : roots | std::views::reverse)
            if (whole || !root->survives_) root->destroy();
    }
}

void World::changeScene() {
    // The name is taken out first: a scene that is requested while the old one is destroyed stays
    // noted for the next `bury`.
    const std::string name = std::exchange(nextScene_, {});
    const Template* scene = Game::current().part<Templates>().find(TemplateName::fromOutside("scenes/" + name));
    if (!scene) return;
    clear(false);
    sceneName_ = name;
    scene->copyScene(*this);
}

Object& World::addObject(std::string_view name, Object* parent) {
    Object& object = *objects_.emplace_back(std::make_unique<Object>(*this, name));
    object.place_ = objects_.size() - 1;
    object.parent_ = parent;
    object.shown_ = !parent || parent->shown_;
    object.siblings().push_back(&object);
    return object;
}

Object* World::find(std::string_view nameOrPath) const {
    const auto end = nameOrPath.find('/');
    if (end != std::string_view::npos) {
        // Only the first root of that name is followed. For "a/b/c" the root "a" is asked for
        // "b/c", and if it has none, a second root "a" is not tried.
        for (const Object* root : roots_)
            if (root->name() == nameOrPath.substr(0, end)) return root->child(nameOrPath.substr(end + 1));
        return nullptr;
    }
    // Depth first: an object comes before what is below it, and that before its next sibling. The
    // lambda is passed to itself because it cannot call itself by name.
    const auto search = [nameOrPath](const auto& self, std::span<Object* const> among) -> Object* {
        for (Object* one : among) {
            if (one->name() == nameOrPath) return one;
            if (Object* below = self(self, one->children())) return below;
        }
        return nullptr;
    };
    return search(search, roots_);
}

void World::sit(Component& component) {
    // A component can be in `joining_` twice if it stopped and ran again during the calls; the
    // second entry ends here.
    if (component.seat_ >= 0) return;
    if (calling_ > 0) {
        joining_.push_back(&component);
        return;
    }
    const ComponentType* type = component.type_;
    Seats*& seats = seatsOf_[type->info];
    if (!seats) {
        const auto rank = [](const ComponentType& one) { return std::tie(one.order, one.className); };
        const auto place =
            std::ranges::upper_bound(seats_, rank(*type), {}, [&](const auto& s) { return rank(*s->type); });
        // The map's slot is a reference, so this also fills `seatsOf_`. The seats are held by
        // pointers and stay where they are when a later type is inserted before them.
        seats = seats_.insert(place, std::make_unique<Seats>(type))->get();
    }
    component.seat_ = static_cast<int>(seats->members.size());
    seats->members.push_back(&component);
}

void World::seatJoining() {
    for (Component* component : std::exchange(joining_, {}))
        if (component->running_) sit(*component);
}

void World::leave(Component& component) {
    if (component.seat_ < 0) return;
    Seats& seats = *seatsOf_[component.type_->info];
    // Only a hole is left, since a roster may be in use right now and the other components rely on
    // their seat numbers.
    seats.members[static_cast<std::size_t>(component.seat_)] = nullptr;
    ++seats.holes;
    component.seat_ = -1;
}

void World::callHooks(ComponentType::Hook ComponentType::*hook) {
    // Keeps new components, and whole new rosters, out of the lists while the loops below go
    // through them.
    const Calling calling(*this);
    for (const auto& seats : seats_)
        if (seats->type->*hook) (seats->type->*hook)(seats->members);
}

void World::start() {
    const auto starting = std::exchange(starting_, {});
    for (const Ref<Component>& component : starting) {
        if (!component || !component->running_ || component->started_) continue;
        component->started_ = true;
        // Seated before `onBegin`, so that a component which stops in there has a seat to give up.
        sit(*component);
        component->onBegin();
    }
}

void World::callsAndRoutines() {
    calls_.makeDue();
    routines_.goOn(false);
}

void World::endOfFrame() { routines_.goOn(true); }

void World::pause(bool paused) {
    for (Component* component : findAll<Component>())
        if (component->isRunning()) paused ? component->onPause() : component->onResume();
}

void World::free(Object& object) {
    const auto children = object.children_;
    for (Object* child : children) free(*child);
    // Read only after the children are freed, as that may have moved this object. The last object
    // then takes its place: of five, freeing number 1 moves number 4 to 1, and nothing else
    // shifts.
    const std::size_t place = object.place_;
    std::swap(objects_[place], objects_.back());
    objects_[place]->place_ = place;
    objects_.pop_back();
}

void World::bury() {
    if (!nextScene_.empty()) changeScene();
    // Objects that were added below a destroyed one meanwhile end with it.
    for (std::size_t i = 0; i < dead_.size(); ++i) {
        dead_[i]->markDead();
        dead_[i]->endComponents();
    }
    if (!dead_.empty() || !deadComponents_.empty()) {
        // Routines that end here may destroy other objects, which are freed the next time.
        const auto dead = std::exchange(dead_, {});
        const auto deadComponents = std::exchange(deadComponents_, {});
        calls_.bury();
        routines_.bury();
        for (Object* top : dead) free(*top);
    }
    for (const auto& seats : seats_) {
        if (seats->holes == 0) continue;
        std::erase(seats->members, nullptr);
        // The order is kept and the seats are numbered anew: of A, null, B, the component B goes
        // from seat 2 to 1. This must not happen while a roster is being called.
        for (std::size_t i = 0; i < seats->members.size(); ++i) seats->members[i]->seat_ = static_cast<int>(i);
        seats->holes = 0;
    }
}

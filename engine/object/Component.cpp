/*
 * Carries a component through its life by a few flags, and passes its delayed calls and routines
 * to the world of its object. Whether it runs is worked out afresh in settle(), which calls the
 * hooks only when the answer has changed.
 */
#include "engine/object/Component.h"

#include <algorithm>

#include "engine/object/Game.h"
#include "engine/object/World.h"

void tellGone(const std::type_info& type) {
    fault("a " + typeName(type) + " that is none, or gone, was used");
    std::abort();
}

void tellMissing(const Object& object, std::string_view path, const std::type_info& type) {
    fault(object.path() + " has no " + typeName(type) + " at '" + std::string(path) + "'");
    std::abort();
}

Component::~Component() = default;

Game& Component::game() const { return Game::current(); }

void Component::setEnabled(bool enabled) {
    enabled_ = enabled;
    settle();
}

void Component::takeChildren() {
    for (const Field& child : type_->fields.children) {
        // "." stands for the component's own object. If the child or the target on it is missing,
        // the member is not given anything.
        const Object* at = child.name == "." ? object_ : object_->child(child.name);
        if (const void* target = at ? child.targetAt(*at) : nullptr)
            child.give(*this, target);
        else
            fault(child.place() + ": " + object_->path() + " has no " + typeName(*child.target) + " at '" +
                  std::string(child.name) + "'");
    }
}

void Component::create() {
    if (created_) return;
    // Set before the hook, so that a nested create() cannot call it twice.
    created_ = true;
    onCreate();
}

void Component::settle() {
    const bool shouldRun = enabled_ && created_ && !ended_ && object_->isShown();
    if (shouldRun == running_) return;
    // Changed before the hooks, so that a settle() from inside one compares with the new state and
    // does not repeat it.
    running_ = shouldRun;
    World& world = object_->world();
    if (!shouldRun) {
        world.leave(*this);
        onDisable();
        return;
    }
    onEnable();
    if (!running_) return;  // its own onEnable switched it off again
    // One that has begun before rejoins at once; a new one has to wait for its start.
    if (started_)
        world.sit(*this);
    else
        world.starting_.push_back(this);
}

void Component::end() {
    if (ended_) return;
    // This makes settle() find that it should not run, so onDisable comes before onDestroy.
    ended_ = true;
    settle();
    if (created_) onDestroy();
}

void Component::destroy() {
    if (!isAlive()) return;
    die();
    end();
    auto& all = object_->components_;
    // Searched only after end(), whose hooks may change the list. The world takes ownership, so
    // `this` outlives a destroy() called from its own hook.
    const auto self = std::ranges::find(all, this, &std::unique_ptr<Component>::get);
    object_->world().deadComponents_.push_back(std::move(*self));
    all.erase(self);
}

// The time counts in whole ticks: at 60 steps a second, 0.5 seconds are 3000 ticks, or 30 steps.
void Component::call(float first, float period, MethodId id, std::function<void()> what) {
    object_->world().calls_.add(*this, first, period, id, std::move(what));
}

// This only marks the calls. The mark is checked before each is made, so one due in the same pass
// is still stopped.
void Component::cancelCalls(MethodId id) { object_->world().calls_.cancel(*this, &id); }
void Component::cancelAll() { object_->world().calls_.cancel(*this, nullptr); }
bool Component::isCallPending(MethodId id) const { return object_->world().calls_.isPending(*this, id); }

int Component::run(Routine routine) { return object_->world().routines_.begin(*this, std::move(routine)); }
void Component::stop(int routine) { object_->world().routines_.stop(*this, routine); }
void Component::stopRoutines() { object_->world().routines_.stopAll(*this); }

/*
 * Holds the world, the clock and the parts of a game, and advances them one fixed step at a time.
 * Code finds its game through a pointer kept per thread, which a game or a Presence replaces and
 * later restores, so these must end in the reverse order of their making.
 */
#include "engine/object/Game.h"

#include <cstdlib>
#include <utility>

#include "engine/object/World.h"

static thread_local Game* currentGame = nullptr;

Game::Game(std::unique_ptr<Clock> clock, std::uint64_t seed)
    : before_(std::exchange(currentGame, this)),
      clock_(std::move(clock)),
      random_(seed),
      world_(std::make_unique<World>()) {
    if (!clock_) clock_ = std::make_unique<SystemClock>();
}

Game::~Game() {
    world_->close();
    // Parts are destroyed in reverse order, since later ones may use earlier ones, and the world last, since all may
    // use it.
    while (!owned_.empty()) {
        // Moved out of the list first, so the part ends with this variable, after its slot was
        // emptied.
        const Owned last = std::move(owned_.back());
        owned_.pop_back();
        slots_[last.slot].store(nullptr);
    }
    world_.reset();
    currentGame = before_;
}

Game& Game::current() {
    if (!currentGame) {
        fault("there is no game on this thread");
        std::abort();
    }
    return *currentGame;
}

Game::Presence::Presence(Game& game) : before_(std::exchange(currentGame, &game)) {}
Game::Presence::~Presence() { currentGame = before_; }

std::size_t Game::newSlot() {
    // Shared by all games and never counted down, so a kind of part has the same slot in each.
    static std::atomic<std::size_t> next = 0;
    const std::size_t slot = next++;
    if (slot >= slotCount) {
        fault("more kinds of parts than a game has room for");
        std::abort();
    }
    return slot;
}

void* Game::keep(std::size_t slot, void* part, End ender) {
    std::scoped_lock hold(making_);
    owned_.push_back({slot, {part, ender}});
    // Pairs with the acquiring load: whoever sees the pointer also sees the finished part.
    slots_[slot].store(part, std::memory_order_release);
    return part;
}

void* Game::make(std::size_t slot, Make maker, End ender) {
    std::scoped_lock hold(making_);
    void* made = slots_[slot].load(std::memory_order_acquire);
    // Looked up under the lock, so of two threads the second gets the first one's part. keep()
    // locks again, which needs a recursive mutex. Parts that the maker itself makes are listed
    // earlier, and so outlive this one.
    return made ? made : keep(slot, maker(), ender);
}

void Game::tellNotGiven(const std::type_info& type) {
    fault(typeName(type) + " was used before the game was given one");
    std::abort();
}

void Game::work(Phase phase) {
    auto& all = phases_[static_cast<std::size_t>(phase)];
    // The size is read anew each time, so work added meanwhile is done in the same pass.
    for (std::size_t i = 0; i < all.size(); ++i) all[i]();
}

void Game::step() {
    ++steps_;
    clock_->step(stepTime);
    work(Phase::input);
    // Before the hooks of this step, since new components must begin first.
    world_->start();
    world_->fixedStep();
    work(Phase::contacts);
    world_->frame();
    world_->callsAndRoutines();
    world_->lateFrame();
    work(Phase::late);
    world_->endOfFrame();
    world_->bury();
    work(Phase::end);
}

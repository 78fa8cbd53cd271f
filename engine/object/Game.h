#pragma once
#include <array>
#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/TypeName.h"
#include "engine/object/Clock.h"
#include "engine/object/Random.h"

class World;

/// The moments of a step in which a subsystem may do its work, in order.
enum class Phase {
    input,     ///< before everything else: the player's input
    contacts,  ///< after the fixed step hooks
    late,      ///< after the late frame hooks: for whatever follows the final positions
    end,       ///< after destroyed objects were removed: for saving
};

/// The running game. Owns the world, the clock, the random numbers, and one of everything else that lives as long as
/// the game: subsystems, services of the device, and the shared state of classes. Nothing outlives it, so a test can
/// make a Game, play, destroy it and make another.
class Game {
public:
    static constexpr int stepsPerSecond = 60;  ///< part of the rules: some of them count frames
    static constexpr float stepTime = 1.0f / stepsPerSecond;

    /// Uses the device's own clock unless it is given another.
    explicit Game(std::unique_ptr<Clock> clock = {}, std::uint64_t seed = 1);
    ~Game();
    Game(const Game&) = delete;
    Game& operator=(const Game&) = delete;

    /// The game of this thread.
    static Game& current();
    /// Lets a worker thread of this game use `current`.
    class Presence {
    public:
        explicit Presence(Game& game);
        ~Presence();
        Presence(const Presence&) = delete;
        Presence& operator=(const Presence&) = delete;

    private:
        Game* before_;
    };

    World& world() { return *world_; }
    Clock& clock() { return *clock_; }
    Random& random() { return random_; }
    Log& log() { return log_; }

    /// The one `T` of this game, made on first use: `game.part<Space>()`. May be called from any thread of the game.
    template <class T>
    T& part();
    /// Chooses the implementation of an interface, before its first use:
    /// `game.provide<Purchases>(std::make_unique<...>())`.
    template <class T>
    T& provide(std::unique_ptr<T> chosen);
    /// Whether that part exists already.
    template <class T>
    bool has() const {
        return slots_[slotOf<T>()].load(std::memory_order_acquire) != nullptr;
    }

    /// Calls `work` in that phase of every step.
    void during(Phase phase, std::function<void()> work) {
        phases_[static_cast<int>(phase)].push_back(std::move(work));
    }

    /// Advances the game by a sixtieth of a second.
    void step();
    /// Seconds of game time: the steps so far.
    double time() const { return static_cast<double>(steps_) / stepsPerSecond; }
    std::uint64_t steps() const { return steps_; }

    /// Asks the game to end; the code that runs it checks `isQuitting` after each step.
    void quit() { quitting_ = true; }
    bool isQuitting() const { return quitting_; }

private:
    static constexpr std::size_t slotCount = 1024;
    static std::size_t newSlot();
    template <class T>
    static std::size_t slotOf() {
        static const std::size_t slot = newSlot();
        return slot;
    }
    // Every source that uses a part compiles the code that creates and deletes it. Plain functions keep that short:
    // smart pointers would take longer to compile than everything else here.
    using Make = void* (*)();
    using End = void (*)(void*);
    template <class T>
    static void end(void* part) {
        delete static_cast<T*>(part);
    }
    struct Owned {
        std::size_t slot;
        std::unique_ptr<void, End> part;
    };
    void* keep(std::size_t slot, void* part, End ender);
    void* make(std::size_t slot, Make make, End ender);  // unless another thread was faster
    [[noreturn]] static void tellNotGiven(const std::type_info& type);
    void work(Phase phase);

    Game* before_;
    std::unique_ptr<Clock> clock_;
    Random random_;
    Log log_;
    std::recursive_mutex making_;  // making a part may need other parts
    std::vector<Owned> owned_;
    std::array<std::atomic<void*>, slotCount> slots_{};
    std::array<std::vector<std::function<void()>>, 4> phases_;
    std::unique_ptr<World> world_;
    std::uint64_t steps_ = 0;
    std::atomic<bool> quitting_ = false;
};

template <class T>
T& Game::part() {
    const std::size_t slot = slotOf<T>();
    void* made = slots_[slot].load(std::memory_order_acquire);
    if constexpr (std::is_abstract_v<T>) {
        if (!made) tellNotGiven(typeid(T));
    } else {
        if (!made)
            made = make(
                slot, []() -> void* { return new T(); }, end<T>);
    }
    return *static_cast<T*>(made);
}

template <class T>
T& Game::provide(std::unique_ptr<T> chosen) {
    return *static_cast<T*>(keep(slotOf<T>(), chosen.release(), end<T>));
}

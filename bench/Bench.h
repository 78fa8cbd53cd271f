#pragma once
#include <functional>
#include <string_view>

/// Compares pieces of the engine with peers that do the same work, in one run on one machine, and prints a line for
/// each: name, ratio, bar, `holds` or `short`. Machines are noisy, so the two take turns and the median counts.
class Bench {
public:
    /// Runs `ours` and `peer` by turns, and prints how many times as long ours takes. `prepare` is called before each
    /// turn and is not measured.
    void compare(std::string_view name, double bar, const std::function<void()>& ours,
                 const std::function<void()>& peer, int rounds = 201, const std::function<void()>& prepare = {});

    /// Checks that the measured work was really done: otherwise this is reported, and the run fails.
    void require(bool done, std::string_view what);

    /// Reports a ratio that was measured in another way.
    void report(std::string_view name, double ratio, double bar);

    static double seconds(const std::function<void()>& work);

    bool allHold() const { return allHold_; }

private:
    bool allHold_ = true;
};

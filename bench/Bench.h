#pragma once
#include <functional>
#include <string_view>

/// Measures pieces of the engine against peers that do the same work, in one run on one machine, and prints a line
/// for each: name, ratio, bar, `holds` or `short`. Machines are noisy, so both run by turns and the median counts.
class Bench {
public:
    /// Calls `ours` and `peer` by turns, and prints how many times as long ours takes. What `prepare` does before each
    /// of ours does not count.
    void compare(std::string_view name, double bar, const std::function<void()>& ours,
                 const std::function<void()>& peer, int rounds = 201, const std::function<void()>& prepare = {});

    /// The work that was measured must have been done: otherwise says so, and the run fails.
    void require(bool done, std::string_view what);

    /// A ratio that was found in another way.
    void report(std::string_view name, double ratio, double bar);

    static double seconds(const std::function<void()>& work);

    bool allHold() const { return allHold_; }

private:
    bool allHold_ = true;
};

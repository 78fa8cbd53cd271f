/*
 * Times two pieces of work against each other and sets the median of their ratios against a bar.
 * Every verdict and every failed check ends in one flag that starts true and is never set back, so
 * a single miss outlasts all later successes.
 */
#include "bench/Bench.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <vector>

double Bench::seconds(const std::function<void()>& work) {
    const auto begin = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
}

static double median(std::vector<double> values) {
    // Needs at least one value. Of 201 this picks index 100, with 100 on either side; of an even
    // count, the upper of the two middle ones.
    const auto middle = values.begin() + static_cast<std::ptrdiff_t>(values.size() / 2);
    std::nth_element(values.begin(), middle, values.end());
    return *middle;
}

void Bench::compare(std::string_view name, double bar, const std::function<void()>& ours,
                    const std::function<void()>& peer, int rounds, const std::function<void()>& prepare) {
    // Compares runs that follow each other: whatever else slows the machine down slows both.
    std::vector<double> ratios;
    for (int round = 0; round < rounds; ++round) {
        if (prepare) prepare();
        const double theirs = seconds(peer);
        ratios.push_back(seconds(ours) / theirs);
    }
    report(name, median(std::move(ratios)), bar);
}

void Bench::require(bool done, std::string_view what) {
    if (done) return;
    std::printf("not done: %.*s\n", static_cast<int>(what.size()), what.data());
    allHold_ = false;
}

void Bench::report(std::string_view name, double ratio, double bar) {
    const bool holds = ratio <= bar;
    std::printf("%-52.*s %8.3f %8.3f  %s\n", static_cast<int>(name.size()), name.data(), ratio, bar,
                holds ? "holds" : "short");
    std::fflush(stdout);
    allHold_ = allHold_ && holds;
}

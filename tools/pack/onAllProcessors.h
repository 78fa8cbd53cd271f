#pragma once
#include <algorithm>
#include <atomic>
#include <thread>
#include <vector>

/// Calls `work` for each number below `count`, as many at a time as there are processors.
template <class Work>
void onAllProcessors(std::size_t count, Work work) {
    std::atomic<std::size_t> next = 0;
    std::vector<std::jthread> workers(std::max(1u, std::thread::hardware_concurrency()));
    for (std::jthread& worker : workers)
        worker = std::jthread([&] {
            for (std::size_t i = next++; i < count; i = next++) work(i);
        });
}

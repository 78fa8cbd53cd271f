#pragma once
#include <atomic>

/// Held by every open request and socket. While there is one, code that runs simulated time fast keeps to real time.
class OpenMark {
public:
    OpenMark() { ++count_; }
    ~OpenMark() { --count_; }
    OpenMark(const OpenMark&) = delete;
    OpenMark& operator=(const OpenMark&) = delete;

    static bool any() { return count_ > 0; }

private:
    inline static std::atomic<int> count_ = 0;
};

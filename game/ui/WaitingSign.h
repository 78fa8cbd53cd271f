#pragma once
#include <memory>

/// While it exists, shows that the game waits for the server. It appears with a delay, so quick answers show nothing.
/// Several share one sign on the screen.
class WaitingSign {
public:
    WaitingSign();
    WaitingSign(const WaitingSign&) = delete;
    WaitingSign& operator=(const WaitingSign&) = delete;

private:
    struct Sign;
    std::shared_ptr<Sign> sign_;
};

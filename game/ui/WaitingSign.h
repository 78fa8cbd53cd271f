#pragma once
#include <memory>

#include "engine/object/Name.h"

/// While it exists, shows that the game waits for the server. It appears with a delay, so quick answers show nothing.
/// Several share one sign on the screen, which stays where the first one has put it.
class WaitingSign {
public:
    explicit WaitingSign(TemplateName sign = "prefab/widgets/Waiting"_template);
    WaitingSign(const WaitingSign&) = delete;
    WaitingSign& operator=(const WaitingSign&) = delete;

private:
    struct Sign;
    std::shared_ptr<Sign> sign_;
};

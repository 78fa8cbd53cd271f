#pragma once
#include "engine/object/Template.h"
#include "game/core/GameValues.h"

/// While it exists, shows that the game waits for the server. It appears with a delay, so quick answers show nothing.
class WaitingSign {
public:
    WaitingSign()
        : sign_(Game::current().part<Templates>().copy("prefab/widgets/Waiting"_template,
                                                       GameValues::Instance()->UIRoot.get())) {}
    ~WaitingSign() {
        if (sign_) sign_->destroy();
    }
    WaitingSign(const WaitingSign&) = delete;
    WaitingSign& operator=(const WaitingSign&) = delete;

private:
    Ref<Object> sign_;
};

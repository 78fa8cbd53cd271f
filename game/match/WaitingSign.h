#pragma once
#include "engine/object/Template.h"
#include "game/core/GameValues.h"

/// Tells, as long as it lives, that the server is being waited for. Nobody sees it when the answer comes quickly.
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

/*
 * Shares one sign among its holders: the first creates it, later ones join it, and the last to go
 * destroys it.
 */
#include "game/ui/WaitingSign.h"

#include "engine/object/Template.h"
#include "game/core/GameValues.h"
#include "game/core/Singleton.h"

struct WaitingSign::Sign {
    Ref<Object> shown;
    explicit Sign(TemplateName sign)
        : shown(Game::current().part<Templates>().copy(sign, GameValues::Instance()->UIRoot.get())) {}
    Sign(const Sign&) = delete;
    Sign& operator=(const Sign&) = delete;
    ~Sign() {
        if (shown) shown->destroy();
    }
    struct Last : Shared<Last> {
        // Weak, so that this record does not itself keep the sign alive.
        std::weak_ptr<Sign> sign;
    };
};

WaitingSign::WaitingSign(TemplateName sign) : sign_(Sign::Last::shared().sign.lock()) {
    // A joined sign stays as it is, and `sign` is ignored.
    if (sign_) return;
    sign_ = std::make_shared<Sign>(sign);
    Sign::Last::shared().sign = sign_;
}

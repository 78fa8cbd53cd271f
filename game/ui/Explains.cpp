#include "engine/object/Game.h"
#include "engine/widget/Touches.h"
#include "engine/widget/controls/Button.h"

namespace {

/// Beside a button: a tap on it shows "what", which stays until the next touch: `<Explains what="tips"/>`. So there is
/// time to read, and nothing to close.
class Explains final : public Component {
public:
    static auto fields() { return Fields{field("what", &Explains::what_)}; }

    void onCreate() override {
        object().get<Button>()->clicked.add(*this, &Explains::show);
        game().part<Touches>().touched.add(*this, &Explains::hide);
    }

private:
    void show() {
        if (isClosed_ || what_->isActive()) return;  // the same touch has just closed it
        isShown_ = true;
        what_->show();
    }
    void hide() {
        isClosed_ = std::exchange(isShown_, false);
        if (isClosed_) what_->hide();
    }

    Ref<Object> what_;
    bool isShown_ = false, isClosed_ = false;
};
const Registered<Explains> registered{"Explains"};

}  // namespace

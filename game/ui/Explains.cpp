#include "engine/object/Game.h"
#include "engine/widget/Touches.h"
#include "engine/widget/controls/Button.h"

namespace {

/// Beside a button: shows "what" while a finger holds it, and after a tap until the next touch:
/// `<Explains what="tips"/>`. So there is time to read, and nothing to close.
class Explains final : public Component {
public:
    static auto fields() { return Fields{field("what", &Explains::what_)}; }

    void onCreate() override {
        Button& button = *object().get<Button>();
        button.pressed.add(*this, [this](Object&, bool isHeld) { show(isHeld); });
        button.clicked.add(*this, [this](Object&) { show(true); });
        game().part<Touches>().touched.add(*this, &Explains::close);
    }

private:
    void show(bool isShown) {
        if (!isClosed_) what_->setActive(isShown_ = isShown);
    }
    void close() {
        isClosed_ = false;
        if (!isShown_) return;
        show(false);
        isClosed_ = true;  // the same touch does not open it again
    }

    Ref<Object> what_;
    bool isShown_ = false, isClosed_ = false;
};
const Registered<Explains> registered{"Explains"};

}  // namespace

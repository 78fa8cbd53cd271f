#include "engine/object/Game.h"
#include "game/match/boards/UIRootController.h"

namespace {

/// The button that leaves a match asks first, because it lies where a mouse aims. The fight goes on meanwhile, so the
/// question is small and soon goes away by itself.
class WayOut final : public Component {
public:
    static auto fields() { return Fields{child("quit", &WayOut::quit_), child("question", &WayOut::question_)}; }
    static auto actions() {
        return Actions{action("ask", &WayOut::ask), action("stay", &WayOut::stay), action("leave", &WayOut::leave)};
    }

    /// Where the button disappears, the question is settled.
    void onFrame() override {
        if (!quit_->isActive()) stay();
    }

private:
    void ask() {
        constexpr float patience = 5;
        cancel(&WayOut::stay);
        question_->show();
        after(patience, &WayOut::stay);
    }
    void stay() {
        cancel(&WayOut::stay);
        question_->hide();
    }
    void leave() {
        stay();
        object().getInParents<UIRootController>()->OnQuitGameBtnClick();
    }

    Ref<Object> quit_, question_;
};
const Registered<WayOut> registered{"WayOut"};

}  // namespace

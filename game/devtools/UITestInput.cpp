/*
 * Lets a developer type the number of a skill for the player's own hero, and fold the input line
 * away. Both classes are driven by widget actions and share no state.
 */
#include "engine/widget/Label.h"
#include "engine/widget/controls/TextInput.h"
#include "game/hero/PlayerEvent.h"
#include "game/hero/skills/SkillController.h"

namespace {

/// Teaches the player's hero the skill whose number is typed in.
class UITestInput final : public Component {
public:
    static auto fields() { return Fields{field("input", &UITestInput::input_)}; }
    static auto actions() { return Actions{action("learn", &UITestInput::buttoncallback)}; }

    void buttoncallback() {
        PlayerEvent* own = PlayerEvent::own();
        if (!own) return;
        // Text that does not parse as a number teaches nothing, but it is still cleared below.
        if (int skill = 0; parse(input_->value(), skill))
            own->skills().switchSkillType(skill, ELearnSkillType::eLevel, false);
        input_->setValue("");
    }

private:
    Ref<TextInput> input_;
};

/// Hides or shows that input line.
class UITestMissButton final : public Component {
public:
    static auto fields() {
        return Fields{field("label", &UITestMissButton::label_), field("input", &UITestMissButton::input_)};
    }
    static auto actions() { return Actions{action("showOrHide", &UITestMissButton::buttoncallback)}; }

    void buttoncallback() {
        // The label names what the next click will do, so it is chosen before the switch: a
        // visible line is about to be hidden and gets "显示" (show).
        label_->setText(input_->isActive() ? "显示" : "隐藏");
        input_->setActive(!input_->isActive());
    }

private:
    Ref<Label> label_;
    Ref<Object> input_;
};

const Registered<UITestInput> registered{"UITestInput"};
const Registered<UITestMissButton> registeredButton{"UITestMissButton"};

}  // namespace

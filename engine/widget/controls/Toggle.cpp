/*
 * Switches between on and off at a tap and shows one of two objects to match. Toggles with the
 * same group name below the same panel exclude each other: switching one on switches the others
 * off.
 */
#include "engine/widget/controls/Toggle.h"

#include "engine/widget/Panel.h"

static const Registered<Toggle> registered{"toggle"};

Fields Toggle::fields() {
    return Fields{TouchArea::fields(), field("on", &Toggle::on_), field("group", &Toggle::group_),
                  field("shownOn", &Toggle::shownOn_), field("shownOff", &Toggle::shownOff_)};
}

void Toggle::setOn(bool on) {
    if (on == on_) return;
    on_ = on;
    show();
    // The others report their change before this one does. Switching off doesn't look at the
    // group, so this goes no deeper.
    if (on)
        for (Toggle* other : others()) other->setOn(false);
    changed(on);
    act();
}

std::vector<Toggle*> Toggle::others() const {
    // Without a group name or a panel above it, a toggle stands alone.
    const Panel* around = group_.empty() ? nullptr : object().getInParents<Panel>();
    if (!around) return {};
    auto all = around->object().allInChildren<Toggle>();
    std::erase_if(all, [this](const Toggle* one) { return one == this || one->group_ != group_; });
    return all;
}

void Toggle::show() {
    if (shownOn_) shownOn_->setActive(on_);
    if (shownOff_) shownOff_->setActive(!on_);
}

void Toggle::onRelease(const Touch&, bool tapped) {
    // In a group, the one that is on cannot be switched off: another one has to be chosen.
    if (tapped && (group_.empty() || !on_)) setOn(!on_);
}

#pragma once
#include "engine/object/Signal.h"
#include "engine/widget/controls/TouchArea.h"

/// A switch that is on or off, and reports every change, whether made by a finger or by code. In a group of toggles on
/// a panel, only one can be on: for tabs and choices.
/// `<toggle on="yes" group="tabs" shownOn="bright" shownOff="dark"/>`: the last two are objects that show its state.
class Toggle final : public TouchArea {
public:
    static Fields fields();

    bool isOn() const { return on_; }
    void setOn(bool on);
    Signal<bool> changed;

    void onCreate() override { show(); }
    void onRelease(const Touch& touch, bool tapped) override;

private:
    void show();
    std::vector<Toggle*> others() const;

    bool on_ = false;
    std::string group_;
    Ref<Object> shownOn_, shownOff_;
};

#pragma once
#include "engine/widget/controls/TouchArea.h"

/// A stick for a thumb: `<joystick stick="MoveJoy" hitBox="560 460" base="base" knob="base/knob"/>`. Its base moves to
/// wherever the thumb lands in the hit box, and back when the thumb leaves. It moves the stick of that name in
/// `Sticks`, and shows that stick's position even when keys move it. It fades while the player uses the mouse. While
/// disabled or hidden, it disables the stick, which then ends at once.
class Joystick final : public TouchArea {
public:
    static Fields fields();

    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    void onFrame() override;

    /// Ignores the mouse, which has its own way to aim.
    bool takes(int finger) const override;
    /// A thumb that rests on a disabled stick holds it as soon as it is enabled again.
    bool listens() const override { return true; }
    bool clicks() const override { return false; }
    /// What only rests on it may be a palm. Whichever moves first is the thumb.
    bool isSpare() const override { return !leans_; }
    bool letsScroll() const override { return false; }
    void onPress(const Touch& touch) override;
    void onDrag(const Touch& touch) override;
    void onRelease(const Touch& touch, bool tapped) override;

private:
    void lean() const;
    void fade(float seconds);

    std::string stick_;
    float reach_ = 70;  // how far the knob goes
    Ref<Object> base_, knob_;
    vec2 home_{0}, centre_{0};  // of the base: at rest and now
    vec2 way_{0};               // from there to the thumb
    bool held_ = false, leans_ = false, isFaded_ = false;
};

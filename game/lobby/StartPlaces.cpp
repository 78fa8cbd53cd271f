// Places the widgets of the lobby. Each keeps its distance from a corner of the screen, measured on a layout of 1280 ×
// 720 and scaled with it. Like <anchor/> and <fit/> they follow a window that changes its size. The lobby uses only
// those of the name, the coins and the diamonds; the rest is kept for others.
#include "engine/widget/Panels.h"
#include "engine/widget/controls/Button.h"

namespace {

/// A distance from the corner that `side` names: -1 is left or bottom, 1 right or top.
struct Place {
    vec2 side, distance;
};

/// Scales a widget with the screen, and pins it to its place, if it has one.
class StartPlace : public Component {
public:
    void onBegin() override {
        if (const PressScale* effect = object().get<PressScale>()) hover_ = effect->hover, pressed_ = effect->pressed;
        game().part<Panels>().resized.add(*this, &StartPlace::fit);
        fit();
    }

protected:
    virtual std::optional<Place> place() const = 0;
    virtual float scale() const { return game().part<Panels>().zoom(); }

private:
    void fit() {
        const float by = scale();
        transform().setScale(by);
        if (PressScale* effect = object().get<PressScale>())
            effect->hover = hover_ * by, effect->pressed = pressed_ * by;
        const vec2 corner = game().part<Panels>().screen() / 2.0f;
        if (const auto at = place()) transform().setPosition({at->side * (corner - at->distance * by), 1});
    }

    vec3 hover_{1}, pressed_{1};  // sizes of a button that grows under the mouse, before scaling
};

enum Corner { topLeft, topRight, bottomLeft, bottomRight };
constexpr vec2 sides[]{{-1, 1}, {1, 1}, {-1, -1}, {1, -1}};

template <Corner corner, int x, int y>
class Pinned final : public StartPlace {
    std::optional<Place> place() const override { return Place{sides[corner], {x, y}}; }
};

const Registered<Pinned<bottomRight, 54, 140>> areaButton{"UIStartAreaButton"};
const Registered<Pinned<topLeft, 800, 46>> diamonds{"UIStartDiamondControl"};
const Registered<Pinned<topLeft, 580, 70>> firstCharge{"UIStartFirstChargeBtnController"};
const Registered<Pinned<topLeft, 530, 46>> gold{"UIStartGoldController"};
const Registered<Pinned<topLeft, 140, 46>> ids{"UIStartIdsController"};
const Registered<Pinned<topLeft, 230, 46>> input{"UIStartInputController"};
const Registered<Pinned<topRight, 240, 51>> moreButton{"UIStartMoreButtonController"};
const Registered<Pinned<topRight, 50, 51>> noticeButton{"UIStartNoticeButtonController"};
const Registered<Pinned<topRight, 155, 56>> rateButton{"UIStartRateButtonController"};
const Registered<Pinned<topRight, 155, 51>> setButton{"UIStartSetButtonController"};
const Registered<Pinned<bottomRight, 54, 46>> skinButton{"UIStartSkinButtonController"};
const Registered<Pinned<bottomLeft, 68, 56>> sound{"UIStartSoundController"};

/// The hero, or the picture on the other side of the middle.
class UIStartIconController final : public StartPlace {
public:
    static auto fields() { return Fields{field("isHero", &UIStartIconController::isHero)}; }
    bool isHero = false;

private:
    std::optional<Place> place() const override {
        constexpr float wide = 1920;
        if (!isHero) return Place{sides[bottomRight], {400, 500}};
        return Place{sides[bottomRight], {game().part<Panels>().screen().x > wide ? 1080 : 940, 340}};
    }
};
const Registered<UIStartIconController> icon{"UIStartIconController"};

/// One of the two buttons in the lower left corner.
class UIStartLeftButtons final : public StartPlace {
public:
    static auto fields() { return Fields{field("isShare", &UIStartLeftButtons::isShare)}; }
    bool isShare = false;

private:
    std::optional<Place> place() const override { return Place{sides[bottomLeft], {54, isShare ? 46 : 140}}; }
};
const Registered<UIStartLeftButtons> leftButtons{"UIStartLeftButtons"};

/// Scaled, but not pinned.
class UIStartRoleButtonController final : public StartPlace {
    std::optional<Place> place() const override { return {}; }
};
const Registered<UIStartRoleButtonController> roleButton{"UIStartRoleButtonController"};

/// Scaled with the height of the screen, up to a limit.
class UIStartTitleScaler final : public StartPlace {
    std::optional<Place> place() const override { return {}; }
    float scale() const override {
        constexpr float largest = 64.0f / 39;
        return std::min(largest, game().part<Panels>().screen().y / 720);
    }
};
const Registered<UIStartTitleScaler> title{"UIStartTitleScaler"};

/// Moves the caption of a button down while the button is held.
class UIStartBtnLabelController final : public Component {
public:
    static auto fields() {
        return Fields{field("obj", &UIStartBtnLabelController::obj),
                      field("offset", &UIStartBtnLabelController::offset)};
    }
    Ref<Object> obj;
    vec3 offset{0, -6, 0};

    void onBegin() override {
        button_ = object().get<Button>();
        if (obj) startPos_ = obj->transform().position();
    }
    void onFrame() override {
        if (!button_ || !obj) return;
        const bool isHeld = button_->state() == Button::State::pressed;
        if (std::exchange(wasHeld_, isHeld) != isHeld)
            obj->transform().setPosition(isHeld ? startPos_ + offset : startPos_);
    }

private:
    Ref<Button> button_;
    vec3 startPos_{0};
    bool wasHeld_ = false;
};
const Registered<UIStartBtnLabelController> label{"UIStartBtnLabelController"};

}  // namespace

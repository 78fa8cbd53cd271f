// Components that fit a widget to the screen: each sets the scale of its object once, when it starts, and some its
// place too. Places are pixels from the centre of the screen. Kept for others: the game's own templates use <fit/> and
// <anchor/>, which also follow a window that changes its size.
#include "engine/widget/controls/Button.h"
#include "game/core/GameConfigs.h"

namespace {

vec2 screen() { return {GameConfigs::shared().width, GameConfigs::shared().height}; }

/// The factor by which a layout can grow and still fit the screen in both directions.
float fit(vec2 layout) { return std::min(screen().x / layout.x, screen().y / layout.y); }
float fitSmall() { return fit({1136, 640}); }
float fitLarge() { return fit({1280, 720}); }
float fitWidth() { return screen().x / 1280 * 1.3f; }

/// Scales only the width and height.
void scaleFlat(Transform& at, float by) { at.setScale({by, by, at.scale().z}); }
void moveFlat(Transform& at, vec2 to) { at.setPosition({to, at.position().z}); }

/// Also scales the sizes that a button takes under the mouse.
void scaleWithButton(const Object& object, Transform& at, float by) {
    at.setScale(by);
    if (PressScale* effect = object.get<PressScale>()) {
        effect->hover *= by;
        effect->pressed *= by;
    }
}

template <void (*place)(const Object&, Transform&)>
class Scaler final : public Component {
public:
    void onBegin() override { place(object(), transform()); }
};

void rank(const Object&, Transform& at) { scaleFlat(at, fitLarge()); }
void widget(const Object& object, Transform& at) { scaleWithButton(object, at, fitLarge()); }
void tips(const Object&, Transform& at) { at.setScale(fitSmall()); }
void panel(const Object&, Transform& at) { at.setScale(at.scale() * fitWidth()); }
void label(const Object&, Transform& at) { at.setScale(screen().y / 500); }
void skinReturn(const Object&, Transform& at) { at.setScale(1); }

void killedNumber(const Object&, Transform& at) {
    const float by = fitLarge();
    at.setScale(by);
    at.setPosition({63 * by - screen().x / 2, screen().y / 2, 1});
}

void peopleNumber(const Object&, Transform& at) {
    const float by = fitSmall();
    scaleFlat(at, by);
    moveFlat(at, {60 * by - screen().x / 2, screen().y / 2 - by});
}

void exitButton(const Object&, Transform& at) {
    const float by = fitSmall();
    scaleFlat(at, by);
    moveFlat(at, {screen().x / 2 - 40 * by, screen().y / 2 - 170 * by});
}

void experience(const Object&, Transform& at) {
    const float by = fitSmall();
    scaleFlat(at, by);
    moveFlat(at, {0, screen().y / 2 - 18 * by - 5});
}

const Registered<Scaler<rank>> rankScaler{"RankScaler"};
const Registered<Scaler<widget>> widgetScaler{"UIScaler"};
const Registered<Scaler<tips>> tipsScaler{"TipsScaler"};
const Registered<Scaler<panel>> panelScaler{"PanelScaler"};
const Registered<Scaler<label>> labelScaler{"LabelScaler"};
const Registered<Scaler<skinReturn>> skinReturnScaler{"UISkinReturnBtn"};
const Registered<Scaler<killedNumber>> killedNumberScaler{"Team5V5KilledNum"};
const Registered<Scaler<peopleNumber>> peopleNumberScaler{"PeopleNumScaler"};
const Registered<Scaler<exitButton>> exitButtonScaler{"ExitButtonScaler"};
const Registered<Scaler<experience>> experienceScaler{"ExpScaler"};

/// A skill in a row that starts at its parent.
class SkillScaler final : public Component {
public:
    static auto fields() { return Fields{field("index", &SkillScaler::index)}; }
    static auto actions() { return Actions{action("OnClick", &SkillScaler::OnClick)}; }

    int index = 0;  ///< its place in the row

    void OnClick() {}
    void onBegin() override {
        const float by = fitWidth();
        transform().setScale(by);
        moveFlat(transform(), {static_cast<float>(index) * 150 * by, transform().position().y});
    }
};
const Registered<SkillScaler> skillScaler{"SkillScaler"};

/// One of the settings, which move to the side on a wide screen.
class UIScalerSetting final : public Component {
public:
    static auto fields() { return Fields{field("_container1Width", &UIScalerSetting::_container1Width)}; }

    float _container1Width = 650;

    void onBegin() override {
        const float by = screen().y / 720;
        scaleWithButton(object(), transform(), by);
        const float wider = by * _container1Width - _container1Width;
        transform().setPosition({(screen().x - 1280) / 2 - wider, 0, 0});
    }
};
const Registered<UIScalerSetting> settingScaler{"UIScalerSetting"};

}  // namespace

#pragma once
#include "engine/widget/controls/Button.h"

/// A hero's card that can be turned over: the "info" button shows its back, and a tap anywhere shows its front again.
class skinItemAni : public Component {
public:
    static auto fields() {
        return Fields{field("front", &skinItemAni::front), field("back", &skinItemAni::back),
                      field("nameLabel", &skinItemAni::name), field("info", &skinItemAni::info),
                      field("info_christmas", &skinItemAni::info_christmas)};
    }

    Ref<Object> front, back;
    Ref<Object> name;  ///< optional; stays visible on both sides, and moves to the middle of the back
    Ref<Button> info, info_christmas;

    void onBegin() override;

    void TurnItemButtonCallBack(Object& clicked) { turn(clicked, info); }
    void TurnItemButtonCallBack1(Object& clicked) { turn(clicked, info_christmas); }
    void TurnAniCallBack();

private:
    void turn(const Object& clicked, const Ref<Button>& by);
};

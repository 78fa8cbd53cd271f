#pragma once
#include "engine/widget/Label.h"

/// Gives coins for a watched video, a few times a day.
class UIFreeAdPanel : public Component {
public:
    static auto fields() {
        return Fields{child("frame/alert", &UIFreeAdPanel::alertLabel), child("frame/play", &UIFreeAdPanel::playBtn),
                      child("frame/disabled", &UIFreeAdPanel::disableSp)};
    }
    static auto actions() { return Actions{action("play", &UIFreeAdPanel::OnPlayBtnClick)}; }

    void onBegin() override;
    void refreshUI();
    void OnPlayBtnClick();

private:
    Ref<Label> alertLabel;
    Ref<Object> playBtn;
    Ref<Object> disableSp;  // takes the button's place while there is no video
};

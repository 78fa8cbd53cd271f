#pragma once
#include "engine/widget/Button.h"

/// Gives coins for a watched video.
class UIFreeAdPanel : public Component {
public:
    static auto fields() {
        return Fields{field("playBtn", &UIFreeAdPanel::playBtn), field("disableSp", &UIFreeAdPanel::disableSp)};
    }

    Ref<Button> playBtn;
    Ref<Object> disableSp;  ///< stands where the button is while there is no video

    void onBegin() override;
    void refreshUI();
};

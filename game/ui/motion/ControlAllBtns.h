#pragma once
#include "engine/widget/controls/Button.h"

/// A button that folds two rows of buttons in and out. Kept for others: no template of the game uses it.
class ControlAllBtns : public Component {
public:
    static auto fields() {
        return Fields{field("wbtns", &ControlAllBtns::wbtns), field("hbtns", &ControlAllBtns::hbtns),
                      field("shirnkBtn", &ControlAllBtns::shirnkBtn)};
    }

    Ref<Object> wbtns, hbtns;  ///< the rows beside and below it; their children are the buttons
    Ref<Button> shirnkBtn;
    bool isOpen = true;

    void onBegin() override { shirnkBtn->clicked.set(*this, &ControlAllBtns::ClickOpenBtnLogic); }
    void onFrame() override;

    void ClickOpenBtnLogic();
    void RemoveTweenLogic();

private:
    static void layOut(const Object& row, vec2 first, vec2 step);

    bool moves_ = false;
    float refreshBtnTimer_ = 0;
};

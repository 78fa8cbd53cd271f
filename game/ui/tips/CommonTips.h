#pragma once
#include <functional>

#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"

enum TipsType { SINGLE_BUTTON, DOUBLE_BUTTON };
enum TpisClickType { LEFT_BUTTON, RIGHT_BUTTON, CENTER_BUTTON };

/// Tells the player something, with one button or two. Its opener decides what a press does, closing included.
class CommonTips : public Component {
public:
    using ClickEventHandler = std::function<void(TpisClickType)>;
    static auto fields() {
        return Fields{field("tipsLable", &CommonTips::tipsLable), field("leftButton", &CommonTips::leftButton),
                      field("rightButton", &CommonTips::rightButton), field("centerButton", &CommonTips::centerButton)};
    }
    static auto actions() {
        return Actions{action("OnLeftButton", &CommonTips::OnLeftButton),
                       action("OnRightButton", &CommonTips::OnRightButton),
                       action("OnCenterButton", &CommonTips::OnCenterButton)};
    }

    Ref<Label> tipsLable;
    Ref<Object> leftButton, rightButton, centerButton;
    TipsType mTipsType = SINGLE_BUTTON;
    ClickEventHandler clickEventHandler;

    /// Shows the buttons of that kind beside those that can be seen already.
    void SetTips(TipsType type, std::string_view text, ClickEventHandler clickEvent);
    /// What it is about, on its upper edge.
    void SetPicture(PictureName picture) { tipsLable->object().at<Sprite>("icon").setPicture(picture); }
    void SetSingleButtonText(std::string_view centerText);
    /// The dialog with one button gets another one beside it: a way out.
    void AddLeftButton(std::string_view leftText);
    void SetDoubleButtonText(std::string_view leftText, std::string_view rightText);

    void OnLeftButton() { tell(LEFT_BUTTON); }
    void OnRightButton() { tell(RIGHT_BUTTON); }
    void OnCenterButton() { tell(CENTER_BUTTON); }

private:
    void tell(TpisClickType clicked) const;
};

#pragma once
#include <functional>

#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"

enum TipsType { SINGLE_BUTTON, DOUBLE_BUTTON };
enum TpisClickType { LEFT_BUTTON, RIGHT_BUTTON, CENTER_BUTTON };

/// A message with one or two buttons. The code that opens it handles the buttons, and must also close it.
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

    /// Shows the buttons of this kind. Buttons that are already visible stay.
    void SetTips(TipsType type, std::string_view text, ClickEventHandler clickEvent);
    /// Sets the picture on the upper edge.
    void SetPicture(PictureName picture) { tipsLable->object().at<Sprite>("icon").setPicture(picture); }
    void SetSingleButtonText(std::string_view centerText);
    /// Adds a button to the left of a single one, as a way out.
    void AddLeftButton(std::string_view leftText);
    void SetDoubleButtonText(std::string_view leftText, std::string_view rightText);

    void OnLeftButton() { tell(LEFT_BUTTON); }
    void OnRightButton() { tell(RIGHT_BUTTON); }
    void OnCenterButton() { tell(CENTER_BUTTON); }

private:
    void tell(TpisClickType clicked) const;
};

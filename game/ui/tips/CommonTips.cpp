/*
 * Fills a message panel and passes the clicks of its buttons to a single handler. `SetTips`
 * chooses the buttons and stores the handler; the other setters adjust texts, or turn a single
 * button into a pair.
 */
#include "game/ui/tips/CommonTips.h"

static const Registered<CommonTips> registered{"CommonTips"};

void CommonTips::SetTips(TipsType type, std::string_view text, ClickEventHandler clickEvent) {
    mTipsType = type;
    tipsLable->setText(text);
    if (type == DOUBLE_BUTTON) {
        rightButton->show();
        leftButton->show();
    } else if (type == SINGLE_BUTTON) {
        centerButton->show();
    }
    clickEventHandler = std::move(clickEvent);
}

void CommonTips::SetSingleButtonText(std::string_view centerText) {
    centerButton->at<Label>("Label_Confirm").setText(centerText);
}

void CommonTips::AddLeftButton(std::string_view leftText) {
    // The centre button moves to the place of the right one to make room. It remains the centre
    // button, so its text is still set with `SetSingleButtonText`.
    centerButton->transform().setPosition(rightButton->transform().position());
    leftButton->show();  // also sets its usual text
    leftButton->at<Label>("Label_Cancel").setText(leftText);
}

void CommonTips::SetDoubleButtonText(std::string_view leftText, std::string_view rightText) {
    rightButton->at<Label>("Label_Confirm").setText(rightText);
    leftButton->at<Label>("Label_Cancel").setText(leftText);
}

void CommonTips::tell(TpisClickType clicked) const {
    const ClickEventHandler handler = clickEventHandler;  // a copy, because it may set another handler
    // Without a handler, a click does nothing here.
    if (handler) handler(clicked);
}

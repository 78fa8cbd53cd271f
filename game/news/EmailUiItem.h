#pragma once
#include "engine/widget/Label.h"
#include "game/data/news/LocalEmailManager.h"

/// A mail in the list of the mailbox. A dot marks it as unread, a parcel as one whose gift was not taken yet.
class EmailUiItem : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("read", &EmailUiItem::OnClickRead)}; }

    void SetEmailData(const EmailItem& mail);
    int mail() const { return mail_; }
    /// Updates the row after the player has read the mail or taken its gift.
    void RefrshEmailUi(const EmailItem& mail, bool isReading);
    Signal<EmailUiItem&> clicked;

private:
    void OnClickRead() { clicked(*this); }

    Ref<Object> noReadIcon, noReadBg, readingBg, haveReadIcon, littleRewardIcon;
    Ref<Label> emailTitle, receiveTime, leftTime;
    int mail_ = 0;
};

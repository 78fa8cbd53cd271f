#pragma once
#include "engine/widget/Label.h"
#include "game/data/news/LocalEmailManager.h"

/// A mail in the list of the mailbox: a dot says that it was not read yet, a parcel that its gift still waits.
class EmailUiItem : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("read", &EmailUiItem::OnClickRead)}; }

    void SetEmailData(const EmailItem& mail);
    int mail() const { return mail_; }
    /// What the player did with it shows at once; the letter beside it belongs to the one being read.
    void RefrshEmailUi(const EmailItem& mail, bool isReading);
    Signal<EmailUiItem&> clicked;

private:
    void OnClickRead() { clicked(*this); }

    Ref<Object> noReadIcon, noReadBg, readingBg, haveReadIcon, littleRewardIcon;
    Ref<Label> emailTitle, receiveTime, leftTime;
    int mail_ = 0;
};

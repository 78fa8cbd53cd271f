#pragma once
#include "engine/widget/Label.h"
#include "game/data/news/NoticeData.h"

/// A sheet on the notice board, with a button at the bottom if the server wants one.
class NoticeSheet : public Component {
public:
    static auto fields() {
        return Fields{child("button", &NoticeSheet::btnObj), child("button/text", &NoticeSheet::btnLabel)};
    }
    static auto actions() { return Actions{action("follow", &NoticeSheet::follow)}; }

    void show(const AnnounceContent& notice);

protected:
    virtual void fill(const AnnounceContent& notice) = 0;

private:
    void follow();

    Ref<Object> btnObj;
    Ref<Label> btnLabel;
    AnnounceContent notice_;
};

class UINoticeTextPanel final : public NoticeSheet {
    void fill(const AnnounceContent& notice) override;
};

class UINoticeImgPanel final : public NoticeSheet {
    void fill(const AnnounceContent& notice) override;
};

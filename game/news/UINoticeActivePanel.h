#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/controls/Button.h"
#include "game/data/news/NoticeData.h"
#include "game/net/Ask.h"

/// A gift on the notice board: up to two currencies, and the button that claims them.
class UINoticeAwardItem : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("take", &UINoticeAwardItem::take)}; }

    void Init(int tab, int activity, const AnnounceActiveType& award);

private:
    struct NoticeReceiveData;
    struct Question;
    enum Asks { forGift = 1, forState = 2 };
    enum Code { isTaken = 500, isOver = 501, isThere = 502 };

    void take() { run(claimIt()); }
    Routine look();
    Routine claimIt();
    Question question(Asks what) const;
    void ShowButton(bool isReceive);

    Ref<Object> itemList, haveReceiveBtnObj;
    Ref<Button> receiveBtnObj;
    int panelId = 0, bussId_ = 0, id_ = 0;
};

/// Gifts on the notice board, below a few lines about them.
class UINoticeActivePanel : public Component {
public:
    static Fields fields();

    void show(int tab, const AnnounceActive& activity);
    /// Highlights the first gift that was not taken yet.
    void showNext();

private:
    Ref<Object> icon, lines_, gridObj;
};

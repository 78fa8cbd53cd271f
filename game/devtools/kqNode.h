#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/controls/Button.h"

/// The developers' panel in a match. One button opens a list of test pages, and each page has up to four buttons that
/// test one part of the game. Their results are written to the log as errors.
class kqNode final : public Component {
public:
    static Fields fields();

    int functionTypeIndex = 0;  ///< the open page; 0 for none
    int curPageIndex = 0;       ///< the current page of the list

    void onBegin() override;

    /// Runs one of the four buttons, counted from 0.
    void funLogic(int button);
    void setButtonLbl(int button, std::string_view text);
    void changeAlpha();  ///< changes the transparency of the report's background
    void showAds(bool shown) { adScene_->setActive(shown); }
    /// Reports a purchase to the analytics service, with a new order number each time.
    void order(void (*pay)(std::string_view orderId, std::string_view productId));
    /// Downloads the developers' configuration.
    void fetch() { run(fetchConfiguration()); }

private:
    void testButtonLogic();
    void funPageFun(const Object& button);
    void refresh();
    void refreshPageInfo();
    void refreshAllBtn();
    void loopUpdateLogic();
    Routine fetchConfiguration();

    bool showFun_ = false, isLoopLogic_ = false;
    int orderIndex_ = 1, successOrderIndex_ = 1;
    Ref<Button> testButton_;
    Ref<Object> list_, groupOb_, adScene_;
    Ref<Sprite> lblBg_;
    Ref<Label> lbl_, funTypeLbl_;
};

#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/controls/Button.h"

/// The developers' panel on the screen of a match: one button opens a list of test pages, and each page has up to four
/// buttons that poke one part of the game. What they find out goes into the log, as errors.
class kqNode final : public Component {
public:
    static Fields fields();

    int functionTypeIndex = 0;  ///< the page that is open; 0 is none
    int curPageIndex = 0;       ///< of the list

    void onBegin() override;

    /// One of the four buttons, from 0.
    void funLogic(int button);
    void setButtonLbl(int button, std::string_view text);
    void changeAlpha();  ///< of the ground of the report
    void showAds(bool shown) { adScene_->setActive(shown); }
    /// Reports a purchase to the analytics service, each under a number of its own.
    void order(void (*pay)(std::string_view orderId, std::string_view productId));
    /// Fetches the developers' configuration.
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

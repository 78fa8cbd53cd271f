#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/layout/Cells.h"
#include "game/data/news/NoticeData.h"
#include "game/ui/shop/PurseBar.h"

/// The notice board: a signpost whose boards are the tabs, and the open notice as a sheet pinned beside it.
class UINoticePanel : public Component {
public:
    static Fields fields();

    void onBegin() override;

    /// A claimed gift flies into the purse, which is visible only during that.
    void PlayFlyAnim(int prop, int count, const Object& from);
    /// Closes the board and opens the panel that a notice is about. `key` is the server's name for that panel.
    static void JumpToConcretePanel(std::string_view key);

private:
    void addTab(Object& cell, const SingleNoticePanelData& notice);
    void InitNoticeTabContent(const SingleNoticePanelData& notice);
    void hidePurse();

    Ref<Cells> tabs_;
    Ref<Object> post_, board_, scaleContainer, currentContent, nothing_, corner_;
    Ref<PurseBar> coinAndDiamondObj;
};

#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/layout/Cells.h"
#include "game/data/news/NoticeData.h"
#include "game/ui/shop/PurseBar.h"

/// The notice board: a signpost whose boards are the tabs, and the notice of the open one, a sheet that is pinned up.
class UINoticePanel : public Component {
public:
    static Fields fields();

    void onBegin() override;

    /// What a gift has brought flies into the purse, which shows only meanwhile.
    void PlayFlyAnim(int prop, int count, const Object& from);
    /// Leaves the board for what a notice is about, by the server's name for it.
    static void JumpToConcretePanel(std::string_view key);

private:
    void addTab(Object& cell, std::size_t index);
    void InitNoticeTabContent(std::size_t index);
    void hidePurse();

    Ref<Cells> tabs_;
    Ref<Object> post_, board_, scaleContainer, currentContent, nothing_, corner_;
    Ref<PurseBar> coinAndDiamondObj;
    std::vector<SingleNoticePanelData> singleNoticeList;
};

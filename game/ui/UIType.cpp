/*
 * Keeps the table that gives each panel type its name and template, and finds a type by its name.
 * The rows for the enumerators are fixed at compile time; a vector made on first use starts as a
 * copy of them and gains one row for each `OwnPanel`. A row's index equals its type's number
 * throughout, which lets `UIManager` index the span directly with a type.
 */
#include "game/ui/UIType.h"

#include <algorithm>
#include <vector>

#include "engine/base/TypeName.h"

namespace {

// The type is a template argument so that its name can be taken from the enumerator itself at
// compile time. Without an argument the template stays empty, and `UIManager` then refuses to open
// the type.
template <UIType type>
consteval PanelKind kind(std::string_view panelTemplate = "") {
    return {type, enumeratorName<type>(), panelTemplate};
}

// Some templates are named after the class of their component.
constexpr PanelKind kinds[UI_Count]{
    kind<UI_Null>(),
    kind<UI_Start>("LoginPanel"),
    kind<UI_Reconnecting>(),
    kind<UI_ChooseSkinPanel>("ChooseSkinPanel"),
    kind<UI_SettingPanel>("SetingPanel"),
    kind<UI_GameOver>("GameOverPanel"),
    kind<UI_Team>("TeamPanelManager"),
    kind<UI_CreateTeam>("CreateTeamPanelManager"),
    kind<UI_TeamEasyTips>("TeamTipsEasy"),
    kind<UI_TeamSelectTips>("TeamTipsSelected"),
    kind<UI_FreeAd>("UIFreeAdPanel"),
    kind<UI_RoomOver>("UIRoomOverController"),
    kind<UI_Team5V5Panel>("UITeam5v5PKPanel"),
    kind<UI_Team5V5Pre>("Team5V5PreManager"),
    kind<UI_Team5V5Over>("UITeam5V5OverController"),
    kind<UI_TimeActiviyPanel>("TimerActivityPanel"),
    kind<UI_UpdateTips>("UpdateTips"),
    kind<UI_NetBadTips>("Tips_button1"),
    kind<UI_CommonTips>("CommonTipsPanel"),
    kind<UI_MessageTips>("MessageTips"),
    kind<UI_Team5V5Return>("ReturnGamePanelManager"),
    kind<UI_MoreGames>("MoreGamePanelManager"),
    kind<UI_SingleLimitedResultView>("TimerOverPanel"),
    kind<UI_DiamondStore>("StorePanel"),
    kind<UI_GlodCoinStore>("StorePanel"),
    kind<UI_newMoneySystem>("GiftPanel"),
    kind<UI_GIFT_BOX>("BoxPanel"),
    kind<UI_FirstCharge>("UIFirstChargePanel"),
    kind<UI_FirstChargeSuc>("UIFirstChargePanelSuc"),
    kind<UI_UpdateTips2>("UpdateTips2"),
    kind<UI_NewHeroPanel>("UINewHeroPanel"),
    kind<UI_RelivePanel>("ResurrectionPanel"),
    kind<UI_RelivePanel2>("ResurrectionPanel2"),
    kind<UI_SharePanel>("UISharePanel"),
    kind<UI_NoticePanel>("NoticePanel"),
    kind<UI_BattleRoyalePanel>("UIBattleRoyalePanel"),
    kind<UI_BattleRoyaleEndPanel>("UIBattleRoyaleOverPanel"),
    kind<UI_QualifyingReady>("QualifyingReadyPanelComponent"),
    kind<UI_QualifyingSelect>("QualifyingSelectPanelComponent"),
    kind<UI_QualifyInfo>("QualifyingInfoPanel"),
    kind<UI_GuideEnd>("GuideEndPanel"),
    kind<UI_QualifyingRewardInfo>("QualifyingRewardInfoComponent"),
    kind<UI_QualifyingSettlement>("QualifyingOverPanelComponent"),
    kind<UI_QualifyingSeasonSettlement>("QualifyingInfoPanel"),
    kind<UI_BuyHeroActivities>("BuyHeroActivitiesPanelComponent"),
    kind<UI_ChristmasPanel>("ChristmasPanel"),
    kind<UI_SevenLoginActivity>("ContinuousLoginPanel"),
    kind<UI_TheatrePanel>("UITheatrePanelScript"),
    kind<UI_OneDollarPanel>("UIOneDollarPanel"),
    kind<UI_BuyHeroPanel>("UIBuyHeroPanel"),
    kind<UI_NewPlayerPanel>("ViewNewPlayerCardPanel"),
    kind<UI_DoubleDenierPanel>("ActivityPanel"),
    kind<UI_ChooseHeroPanel>("ChooseHeroPanel"),
    kind<UI_ActivityEggPanel>("ViewEggActivityPanel"),
    kind<UI_EmailPanel>("EmailPanel"),
    kind<UI_NianShouPanel>("NianShouActivityPanel"),
    kind<UI_RechargeActivityPanel>("ViewDoubleRechargePanel"),
};
// The array always has UI_Count rows, so a forgotten one leaves a zeroed row at the end. Its type
// is 0, which differs from its index, so a missing row fails here just as two swapped ones do.
constexpr bool isInOrder() {
    for (std::size_t i = 0; i < std::size(kinds); ++i)
        if (kinds[i].type != static_cast<UIType>(i)) return false;
    return true;
}
static_assert(isInOrder(), "each type of UIType.h has its row here, in the same order");

/// Those above, and then each `OwnPanel`, which is added while the program starts.
std::vector<PanelKind>& allKinds() {
    // Being local, the vector is built on the first call, so an `OwnPanel` constructed at start-up
    // in another source file already finds the fixed rows in it.
    static std::vector<PanelKind> all(std::begin(kinds), std::end(kinds));
    return all;
}

}  // namespace

// The span points into the vector, and adding a row may move its contents, so take a new span
// after an `OwnPanel` is constructed.
std::span<const PanelKind> panelKinds() { return allKinds(); }

// The size before the row is added is that row's index: the first `OwnPanel` gets UI_Count, the
// next UI_Count + 1.
OwnPanel::OwnPanel(TemplateName panel) : type_(static_cast<UIType>(allKinds().size())) {
    // Without a slash, rfind gives npos, and npos + 1 wraps to 0, which keeps the whole name. The
    // row holds only views of these characters, so they must live as long as the table.
    const std::string_view name = panel.substr(panel.rfind('/') + 1);
    allKinds().push_back({type_, name, name});
}

// The whole name must match, including case; when none does, `out` keeps its value.
bool parse(std::string_view text, UIType& out) {
    const auto kind = std::ranges::find(allKinds(), text, &PanelKind::name);
    if (kind == allKinds().end()) return false;
    out = kind->type;
    return true;
}

#pragma once
#include <span>
#include <string_view>

#include "engine/object/Name.h"

/// The panels that several features open. Callers, saved values and the server use these numbers, so new ones go to the
/// end. `UIType.cpp` lists their templates. A panel that only its own feature opens is an `OwnPanel` there.
enum UIType : int {
    UI_Null,
    UI_Start,
    UI_Reconnecting,
    UI_ChooseSkinPanel,
    UI_SettingPanel,
    UI_GameOver,
    UI_Team,
    UI_CreateTeam,
    UI_TeamEasyTips,
    UI_TeamSelectTips,
    UI_FreeAd,
    UI_RoomOver,
    UI_Team5V5Panel,
    UI_Team5V5Pre,
    UI_Team5V5Over,
    UI_TimeActiviyPanel,
    UI_UpdateTips,
    UI_NetBadTips,
    UI_CommonTips,
    UI_MessageTips,
    UI_Team5V5Return,
    UI_MoreGames,
    UI_SingleLimitedResultView,
    UI_DiamondStore,
    UI_GlodCoinStore,
    UI_newMoneySystem,
    UI_GIFT_BOX,
    UI_FirstCharge,
    UI_FirstChargeSuc,
    UI_UpdateTips2,
    UI_NewHeroPanel,
    UI_RelivePanel,
    UI_RelivePanel2,
    UI_SharePanel,
    UI_NoticePanel,
    UI_BattleRoyalePanel,
    UI_BattleRoyaleEndPanel,
    UI_QualifyingReady,
    UI_QualifyingSelect,
    UI_QualifyInfo,
    UI_GuideEnd,
    UI_QualifyingRewardInfo,
    UI_QualifyingSettlement,
    UI_QualifyingSeasonSettlement,
    UI_BuyHeroActivities,
    UI_ChristmasPanel,
    UI_SevenLoginActivity,
    UI_TheatrePanel,
    UI_OneDollarPanel,
    UI_BuyHeroPanel,
    UI_NewPlayerPanel,
    UI_DoubleDenierPanel,
    UI_ChooseHeroPanel,
    UI_ActivityEggPanel,
    UI_EmailPanel,
    UI_NianShouPanel,
    UI_RechargeActivityPanel,
    UI_Count,  ///< how many there are; the numbers from here on belong to each `OwnPanel`
};

/// A panel type with its template.
struct PanelKind {
    UIType type;
    std::string_view name;           ///< the type's name in code
    std::string_view panelTemplate;  ///< its path in `assets/UIPanels`; empty: it cannot be opened
};

/// All panel types, ordered by their numbers.
std::span<const PanelKind> panelKinds();

/// A panel that is defined beside the code that opens it, and is named nowhere else:
///
///     const OwnPanel identity{"UIPanels/ViewRealNamePanel"_template};
///     UIManager::CreateUI(identity);
///
/// Buttons lead to it by the name of its template: `<LeadsTo panel="ViewRealNamePanel"/>`. Its number changes from
/// build to build, so it is never saved or sent.
class OwnPanel {
public:
    explicit OwnPanel(TemplateName panel);
    operator UIType() const { return type_; }

private:
    UIType type_;
};

/// Reads the name of a type, as templates write it.
bool parse(std::string_view text, UIType& out);

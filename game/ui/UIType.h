#pragma once
#include <span>
#include <string_view>

/// Every panel that can be opened. Callers, stored values and the server know them by these numbers, so a new one comes
/// last. What opens as it stands in `UIType.cpp`.
enum UIType {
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
    UI_Count,  ///< how many there are
};

/// What opens as a panel type.
struct PanelKind {
    UIType type;
    std::string_view name;           ///< of the type, as code writes it
    std::string_view panelTemplate;  ///< among `assets/UIPanels`; empty: nothing opens as this type
};

/// All of them, in the order of their numbers.
std::span<const PanelKind> panelKinds();

/// Reads the name of a type, as templates write it.
bool parse(std::string_view text, UIType& out);

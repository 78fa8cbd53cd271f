#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/core/Singleton.h"

/// Every panel that can be opened. Callers, stored values and the server know them by these numbers.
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
};

/// An open panel.
struct UIClass {
    UIType type = UI_Null;
    Ref<Object> obj;
};

/// Opens, finds and closes panels. They lie on a stack, the one in front on top; the invitation tip has a stack of its
/// own, so that it stays when the others go.
class UIManager : public Shared<UIManager> {
public:
    /// Opens a panel in front. None when the same panel is in front already, or there is no such panel.
    static UIClass* CreateUI(UIType type) { return shared().open(type); }
    /// The topmost open panel of that type.
    static Object* GetUI(UIType type) { return find(shared().panels_, type); }
    static Object* GetMessageUI(UIType type) { return find(shared().messages_, type); }
    static UIType GetStackTopUIType() { return shared().panels_.empty() ? UI_Null : shared().panels_.back().type; }

    /// Closes the panel in front.
    static void PopUI() { pop(shared().panels_); }
    /// Closes panels from the front up to and with one of that type.
    static void PopUI(UIType type);
    /// Closes one panel wherever it lies.
    static void RemoveUI(UIType type);
    static void PopAll();
    static void PopMessageUI() { pop(shared().messages_); }

private:
    using Stack = std::vector<UIClass>;  // the front one last

    UIClass* open(UIType type);
    bool mayOpen(UIType type) const;
    static void prepare(UIType type);
    static Object* find(const Stack& stack, UIType type);
    static void pop(Stack& stack);

    Stack panels_, messages_;
};

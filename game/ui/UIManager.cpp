#include "game/ui/UIManager.h"

#include "engine/object/Template.h"
#include "game/core/Debugger.h"
#include "game/core/GameValues.h"
#include "game/data/NetForNotice.h"
#include "game/data/UserDataManager.h"
#include "game/net/TempNetData.h"

static std::string templateOf(UIType type) {
    constexpr int channelWithOwnChristmas = 8;
    switch (type) {
        case UI_Start: return "LoginPanel";
        case UI_ChooseSkinPanel: return "ChooseSkinPanel";
        case UI_SettingPanel: return "SetingPanel";
        case UI_GameOver: return "GameOverPanel";
        case UI_TimeActiviyPanel: return "TimerActivityPanel";
        case UI_UpdateTips: return "UpdateTips";
        case UI_NetBadTips: return "Tips_button1";
        case UI_CommonTips: return "CommonTipsPanel";
        case UI_MessageTips: return "MessageTips";
        case UI_SingleLimitedResultView: return "TimerOverPanel";
        case UI_DiamondStore:
        case UI_GlodCoinStore: return "StorePanel";
        case UI_newMoneySystem: return "GiftPanel";
        case UI_GIFT_BOX: return "BoxPanel";
        case UI_UpdateTips2: return "UpdateTips2";
        case UI_RelivePanel: return "ResurrectionPanel";
        case UI_RelivePanel2: return "ResurrectionPanel2";
        case UI_NoticePanel: return "NoticePanel";
        case UI_QualifyInfo:
        case UI_QualifyingSeasonSettlement: return "QualifyingInfoPanel";
        case UI_GuideEnd: return "GuideEndPanel";
        case UI_ChristmasPanel:
            return NetForNotice::Instance()->GetChannel() == channelWithOwnChristmas ? "ChristmasPanel_hw" : "ChristmasPanel";
        case UI_SevenLoginActivity: return "ContinuousLoginPanel";
        case UI_DoubleDenierPanel: return "ActivityPanel";
        case UI_ChooseHeroPanel: return "ChooseHeroPanel";
        default: return "";
    }
}

bool UIManager::mayOpen(UIType type) const {
    if (type == UI_MessageTips) return !GetMessageUI(type);
    if (GetStackTopUIType() == type) return false;
    if (type == UI_QualifyingSeasonSettlement)
        return !UserDataManager::Instance()->getIsFirstGame() && GetUI(UI_Start);
    return true;
}

/// The lobby and the panels around it put the player back into the lobby, whatever was going on.
void UIManager::prepare(UIType type) {
    if (type != UI_Start && type != UI_ChooseSkinPanel && type != UI_SettingPanel) return;
    if (type == UI_Start) {
        GameValues::Instance()->showMoveJoy(false);
        GameValues::Instance()->showArrowJoy(false);
        if (const Ref<Object>& offer = GameValues::Instance()->SkillObject) offer->hide();
    }
    TempNetData::Instance()->gameState = E_Game_In_Start;
}

UIClass* UIManager::open(UIType type) {
    Debugger::Log("***********createui type is " + std::to_string(type));
    if (!mayOpen(type)) return nullptr;
    const std::string name = templateOf(type);
    if (name.empty()) return nullptr;
    prepare(type);
    Object* panel = Game::current().part<Templates>().copy("UIPanels/" + name, GameValues::Instance()->UIRoot.get());
    if (!panel) return nullptr;
    Stack& stack = type == UI_MessageTips ? messages_ : panels_;
    return &stack.emplace_back(type, *panel);
}

Object* UIManager::find(const Stack& stack, UIType type) {
    const auto entry = std::find_if(stack.rbegin(), stack.rend(), [=](const UIClass& one) { return one.type == type; });
    return entry == stack.rend() ? nullptr : entry->obj.get();
}

void UIManager::pop(Stack& stack) {
    if (stack.empty()) return;
    const UIClass closed = stack.back();
    stack.pop_back();
    if (closed.obj) closed.obj->destroy();
}

void UIManager::PopUI(UIType type) {
    UIType closed = UI_Null;
    while (closed != type && !shared().panels_.empty()) {
        closed = GetStackTopUIType();
        PopUI();
    }
}

void UIManager::RemoveUI(UIType type) {
    Stack& panels = shared().panels_;
    const auto entry = std::find_if(panels.rbegin(), panels.rend(), [=](const UIClass& one) { return one.type == type; });
    if (entry == panels.rend()) return;
    const UIClass closed = *entry;
    panels.erase(std::next(entry).base());
    if (closed.obj) closed.obj->destroy();
}

void UIManager::PopAll() {
    Debugger::Log("***&&&PopAll");
    while (!shared().panels_.empty()) PopUI();
}

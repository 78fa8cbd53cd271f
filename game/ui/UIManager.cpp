#include "game/ui/UIManager.h"

#include <algorithm>

#include "engine/object/Template.h"
#include "engine/widget/Dismiss.h"
#include "engine/widget/LookFirst.h"
#include "engine/widget/Touches.h"
#include "game/core/GameValues.h"
#include "game/core/debug/Debugger.h"
#include "game/data/UserDataManager.h"
#include "game/data/news/NetForNotice.h"

static TemplateName templateOf(const PanelKind& kind) {
    constexpr int channelWithOwnChristmas = 8;
    const bool isOther = kind.type == UI_ChristmasPanel && NetForNotice::GetChannel() == channelWithOwnChristmas;
    return TemplateName::fromOutside("UIPanels/" + std::string(kind.panelTemplate) + (isOther ? "_hw" : ""));
}

bool UIManager::mayOpen(UIType type) const {
    if (type == UI_MessageTips) return !GetMessageUI(type);
    if (GetStackTopUIType() == type) return false;
    if (type == UI_QualifyingSeasonSettlement) return !profile().getIsFirstGame() && GetUI(UI_Start);
    return true;
}

/// Panels where the player meets others. They may open some time after the player asked for them.
static bool isMeetingPlace(UIType type) {
    constexpr std::array places{
        UI_CreateTeam,      UI_Team, UI_Team5V5Panel, UI_Team5V5Pre, UI_BattleRoyalePanel, UI_QualifyingReady,
        UI_QualifyingSelect};
    return std::ranges::find(places, type) != places.end();
}

/// Whatever the player was typing or pressing is covered now.
static void takeHandsOff() {
    Touches& touches = Game::current().part<Touches>();
    touches.setFocus(nullptr);
    touches.cancel();
}

UIClass* UIManager::create(UIType type) {
    const PanelKind& kind = panelKinds()[type];
    Debugger::Log("***********createui type is " + std::string(kind.name));
    if (kind.panelTemplate.empty()) {
        Debugger::LogError("nothing opens as " + std::string(kind.name));
        return nullptr;
    }
    if (!mayOpen(type)) return nullptr;
    // Whatever the player has opened over the lobby or a result meanwhile would cover it.
    while (isMeetingPlace(type) && panels_.size() > 1 && panels_.back().type != UI_Start) PopUI();
    if (type != UI_MessageTips) takeHandsOff();
    Object* panel = Game::current().part<Templates>().copy(templateOf(kind), GameValues::Instance()->UIRoot.get());
    if (!panel || !panel->isAlive()) return nullptr;
    panel->add<OpenPanel>();
    const bool isAskedFor = Game::current().part<Touches>().isTapped();
    if (!isAskedFor && !panel->get<LookFirst>()) panel->add<LookFirst>();
    return &(type == UI_MessageTips ? messages_ : panels_).emplace_back(type, *panel);
}

Object* UIManager::find(const Stack& stack, UIType type) {
    const auto entry = std::find_if(stack.rbegin(), stack.rend(), [=](const UIClass& one) { return one.type == type; });
    return entry == stack.rend() ? nullptr : entry->obj.get();
}

/// Removes the entry first, so that the panel no longer counts as open when its own code runs for the last time.
void UIManager::end(Stack& stack, Stack::iterator entry) {
    const Ref<Object> panel = entry->obj;
    stack.erase(entry);
    if (panel) dismiss(*panel);
}

/// A dialog that asks a question. It closes together with the panel that has opened it.
static bool isQuestion(UIType type) { return type == UI_TeamSelectTips || type == UI_CommonTips; }

void UIManager::close(const Component& part) {
    for (const Object* at = &part.object(); at; at = at->parent())
        for (Stack* stack : {&shared().panels_, &shared().messages_}) {
            const auto entry = std::ranges::find_if(*stack, [at](const UIClass& one) { return one.obj == at; });
            if (entry == stack->end()) continue;
            const auto above = std::next(entry);
            if (above != stack->end() && isQuestion(above->type)) end(*stack, above);
            return end(*stack, entry);
        }
}

void UIManager::pop(Stack& stack) {
    if (stack.empty()) return;
    Debugger::Log("***&&&PopUI type is UIClass");
    end(stack, std::prev(stack.end()));
}

void UIManager::PopUI(UIType type) {
    while (!shared().panels_.empty()) {
        const UIType closed = GetStackTopUIType();
        PopUI();
        if (closed == type) return;
    }
}

void UIManager::RemoveUI(UIType type) {
    Stack& panels = shared().panels_;
    const auto entry =
        std::find_if(panels.rbegin(), panels.rend(), [=](const UIClass& one) { return one.type == type; });
    if (entry != panels.rend()) end(panels, std::prev(entry.base()));
}

/// The arena is seen at once. Only the panel in front fades, as what it covered would shimmer through.
void UIManager::PopAll() {
    Debugger::Log("***&&&PopAll");
    PopUI();
    for (const UIClass& covered : std::exchange(shared().panels_, {}))
        if (covered.obj) covered.obj->destroy();
}

void UIManager::goHome() {
    while (!shared().panels_.empty()) PopUI();  // their pictures stay until the lobby is made
    CreateUI(UI_Start);
}

Action opens(std::string_view name, UIType type) {
    return {name, [type](Component&, Object&) { UIManager::CreateUI(type); }};
}

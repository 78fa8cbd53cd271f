#pragma once
#include <list>

#include "game/core/Singleton.h"
#include "game/ui/UIType.h"

/// An open panel. Its address stays the same until it is closed.
struct UIClass {
    UIType type = UI_Null;
    Ref<Object> obj;
};

/// Opens, finds and closes panels. They form a stack, with the front panel on top. Invitations have a stack of their
/// own, so that they stay when the others are closed.
///
///     if (auto* tips = UIManager::open<CommonTips>(UI_CommonTips)) tips->SetTips(SINGLE_BUTTON, text, onClick);
///
/// A panel is a template in `assets/UIPanels` with a component that fills it, and an `OwnPanel` beside that; `test-ui`
/// then opens it in every language. Its `onCreate` runs before the opener goes on, its `onBegin` in the next step, when
/// the panel is already on the stack. Any of its buttons can use `action="close"`. Code calls
/// `UIManager::close(*this)`, which never closes another panel, however late it is called. A closed panel is gone at
/// once; only its picture fades.
class UIManager : public Shared<UIManager> {
public:
    /// Opens a panel in front. Returns null when the same panel is already in front, or when there is no such panel.
    static UIClass* CreateUI(UIType type) { return shared().create(type); }
    /// Opens a panel and returns the component on its top object, or null when it does not open.
    template <class T>
    static T* open(UIType type) {
        const UIClass* opened = CreateUI(type);
        return opened ? part<T>(opened->obj.get()) : nullptr;
    }
    /// Returns this component of the topmost open panel of a type, or null when none is open.
    template <class T>
    static T* find(UIType type) {
        return part<T>(GetUI(type));
    }
    /// The topmost open panel of that type.
    static Object* GetUI(UIType type) { return find(shared().panels_, type); }
    static Object* GetMessageUI(UIType type) { return find(shared().messages_, type); }
    static UIType GetStackTopUIType() { return shared().panels_.empty() ? UI_Null : shared().panels_.back().type; }

    /// Closes the panel that a component belongs to, wherever it is in the stack.
    static void close(const Component& part);
    /// Closes the panel in front.
    static void PopUI() { pop(shared().panels_); }
    /// Closes panels from the front, up to and including the first one of this type.
    static void PopUI(UIType type);
    /// Closes only the topmost panel of this type.
    static void RemoveUI(UIType type);
    static void PopAll();
    /// Closes everything but the lobby.
    static void goHome();
    static void PopMessageUI() { pop(shared().messages_); }

private:
    using Stack = std::list<UIClass>;  // the front panel is the last

    UIClass* create(UIType type);
    bool mayOpen(UIType type) const;
    static Object* find(const Stack& stack, UIType type);
    static void pop(Stack& stack);
    static void end(Stack& stack, Stack::iterator entry);

    template <class T>
    static T* part(const Object* panel) {
        if (!panel) return nullptr;
        T* found = panel->get<T>();
        if (!found) fault(panel->path() + " has no " + typeName(typeid(T)));
        return found;
    }

    Stack panels_, messages_;
};

/// The action of a button that only opens a panel: `Actions{opens("settings", UI_SettingPanel)}`.
Action opens(std::string_view name, UIType type);

/// Added to every open panel, for buttons with the action `close`. If closing a panel takes more than that, another of
/// its components defines an action of the same name, which is used instead.
class OpenPanel final : public Component {
public:
    static auto actions() { return Actions{action("close", &OpenPanel::close)}; }

private:
    void close() { UIManager::close(*this); }
};

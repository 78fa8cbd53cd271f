#pragma once
#include <list>

#include "game/core/Singleton.h"
#include "game/ui/UIType.h"

/// An open panel. It stays where it is in memory until it is closed.
struct UIClass {
    UIType type = UI_Null;
    Ref<Object> obj;
};

/// Opens, finds and closes panels. They lie on a stack, the one in front on top; the invitation tip has a stack of its
/// own, so that it stays when the others go.
///
///     if (auto* tips = UIManager::open<CommonTips>(UI_CommonTips)) tips->SetTips(SINGLE_BUTTON, text, onClick);
///
/// A panel is a template in `assets/UIPanels` with a component that fills it, a type in `UIType.h` and its row in
/// `UIType.cpp`; `test-ui` then opens it in every language. What its onCreate does comes before the opener goes on with
/// it, its onBegin in the next step: there it finds itself on the stack. Any of its buttons can ask for
/// `action="close"`; in code it says `UIManager::close(*this)`, which closes no other panel, however late that comes. A
/// closed panel is gone at once, and only its picture fades.
class UIManager : public Shared<UIManager> {
public:
    /// Opens a panel in front. None when the same panel is in front already, or there is no such panel.
    static UIClass* CreateUI(UIType type) { return shared().create(type); }
    /// The same for callers who go on with the component on its top; none when it does not open.
    template <class T>
    static T* open(UIType type) {
        const UIClass* opened = CreateUI(type);
        return opened ? part<T>(opened->obj.get()) : nullptr;
    }
    /// That component of the topmost open panel of that type; none when there is no such panel.
    template <class T>
    static T* find(UIType type) {
        return part<T>(GetUI(type));
    }
    /// The topmost open panel of that type.
    static Object* GetUI(UIType type) { return find(shared().panels_, type); }
    static Object* GetMessageUI(UIType type) { return find(shared().messages_, type); }
    static UIType GetStackTopUIType() { return shared().panels_.empty() ? UI_Null : shared().panels_.back().type; }

    /// Closes the panel that something belongs to, wherever it lies.
    static void close(const Component& part);
    /// Closes the panel in front.
    static void PopUI() { pop(shared().panels_); }
    /// Closes panels from the front up to and with one of that type.
    static void PopUI(UIType type);
    /// Closes one panel wherever it lies.
    static void RemoveUI(UIType type);
    static void PopAll();
    /// Nothing but the lobby is open.
    static void goHome();
    static void PopMessageUI() { pop(shared().messages_); }

private:
    using Stack = std::list<UIClass>;  // the front one last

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

/// What a button does that only opens a panel: `Actions{opens("settings", UI_SettingPanel)}`.
Action opens(std::string_view name, UIType type);

/// Stands on every open panel, for the buttons in it that ask for `close`. Where closing takes more than that, another
/// component of the panel has an action of this name, which then comes first.
class OpenPanel final : public Component {
public:
    static auto actions() { return Actions{action("close", &OpenPanel::close)}; }

private:
    void close() { UIManager::close(*this); }
};

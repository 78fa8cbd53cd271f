#pragma once
#include <deque>

#include "engine/widget/Label.h"
#include "game/core/Singleton.h"

/// Shows the log of ads on the screen, with a button that shows or hides it.
class ClassEDC final : public Component {
public:
    static auto fields() { return Fields{child("box", &ClassEDC::box_), child("box/log", &ClassEDC::label_)}; }
    static auto actions() { return Actions{action("showOrHide", &ClassEDC::showOrHide)}; }

    void onFrame() override;

    // Kept for others: the game itself calls none of these
    /// Adds a line to the log. Only the last lines are kept.
    static void AddLog(std::string_view log);

private:
    struct Lines : Shared<Lines> {
        std::deque<std::string> logs;
        std::string logStr;
        bool show = false;
    };
    void showOrHide() { Lines::shared().show = !Lines::shared().show; }

    Ref<Object> box_;
    Ref<Label> label_;
};

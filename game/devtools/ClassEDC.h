#pragma once
#include <deque>

#include "engine/widget/Label.h"
#include "game/core/Singleton.h"

/// The log of ads on the screen, with the button that shows and hides it.
class ClassEDC final : public Component {
public:
    static auto fields() { return Fields{child("box", &ClassEDC::box_), child("box/log", &ClassEDC::label_)}; }
    static auto actions() { return Actions{action("showOrHide", &ClassEDC::showOrHide)}; }

    /// Anybody may add a line. Only the last ones are kept.
    static void AddLog(std::string_view log);

    void onFrame() override;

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

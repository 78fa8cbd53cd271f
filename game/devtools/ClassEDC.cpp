/*
 * Keeps recent log lines in storage that all instances share, so that lines can be added without
 * an instance, and copies them to the label on each frame.
 */
#include "game/devtools/ClassEDC.h"

static const Registered<ClassEDC> registered{"ClassEDC"};

void ClassEDC::AddLog(std::string_view log) {
    constexpr std::size_t most = 20;  // before adding the new line
    Lines& lines = Lines::shared();
    // Levels off at 21 lines: 20 may stay, plus the new one.
    if (lines.logs.size() > most) lines.logs.pop_front();
    lines.logs.push_back(std::to_string(static_cast<int>(Game::current().time())) + ":" + std::string(log));
    lines.logStr.clear();
    for (const std::string& line : lines.logs) lines.logStr += line + "\n";
}

void ClassEDC::onFrame() {
    box_->setActive(Lines::shared().show);
    label_->setText(Lines::shared().logStr);
}

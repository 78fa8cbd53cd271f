#pragma once
#include <deque>

#include "engine/object/Routine.h"
#include "engine/widget/Label.h"
#include "game/core/Singleton.h"

class PlayerEvent;

/// A banner that announces who beat whom in an offline match, one after the other, with the titles that they have
/// earned. Like those titles it appears only where developers have switched it on.
class Broadcast : public Singleton<Broadcast> {
public:
    static auto fields() { return Fields{field("back", &Broadcast::back), field("lbl", &Broadcast::lbl)}; }

    void AddMessage(const PlayerEvent& mainRole, const PlayerEvent& targetRole);
    void addItem(std::string text);
    /// The match is over: drops what was not announced yet.
    void clearData();

private:
    Routine tell();

    Ref<Object> back;
    Ref<Label> lbl;
    std::deque<std::string> list;  // the first one is being announced
};

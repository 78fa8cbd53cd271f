#pragma once
#include "game/ui/text/LocalText.h"

/// A message that the team modes show until it can be read:
/// `TipsManager::Instance()->showTeamTips(TeamTipsEasy::isFull)`.
class TeamTipsEasy : public Component {
public:
    enum { noName = 1, noSuchTeam, isFull, kickedOut, isClosed, otherFault };

    static auto fields() { return Fields{child("text", &TeamTipsEasy::text_)}; }

    void setTips(int code);
    void destroyme() { object().destroy(); }

private:
    Ref<LocalText> text_;
};

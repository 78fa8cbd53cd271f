#pragma once
#include "engine/object/Signal.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/layout/Cells.h"
#include "game/core/text/Record.h"

/// Players from the last matches (29). The reply holds a list of them as JSON text.
struct RecentMateModel {
    int uid = -1;
    std::string uname;
    int state = -1, icon = 0;
    WIRE(uid, uname, state, icon)
    bool operator==(const RecentMateModel&) const = default;
};
struct RecentMateListData {
    std::string r_teams;
    std::vector<RecentMateModel> m_mapMembers;
    WIRE(r_teams)

    bool onRead();
};

/// Somebody the player has recently played with, and whether they are free for another match. A tap invites them.
class MateItemUI final : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("invite", &MateItemUI::invite)}; }

    /// Members of the team are shown as being in a match.
    void show(const RecentMateModel& mate, bool isInTeam);
    /// False shortly after a tap, so that impatient taps send only one invitation.
    bool IsCanClick();
    Signal<int> clicked;

private:
    void invite();

    Ref<Label> name_, state_;
    Ref<Sprite> head_;
    Ref<Object> plus_, select_;
    RecentMateModel shown_;
    bool isInTeam_ = false;
    double askedAt_ = -1e9;  // in game time
};

/// The list of recent players, in the room of a 5v5 team.
class RecentMates final : public Component {
public:
    static auto fields() {
        return Fields{child("list/view/grid", &RecentMates::cells_), child("nobody", &RecentMates::nobody_)};
    }

    void onBegin() override;

private:
    void sychRecentMate();
    Routine request();
    void notifyMateUpdate();
    void fill(Object& item, const RecentMateModel& mate);
    static void sychInviteMate(int userId);

    Ref<Cells> cells_;
    Ref<Object> nobody_;
    std::vector<RecentMateModel> mates_;
    bool isReponseRecentMate_ = true;
};

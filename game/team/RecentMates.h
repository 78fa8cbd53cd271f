#pragma once
#include "engine/object/Signal.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/layout/Cells.h"
#include "game/core/text/Record.h"

/// Players of the last matches (29). They come as a JSON text inside the reply.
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

/// One with whom the player has played, and whether there is time for another match. A tap asks for it.
class MateItemUI final : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("invite", &MateItemUI::invite)}; }

    /// Whoever is in the team already is in a match, as far as others are concerned.
    void show(const RecentMateModel& mate, bool isInTeam);
    /// Once in a while: an impatient thumb asks once.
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

/// The recent mates in the room of a 5v5 team.
class RecentMates final : public Component {
public:
    static auto fields() { return Fields{child("list/view/grid", &RecentMates::cells_), child("nobody", &RecentMates::nobody_)}; }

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

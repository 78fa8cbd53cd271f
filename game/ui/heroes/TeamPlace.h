#pragma once
#include "engine/object/Signal.h"
#include "engine/widget/Label.h"
#include "game/data/TeamMembers.h"
#include "game/ui/heroes/StandingHero.h"

/// A place in the room of a team: who stands there, or what can be done about it that nobody does.
class TeamPlace final : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("invite", &TeamPlace::invite), action("kick", &TeamPlace::kick)}; }

    /// What the room is like around it.
    struct Room {
        bool leads = false;      ///< the player may send others away
        bool seeks = false;      ///< strangers are looked for
        bool canInvite = false;  ///< there is a way to ask friends
        int seconds = 0;         ///< that are left for it
        bool operator==(const Room&) const = default;
    };
    /// Writes nothing anew that is there already.
    void show(const TeamMemModel& member, const Room& room);
    /// Whoever stands there is glad.
    void cheer() {
        if (shown_.isThere()) hero_->cheer();
    }

    Signal<> invited;    ///< somebody is to be asked for this place
    Signal<int> kicked;  ///< that user is to go

private:
    void invite() { invited(); }
    void kick() { kicked(shown_.userId); }
    void showMember();

    Ref<Object> who_, free_, search_, kick_, crown_;
    Ref<Label> name_, time_;
    Ref<StandingHero> hero_;
    TeamMemModel shown_;
    Room room_;
    bool isFresh_ = true;
};

/// Those of a team, "Player1" to "Player5" below an object: who leads stands in the first one. A smaller team hides the
/// last ones.
std::vector<Ref<TeamPlace>> placesIn(const Object& parent, int count = TeamSlots::count);
/// Lets the members stand there in their order; the places behind them are free. The player appears as the profile has
/// him: the server hears only with the next question that he has chosen another hero.
void showTeam(const std::vector<Ref<TeamPlace>>& places, const std::vector<TeamMemModel>& members,
              const TeamPlace::Room& room);

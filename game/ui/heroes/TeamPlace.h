#pragma once
#include "engine/object/Signal.h"
#include "engine/widget/Label.h"
#include "game/data/TeamMembers.h"
#include "game/ui/heroes/StandingHero.h"

/// A place in the room of a team: shows its player or, while it is free, what can be done to fill it.
class TeamPlace final : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("invite", &TeamPlace::invite), action("kick", &TeamPlace::kick)}; }

    /// The state of the team's room.
    struct Room {
        bool leads = false;      ///< the player may remove others
        bool seeks = false;      ///< strangers are being looked for
        bool canInvite = false;  ///< the player can invite friends
        int seconds = 0;         ///< time left for the search
        bool operator==(const Room&) const = default;
    };
    /// Changes only what is different from before.
    void show(const TeamMemModel& member, const Room& room);
    /// Lets the hero at this place cheer.
    void cheer() {
        if (shown_.isThere()) hero_->cheer();
    }

    Signal<> invited;    ///< the player wants to invite somebody to this place
    Signal<int> kicked;  ///< the player wants to remove this user

private:
    void invite() { invited(); }
    void kick() { kicked(shown_.userId); }
    void showMember();

    Ref<Object> who_, free_, search_, kick_;
    Ref<Label> name_, time_;
    Ref<StandingHero> hero_;
    TeamMemModel shown_;
    Room room_;
    bool isFresh_ = true;
};

/// The places of a team, "Player1" to "Player5" below an object. The captain gets the first one. For a smaller team,
/// the last ones are hidden.
std::vector<Ref<TeamPlace>> placesIn(const Object& parent, int count = TeamSlots::count);
/// Shows the members in their order, and the other places as free. The player's own hero comes from the profile,
/// because the server only learns of a change with the next request.
void showTeam(const std::vector<Ref<TeamPlace>>& places, const std::vector<TeamMemModel>& members,
              const TeamPlace::Room& room);

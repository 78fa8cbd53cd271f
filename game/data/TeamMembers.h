#pragma once
#include <string>
#include <vector>

#include "game/core/text/Record.h"

/// A member of a party or of a 5v5 team; without a user, a free place.
struct TeamMemModel {
    int leader = 1;  ///< 2: leads the others
    std::string nick;
    int skinId = 0, userId = 0, eid = 0;
    int index = 0;  ///< of the place
    WIRE(leader, nick, skinId, userId, eid, index)

    bool isCaptain() const { return leader == 2; }
    bool isThere() const { return userId > 0; }
    void reset();
    bool operator==(const TeamMemModel&) const = default;
};

/// Members as replies have them: a list, most often inside a text. Each is there once; what cannot be read is nobody.
struct TeamMembers {
    std::vector<TeamMemModel> all;

    void add(TeamMemModel member);
    /// Nobody but that one leads.
    void markCaptain(int userId);
};
bool read(const Json& json, TeamMembers& members);

/// The five places of a team, with who leads it in the first one. Whoever stays keeps the place.
class TeamSlots {
public:
    static constexpr int count = 5;
    TeamSlots();

    const std::vector<TeamMemModel>& all() const { return places_; }
    bool holds(int userId) const;
    void reset();

    // What a reply says; true when somebody came, went or changed places.
    bool insertCaptainInHead(const TeamMembers& members);
    bool updateList(TeamMembers members);

private:
    static void put(TeamMemModel& place, const TeamMemModel& member);

    std::vector<TeamMemModel> places_;
};

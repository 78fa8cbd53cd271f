#pragma once
#include <string>
#include <vector>

#include "game/core/text/Record.h"

/// A member of a party or of a 5v5 team; without a user id, an empty place.
struct TeamMemModel {
    int leader = 1;  ///< 2: leads the others
    std::string nick;
    int skinId = 0, userId = 0, eid = 0;
    int index = 0;  ///< number of the place
    WIRE(leader, nick, skinId, userId, eid, index)

    bool isCaptain() const { return leader == 2; }
    bool isThere() const { return userId > 0; }
    void reset();
    bool operator==(const TeamMemModel&) const = default;
};

/// The members in a reply: a list, usually sent as text. Duplicates and unreadable entries are dropped.
struct TeamMembers {
    std::vector<TeamMemModel> all;

    void add(TeamMemModel member);
    /// Makes that member the only leader.
    void markCaptain(int userId);
};
bool read(const Json& json, TeamMembers& members);

/// The five places of a team, its leader in the first. Members who stay keep their place.
class TeamSlots {
public:
    static constexpr int count = 5;
    TeamSlots();

    const std::vector<TeamMemModel>& all() const { return places_; }
    bool holds(int userId) const;
    void reset();

    // Both return whether somebody joined, left or changed places.
    bool insertCaptainInHead(const TeamMembers& members);
    bool updateList(TeamMembers members);

private:
    static void put(TeamMemModel& place, const TeamMemModel& member);

    std::vector<TeamMemModel> places_;
};

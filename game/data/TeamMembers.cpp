/*
 * Reads the members of a team from a reply and assigns them to five numbered places. `TeamMembers`
 * filters the list, and `TeamSlots` compares it with the places by user id. `insertCaptainInHead`
 * belongs before `updateList`, which finds a new place for a member whom the leader has displaced.
 */
#include "game/data/TeamMembers.h"

#include <algorithm>

void TeamMemModel::reset() {
    TeamMemModel free;
    free.index = index;
    *this = free;
}

void TeamMembers::add(TeamMemModel member) {
    // Of two entries with the same user id, the first one stays.
    const bool isKnown = std::ranges::find(all, member.userId, &TeamMemModel::userId) != all.end();
    if (member.isThere() && !isKnown) all.push_back(std::move(member));
}

void TeamMembers::markCaptain(int userId) {
    constexpr int leads = 2, follows = 1;
    for (TeamMemModel& member : all) member.leader = member.userId == userId ? leads : follows;
}

bool read(const Json& json, TeamMembers& members) {
    std::vector<TeamMemModel> list;
    // Text is tried first and parsed as JSON of its own. If no list can be read, `members` keeps
    // its old content and the result is still true.
    if (std::string text; record::read(json, text)) {
        const auto inner = record::parse(text);
        if (!inner || !record::read(*inner, list)) return true;
    } else if (!record::read(json, list)) {
        return true;
    }
    members.all.clear();
    for (TeamMemModel& member : list) members.add(std::move(member));
    return true;
}

TeamSlots::TeamSlots() : places_(count) {
    for (int i = 0; i < count; ++i) places_[static_cast<std::size_t>(i)].index = i;
}

// The number belongs to the place, not to the member, so it survives the copy.
void TeamSlots::put(TeamMemModel& place, const TeamMemModel& member) {
    const int index = place.index;
    place = member;
    place.index = index;
}

bool TeamSlots::holds(int userId) const {
    return std::ranges::find(places_, userId, &TeamMemModel::userId) != places_.end();
}

void TeamSlots::reset() {
    for (TeamMemModel& place : places_) place.reset();
}

bool TeamSlots::insertCaptainInHead(const TeamMembers& members) {
    const auto captain = std::ranges::find_if(members.all, &TeamMemModel::isCaptain);
    if (captain == members.all.end()) return false;
    TeamMemModel& first = places_.front();
    const bool isAnother = first.isThere() && first.userId != captain->userId;
    if (isAnother) {
        const auto before = std::ranges::find(places_, captain->userId, &TeamMemModel::userId);
        // Frees the leader's old place, or they would stand in two. With A in place 0 and leader B
        // in place 2, B moves to 0, place 2 becomes free, and A has no place for now.
        if (before != places_.end()) before->reset();
    }
    put(first, *captain);
    return isAnother;
}

bool TeamSlots::updateList(TeamMembers members) {
    bool isChanged = false;
    for (TeamMemModel& place : places_) {
        if (!place.isThere()) continue;
        const auto told = std::ranges::find(members.all, place.userId, &TeamMemModel::userId);
        if (told == members.all.end()) {
            place.reset();
            isChanged = true;
        } else {
            place.skinId = told->skinId;
            // What is left in the list after this loop are the newcomers. A new skin alone does
            // not count as a change.
            members.all.erase(told);
        }
    }
    for (const TeamMemModel& newcomer : members.all) {
        isChanged = true;
        // Leavers are already gone, so their places can be reused: with 7, 8, 9 seated and 7, 9,
        // 12 in the list, 12 gets the place of 8.
        const auto free = std::ranges::find_if_not(places_, &TeamMemModel::isThere);
        if (free != places_.end()) put(*free, newcomer);
    }
    return isChanged;
}

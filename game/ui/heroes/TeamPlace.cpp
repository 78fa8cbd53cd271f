/*
 * Shows the places of a team's room and keeps each in step with its member and the state of the
 * room. showTeam pairs places from placesIn with members by index and calls show on each place. A
 * place remembers what it showed last, so a repeated call with equal data ends early, and a
 * player's figure drops in just when the user at that place changes.
 */
#include "game/ui/heroes/TeamPlace.h"

#include "engine/base/Letters.h"
#include "engine/motion/Tween.h"
#include "game/data/UserDataManager.h"

static const Registered<TeamPlace> registered{"TeamPlace"};

Fields TeamPlace::fields() {
    using Me = TeamPlace;
    return Fields{child("who", &Me::who_),          child("free", &Me::free_),      child("search", &Me::search_),
                  child("search/time", &Me::time_), child("foot/name", &Me::name_), child("foot/kick", &Me::kick_),
                  child("who/hero", &Me::hero_)};
}

void TeamPlace::show(const TeamMemModel& member, const Room& room) {
    const bool isSame = shown_ == member && room_ == room;
    // The first call must pass even if the data equals the defaults, since nothing has been
    // switched on or off yet. The exchange stands first so that this call also clears the flag.
    if (!std::exchange(isFresh_, false) && isSame) return;
    const int before = std::exchange(shown_, member).userId;
    room_ = room;
    const bool isThere = member.isThere(), isOwn = member.userId == profile().UserId();
    who_->setActive(isThere);
    name_->object().setActive(isThere);
    // A free place shows either the invitation or the search, never both. While strangers are
    // sought, nobody can be removed.
    free_->setActive(!isThere && !room.seeks && room.canInvite);
    search_->setActive(!isThere && room.seeks);
    kick_->setActive(isThere && room.leads && !room.seeks && !isOwn);
    if (room.seeks) time_->setNumber(room.seconds);
    if (!isThere) return;
    showMember();
    // A change in the room alone, such as the seconds going from 10 to 9, comes this far but must
    // not make the figure drop again.
    if (before == member.userId) return;
    constexpr float height = 150, fall = 0.35f;
    who_->transform().setPosition({0, height, 0});
    moveTo(*who_, vec3(0), fall).ease = Ease::back;
}

void TeamPlace::showMember() {
    constexpr Colour own = Colour::hex(0xffe66b), others;
    constexpr int everyones = 1;
    hero_->wearCrown(shown_.isCaptain() && shown_.index == 0);  // strangers are captains, too
    // A member without a valid hero id is shown with hero 1.
    hero_->show(shown_.skinId > 0 ? shown_.skinId : everyones);
    name_->setText(readableName(shown_.nick));
    name_->setTint(shown_.userId == profile().UserId() ? own : others);
}

std::vector<Ref<TeamPlace>> placesIn(const Object& parent, int count) {
    std::vector<Ref<TeamPlace>> places;
    // Visits the hidden places as well, so a later call with a larger count shows them again. A
    // count of 3 returns "Player1" to "Player3" and hides the rest.
    for (int i = 1; i <= TeamSlots::count; ++i) {
        const std::string name = "Player" + std::to_string(i);
        Object& place = parent.at(name);
        place.setActive(i <= count);
        if (i <= count) places.emplace_back(place.get<TeamPlace>());
    }
    return places;
}

void showTeam(const std::vector<Ref<TeamPlace>>& places, const std::vector<TeamMemModel>& members,
              const TeamPlace::Room& room) {
    for (std::size_t i = 0; i < places.size(); ++i) {
        // A copy, so the profile's values below do not change the caller's list. A place beyond
        // the last member gets an empty one.
        TeamMemModel member = i < members.size() ? members[i] : TeamMemModel();
        if (member.userId == profile().UserId()) {
            member.nick = profile().NickName();
            member.skinId = profile().getSkinId();
        }
        places[i]->show(member, room);
    }
}

#pragma once
#include <functional>

#include "game/core/text/Record.h"

/// What the profile sync (40) brings, and to whom. The profile takes money, heroes and arenas by itself; everything
/// else that the server switches is read by the feature that it is about, beside that feature's code:
///
///     struct Beast { std::optional<DragonActivity> dragonActivity; WIRE(dragonActivity) };
///     static void take(const Beast& reply) { NianShouDataManager::Instance()->activityData = reply.dragonActivity; }
///     static const AtSync beast{SyncStep::beast, take};
///
/// A member with a default, `std::optional<int> reviveBaseCoin = 25`, has that when the reply does not name it. One
/// that cannot be read is none, and then the feature keeps what it had.

/// The order in which a reply is handed on.
enum class SyncStep {
    profile,  ///< the profile was taken over; whoever asked for the sync still waits
    giftBoxes,
    revivals,
    sevenLogin,
    weekCards,
    tutorial,
    greeting,  ///< a panel may greet the player of a new day
    ranked,
    rankedMatch,  ///< one may still be running
    heroSale,
    doubleRecharge,
    activities,
    inventory,
    eggBoxes,
    lobby,      ///< all of that is known: the lobby redraws its buttons
    promotion,  ///< one offer may open by itself
    beast,
    mail,
    rechargeMark,
    adFree,
};

/// Calls a function at a step of each successful sync, with what it wants of the reply. Those of one step do not depend
/// on each other; their members' names order them.
class AtSync {
public:
    template <record::Record Wanted>
    AtSync(SyncStep step, void (*take)(const Wanted&))
        : AtSync(step, Wanted::wireNames(), [take](const Json& reply) {
              Wanted wanted;
              tellMissed(record::readWhatFits(reply, wanted));
              take(wanted);
          }) {}
    AtSync(SyncStep step, void (*what)()) : AtSync(step, "", [what](const Json&) { what(); }) {}

    /// Tells developers what a reply lacked.
    static void tellMissed(const record::Missed& missed);
    /// Hands a reply to everybody from one step up to another.
    static void handOn(const Json& reply, SyncStep from, SyncStep to);

private:
    AtSync(SyncStep step, std::string_view names, std::function<void(const Json&)> call);
};

/// Takes over what came.
template <class Target, class Value>
void take(Target& target, const std::optional<Value>& value) {
    if (value) target = *value;
}
template <class Target, class Value>
void take(Target& target, const std::optional<record::InText<Value>>& value) {
    if (value) target = value->value;
}

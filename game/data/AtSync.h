#pragma once
#include <functional>

#include "game/core/text/Record.h"

/// Distributes the reply to the profile sync (40). The profile itself reads money, heroes and arenas. Everything else
/// that the server controls is read by the feature concerned, next to that feature's code:
///
///     struct Beast { std::optional<DragonActivity> dragonActivity; WIRE(dragonActivity) };
///     static void take(const Beast& reply) { NianShouDataManager::Instance()->activityData = reply.dragonActivity; }
///     static const AtSync beast{SyncStep::beast, take};
///
/// If a member has a default, as in `std::optional<int> reviveBaseCoin = 25`, a missing value leaves that default. An
/// unreadable value makes it empty, and the feature then keeps its old value.

/// The order in which features receive the reply.
enum class SyncStep {
    profile,  ///< the profile is up to date; the caller of the sync is still waiting
    giftBoxes,
    revivals,
    sevenLogin,
    weekCards,
    tutorial,
    greeting,  ///< a panel may greet the player on a new day
    ranked,
    rankedMatch,  ///< a ranked match may still be running
    heroSale,
    doubleRecharge,
    activities,
    inventory,
    eggBoxes,
    lobby,      ///< all of the above is known: the lobby redraws its buttons
    promotion,  ///< one offer may open by itself
    beast,
    mail,
    rechargeMark,
    adFree,
};

/// Calls a function at the given step of each successful sync, with the members of the reply that it needs. Functions
/// of the same step do not depend on each other; they run in the order of their members' names.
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

    /// Logs for developers what was missing in a reply.
    static void tellMissed(const record::Missed& missed);
    /// Passes a reply to all functions from one step up to another.
    static void handOn(const Json& reply, SyncStep from, SyncStep to);

private:
    AtSync(SyncStep step, std::string_view names, std::function<void(const Json&)> call);
};

/// Copies the value if there is one.
template <class Target, class Value>
void take(Target& target, const std::optional<Value>& value) {
    if (value) target = *value;
}
template <class Target, class Value>
void take(Target& target, const std::optional<record::InText<Value>>& value) {
    if (value) target = value->value;
}

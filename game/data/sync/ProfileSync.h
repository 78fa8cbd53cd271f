#pragma once
#include <memory>
#include <optional>
#include <utility>

#include "game/core/text/Record.h"

struct SendUserDataContent;

/// The last step of an account sync: the profile goes up, and comes back as the server holds it. Its word counts for
/// money and for what happened online. With it comes the day's state of everything that the server switches, which
/// `AtSync` hands to whom it is about.
namespace ProfileSync {

/// What goes up. Of the heroes only those that the player owns: one that was lent would come back as owned.
SendUserDataContent createUserData();

/// A reply that was not read yet.
using Reply = record::Unread;

/// The coins and diamonds that it names, if it names both.
using Purse = std::pair<int, int>;
std::optional<Purse> purseIn(const Reply& reply);

/// Takes over money, heroes, arenas and records: what the asker of a sync wants to see at once. False when the reply
/// has none of it; its other words would then only do harm.
bool syncDataToLoacl(const Reply& reply);

}  // namespace ProfileSync

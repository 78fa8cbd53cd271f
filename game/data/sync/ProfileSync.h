#pragma once
#include <memory>
#include <optional>
#include <utility>

#include "game/core/text/Record.h"

struct SendUserDataContent;

/// The last step of an account sync: the profile is sent, and the server returns its own version, which decides on
/// money and online results. The reply also has the current state of everything that the server controls; `AtSync`
/// passes it to the features concerned.
namespace ProfileSync {

/// The profile to send. Only includes heroes that the player owns: a lent hero would come back as owned.
SendUserDataContent createUserData();

/// A reply that has not been parsed yet.
using Reply = record::Unread;

/// Applies money, heroes, arenas and records, which the caller of a sync needs at once. False if the reply has none of
/// these; the rest of it must then be ignored. `sent` is the profile that it answers.
bool syncDataToLoacl(const Reply& reply, const SendUserDataContent& sent);

}  // namespace ProfileSync

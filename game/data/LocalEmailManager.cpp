/*
 * Tracks whether new mail waits for the player and keeps that state as text in the device's saved
 * data. `TrySyncNewEamil` limits how often the server is asked, and `look` asks it and stores the
 * answer. The red dot is refreshed through an event, so the state has to be saved before the event
 * is sent.
 */
#include "game/data/LocalEmailManager.h"

#include "game/core/EventDispatcher.h"
#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/core/Table.h"
#include "game/data/AtSync.h"
#include "game/net/Ask.h"
#include "game/platform/KqChannel.h"

template class Singleton<LocalEmailManager>;

namespace {
// These spellings are keys of data already on devices; a corrected one would no longer find the
// old value.
constexpr std::string_view lastRequest = "LAST_REQYEST_EMAIL_STATUS", updateTime = "NEW_EMAIL_UPDATE_TIME",
                           haveNew = "HAVE_NEW_EMAIL";

std::string load(std::string_view key) { return NativeDataManager::Instance()->getStringValue(key, ""); }
void save(std::string_view key, std::string_view text) { NativeDataManager::Instance()->save(key, text); }

bool isSame(std::string_view a, std::string_view b) {
    return std::ranges::equal(
        trimmed(a), trimmed(b), {}, [](unsigned char c) { return std::tolower(c); },
        [](unsigned char c) { return std::tolower(c); });
}
}  // namespace

std::string LocalEmailManager::LastRequestStatusTime() const { return load(lastRequest); }
void LocalEmailManager::setLastRequestStatusTime(std::string_view time) { save(lastRequest, time); }
std::string LocalEmailManager::NewEmailUpdateTime() const { return load(updateTime); }
void LocalEmailManager::setNewEmailUpdateTime(std::string_view time) { save(updateTime, time); }
bool LocalEmailManager::HaveNewEmail() const { return load(haveNew) == "True"; }
void LocalEmailManager::setHaveNewEmail(bool have) { save(haveNew, have ? "True" : "False"); }

int LocalEmailManager::GetCurChanneliD() {
    // -1 stands for not found yet. As long as no row matches, the table is read again on each
    // call.
    if (curChannelId != -1) return curChannelId;
    const KqChannel& channel = *KqChannel::Instance();
    const auto main = nameOf(channel.isEditor() ? TapTap : channel.getMainChannel());
    const Table table("CSV/email_channelid_config", 1);
    for (const Table::Row& row : table) {
        if (!isSame(row[1], main)) continue;
        // The sub-channel matters only for `CN`; for other channels the first row with the right
        // main channel is enough.
        if (isSame(main, nameOf(CN)) && !isSame(row[2], channel.getSubChannel())) continue;
        if (parse(row[0], curChannelId)) break;
    }
    return curChannelId;
}

void LocalEmailManager::TrySyncNewEamil() {
    // Shows the saved state at once, since a request may not follow.
    EventDispatcher::shared().InvokeEvent(eEventRefreshEmailRedot);
    const std::string last = LastRequestStatusTime();
    const auto passed = game().clock().unixMilliseconds() - std::strtoll(last.c_str(), nullptr, 10);
    // A negative difference means that the clock was set back. Asking then avoids waiting until it
    // catches up.
    if (last.empty() || passed < 0 || passed >= RequestDeltaTime) SyncNewEamil();
}

Routine LocalEmailManager::look() {
    /// Whether new mail waits.
    struct NewEmailData {
        std::int64_t recivetime = 0;  // the server's time of this answer
        int num = 0;                  // mails that wait
        WIRE(recivetime, num)
    };
    struct Channel {
        int channelID;
        WIRE(channelID)
    };
    const auto mail = co_await ask<NewEmailData>(NetConfig::HttpTaskType_Get_New_Email, Channel{GetCurChanneliD()});
    // Without an answer the request time stays as it was, so the next try is not delayed.
    if (!mail) co_return;
    const std::string before = NewEmailUpdateTime();
    // With nothing saved, the number of mails decides. Later only the time does: after 1000, an
    // answer with 1500 is new and another 1000 is not.
    const bool isNew = before.empty() ? mail->num > 0 : std::strtoll(before.c_str(), nullptr, 10) < mail->recivetime;
    // The flag is only raised here; an answer without news leaves it as it is.
    if (isNew) setHaveNewEmail(true);
    setNewEmailUpdateTime(std::to_string(mail->recivetime));
    EventDispatcher::shared().InvokeEvent(eEventRefreshEmailRedot);
    setLastRequestStatusTime(std::to_string(game().clock().unixMilliseconds()));
}

static void lookForMail() { LocalEmailManager::Instance()->SyncNewEamil(); }
// Runs at each successful sync and bypasses the interval that `TrySyncNewEamil` keeps.
static const AtSync mail{SyncStep::mail, lookForMail};

#pragma once
#include <functional>
#include <limits>
#include <string>

#include "engine/object/Signal.h"
#include "game/core/Singleton.h"
#include "game/data/MoneyTalk.h"

/// The progress of the account sync.
enum UserSynchroizedType { NoSynchronized, SynchronizedIng, SynchronizedFinish };

/// Synchronizes this device with the server, at the start and before each online match: it registers the device, loads
/// the store's switch file and the server's configuration, and finally syncs the profile. Without a server it stops at
/// the first step, and the player continues with the local data.
class AccountSync : public Singleton<AccountSync> {
public:
    /// Called once with the result of a sync. A routine can wait for it through `Later<int>`.
    using SyncDataEventHandler = std::function<void(int result)>;
    static constexpr int synced = 1, refused = -1, unreachable = -2;

    static constexpr float longestWait = 15;  ///< seconds that a caller waits for the server

    void onCreate() override;

    /// The sync at the start, which the lobby waits for.
    void begin();
    /// Begins a sync. `handler` replaces one that is still waiting.
    void checkAccountSync(SyncDataEventHandler handler = nullptr);
    /// Registers a player whom the server does not know yet and who has just asked it for something. Whoever tries
    /// again is known by then, and need not wait until the game asks by itself.
    void introduce();
    /// Requests the server's configuration unless the saved one is still current.
    void loadConfig();
    /// The last step: sends the profile and receives the server's version, before anything else is said about money.
    static void syncUserData();
    /// For `MoneyTalk`, when its turn has come.
    void exchange(MoneyTalk::Turn turn) { run(exchangeProfile(std::move(turn))); }

    UserSynchroizedType getUserSynchroizedType() const { return m_emUserSynchroizedType_; }
    /// Also notifies the lobby.
    void setUserSynchroizedType(UserSynchroizedType type);

    bool localSyncDataIng = false;  ///< the sync at the start is running; the lobby waits for it, but not forever
    bool isNewPlayer = false;       ///< the last sync found the tutorial not yet played, so no offers are shown
    Signal<> ended;                 ///< a sync has ended, successfully or not

    /// Adds a mark to the log that is sent with the next match result. Only the newest are kept.
    static void trace(std::string_view mark);

    // Kept for others: the game itself calls none of these
    /// Both at once, as in versions where the profile did not wait for the configuration.
    void loadConfigLogicOld() {
        loadConfig();
        syncUserData();
    }

private:
    Routine chain();
    Routine registerDevice(bool& isRegistered);
    Routine askConfig();
    Routine exchangeProfile(MoneyTalk::Turn turn);

    /// Calls the waiting handler, once.
    void tell(int result);
    /// The sync has failed. A new player then starts the tutorial without a server.
    void fail(int result, std::string_view mark);
    void loseHope();
    void beginDay();
    void hurry();
    bool isOutdated() const { return game().clock().unixSeconds() >= outdatedAt_; }
    void catchUp();

    UserSynchroizedType m_emUserSynchroizedType_ = NoSynchronized;
    SyncDataEventHandler syncCallbacks_;
    bool send63_ = false;      // the configuration was requested in this run
    bool isShopOpen_ = false;  // the shop was told who the player is; once per run
    static constexpr std::int64_t never = std::numeric_limits<std::int64_t>::max();
    std::int64_t outdatedAt_ = never;  // Unix seconds: since then, what the server controls may have changed
};

#pragma once
#include <functional>
#include <string>

#include "engine/object/Signal.h"
#include "game/core/Singleton.h"
#include "game/data/MoneyTalk.h"
#include "game/data/sync/ProfileSync.h"

/// How far the account sync is.
enum UserSynchroizedType { NoSynchronized, SynchronizedIng, SynchronizedFinish };

/// Brings this device and the server together, at the start and on each way into an online match: the device registers,
/// the switch file of its store and the server's configuration are taken over, and last the profile is synced. Without
/// a server that ends at the first step, and the player goes on with the device's own.
class AccountSync : public Singleton<AccountSync> {
public:
    /// Told once how a sync ended. A routine waits for it by `Later<int>`.
    using SyncDataEventHandler = std::function<void(int result)>;
    static constexpr int synced = 1, refused = -1, unreachable = -2;

    /// The sync of the start, on which the lobby waits.
    void begin();
    /// Begins a sync. `handler` takes the place of one that still waits.
    void checkAccountSync(SyncDataEventHandler handler = nullptr);
    /// Asks for the server's configuration, unless the saved one will do.
    void loadConfig();
    /// The last step: the profile goes up and comes back.
    void syncUserData();
    /// Both at once, as it was before the one had to wait for the other.
    void loadConfigLogicOld() {
        loadConfig();
        syncUserData();
    }

    UserSynchroizedType getUserSynchroizedType() const { return m_emUserSynchroizedType_; }
    /// Also tells the lobby.
    void setUserSynchroizedType(UserSynchroizedType type);

    bool localSyncDataIng = false;  ///< the sync of the start goes on; the lobby waits for it, but not for ever
    bool isNewPlayer = false;       ///< a sync found the tutorial still to be played: no offers now
    Signal<> ended;                 ///< the profile was exchanged, or that came to nothing

    /// A mark in the log that goes up with the next match result.
    static void trace(std::string_view mark);

private:
    Routine chain();
    Routine registerDevice(bool& isRegistered);
    Routine askConfig();
    Routine exchangeProfile(MoneyTalk::Turn turn);
    bool isOld(std::optional<ProfileSync::Purse> told, const ProfileSync::Purse& sent);

    /// Tells whoever waits, once.
    void tell(int result);
    /// The sync came to nothing. A new player then begins the tutorial without a server.
    void fail(int result, std::string_view mark);

    UserSynchroizedType m_emUserSynchroizedType_ = NoSynchronized;
    SyncDataEventHandler syncCallbacks_;
    bool send63_ = false;         // this run asked for the configuration
    bool isExchangeDue_ = false;  // the profile waits for its turn to go up
    bool isShopOpen_ = false;     // it wants to know the player, once a run
    std::optional<ProfileSync::Purse> lastTold_;
};

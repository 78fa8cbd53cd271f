#pragma once
#include "game/core/Singleton.h"

/// The player's mailbox on this device.
class LocalEmailManager : public Singleton<LocalEmailManager> {
public:
    static constexpr std::int64_t RequestDeltaTime = 15 * 60 * 1000;  ///< milliseconds between two looks for new mail

    // Times are milliseconds since 1970 as text, empty before the first
    std::string LastRequestStatusTime() const;  ///< when the server was last asked for new mail
    void setLastRequestStatusTime(std::string_view time);
    std::string NewEmailUpdateTime() const;  ///< the server's own time of that answer
    void setNewEmailUpdateTime(std::string_view time);
    bool HaveNewEmail() const;
    void setHaveNewEmail(bool have);

    /// Tells the mail server where the game came from; −1 for a store that it does not know.
    int GetCurChanneliD();

    /// Asks the server whether there is new mail, unless it did so a moment ago.
    void TrySyncNewEamil();
    void SyncNewEamil() { run(look()); }

private:
    Routine look();

    int curChannelId = -1;
};

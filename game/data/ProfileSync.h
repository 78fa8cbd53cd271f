#pragma once
#include "game/data/AccountSync.h"

struct RecvUserDataContent;
struct SendUserDataContent;

/// The last step of the account sync: the profile goes up, and comes back as the server holds it. The server's word
/// counts for money and for what happened online; with it comes the day's state of everything that it switches, which
/// goes on to the managers that it is about. A part of the profile, which see.
class ProfileSync : public AccountSync {
public:
    void syncUserData() override;
    SendUserDataContent createUserData() const;

private:
    void responseSyncUserData(const NetData& reply);
    /// What the log says of the reply.
    std::string takeReply(const NetData& reply);
    static void syncDataToLoacl(const RecvUserDataContent& content);
    void takeTutorial(const RecvUserDataContent& content);
};

#pragma once
#include "game/data/AccountSync.h"
#include "game/team/Team5v5Manager.h"

struct RecvUserDataContent;
struct SendUserDataContent;

/// The last step of the account sync: the profile goes up, and comes back as the server holds it. The server's word
/// counts for money and for what happened online; with it comes the day's state of everything that it switches, which
/// goes on to the managers that it is about. A part of the profile, which see.
class ProfileSync : public AccountSync {
public:
    void syncUserData() override;
    SendUserDataContent createUserData() const;
    /// Joins a 5v5 team that invited the player, as soon as the next profile sync is over.
    void set5V5InviteFlagAndRquestPar(std::string_view strTeamId, std::string_view strInvitaterId,
                                      Team5v5Manager::EventHandler handler);

private:
    struct Invitation {
        std::string team, inviter;
        Team5v5Manager::EventHandler handler;
    };

    Routine exchange();
    void takeReply(const RecvUserDataContent& content);
    static void syncDataToLoacl(const RecvUserDataContent& content);
    void takeTutorial(const RecvUserDataContent& content);

    std::optional<Invitation> invitation_;
};

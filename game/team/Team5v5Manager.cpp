#include "game/team/Team5v5Manager.h"

#include "game/core/SingletonMade.h"
#include "game/data/AccountSync.h"

template class Singleton<Team5v5Manager>;

void Team5v5Manager::onCreate() { AccountSync::Instance()->ended.add(*this, &Team5v5Manager::joinInvited); }

void Team5v5Manager::set5V5InviteFlagAndRquestPar(std::string_view strTeamId, std::string_view strInvitaterId,
                                                  EventHandler handler) {
    invitation_ = {std::string(strTeamId), std::string(strInvitaterId), std::move(handler)};
}

void Team5v5Manager::joinInvited() {
    if (const auto invitation = std::exchange(invitation_, std::nullopt))
        joinTeam(invitation->team, invitation->inviter, invitation->handler);
}

/*
 * Draws the party's room anew each frame from what TeamManager holds, and keeps no party state of
 * its own. Every frame first checks whether the party has ended for the player, then lets
 * TeamManager poll the server, then shows the members and the fitting buttons. Clicks go straight
 * to TeamManager, and their effect appears in a later frame.
 */
#include "game/team/party/TeamPanelManager.h"

#include <algorithm>

#include "engine/widget/controls/Button.h"
#include "game/arena/AgeManager.h"
#include "game/arena/map/Landscape.h"
#include "game/team/party/TeamManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"
#include "game/ui/tips/TeamTipsEasy.h"
#include "game/ui/tips/TipsManager.h"
#include "game/ui/tips/askToLeave.h"

static const Registered<TeamPanelManager> registered{"TeamPanelManager"};

static TeamManager& party() { return *TeamManager::Instance(); }

Fields TeamPanelManager::fields() {
    using Me = TeamPanelManager;
    return Fields{child("stage", &Me::stage_),
                  child("right/buttons/start", &Me::start_),
                  child("right/buttons/halo", &Me::halo_),
                  child("right/buttons/alone", &Me::alone_),
                  child("right/buttons/wait", &Me::wait_),
                  child("right/card/id", &Me::m_labelTeamId_),
                  child("right/card/arena", &Me::m_labelArenaName_)};
}

void TeamPanelManager::onCreate() {
    places_ = placesIn(*stage_);
    for (const Ref<TeamPlace>& place : places_) place->kicked.add(*this, [](int user) { party().kickOffMember(user); });
    m_labelTeamId_->setText(party().TeamId());
    // The arena may come from the server's reply, so it is forced into the known range before the
    // name and the landscape are looked up.
    const auto arena = static_cast<EArenaType>(std::clamp<int>(party().RoomType(), eLow, eDark));
    m_labelArenaName_->setText(text(AgeManager::Instance()->getArenaTidByType(arena)));
    object().at<Landscape>("land").show(arena);
    showPlaces();
}

void TeamPanelManager::onFrame() {
    switch (party().Team_State()) {
        case TeamManager::TEAM_STATE_End:
        case TeamManager::TEAM_STATE_Dissolve: return leave(TeamTipsEasy::isClosed);
        case TeamManager::TEAM_STATE_Be_KickOff: return leave(TeamTipsEasy::kickedOut);
        case TeamManager::TEAM_STATE_None: return;  // the match has begun
        default: break;
    }
    party().update();
    showPlaces();
}

// Exactly one of start, alone and wait is visible: start for a leader with company, alone for a
// leader without, wait for the others. The count includes the player, hence fewer than two means
// alone.
void TeamPanelManager::showPlaces() {
    const auto& members = party().getTeamMembers();
    const bool leads = party().IsCaptain(), isAlone = std::ranges::count_if(members, &TeamMemModel::isThere) < 2;
    showTeam(places_, members, {.leads = leads});
    for (const Ref<Object>& part : {start_, halo_}) part->setActive(leads && !isAlone);
    // Set anew each frame, so the button comes back by itself once the start request is answered.
    start_->get<Button>()->setEnabled(!party().isStarting());
    alone_->setActive(leads && isAlone);
    wait_->setActive(!leads);
}

void TeamPanelManager::onClickStartBtn() { party().startTeamBattle(false); }

void TeamPanelManager::onClickBackBtn() {
    askToLeave(party().IsCaptain(), [] {
        party().leave();
        UIManager::goHome();
    });
}

// Only forgets the party and sends no request, since the player is already out of it. The reset
// also clears the state that led here, so that a further frame would not show the tip again.
void TeamPanelManager::leave(int tip) {
    party().reset();
    UIManager::goHome();
    TipsManager::Instance()->showTeamTips(tip);
}

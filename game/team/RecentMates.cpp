/*
 * Asks the server regularly for recent players, shows a cell for each, and sends an invitation
 * when a cell is tapped. request() keeps the reply in mates_, and fill() compares an entry with
 * the current team to draw its MateItemUI. A change in the team redraws the cells from mates_
 * without a new request. Taps come back through the cell's clicked signal to sychInviteMate().
 */
#include "game/team/RecentMates.h"

#include <algorithm>

#include "engine/base/Letters.h"
#include "engine/motion/Tween.h"
#include "engine/widget/FrameAnimation.h"
#include "game/core/EventDispatcher.h"
#include "game/data/ConditionManager.h"
#include "game/data/UserDataManager.h"
#include "game/net/Ask.h"
#include "game/platform/DeviceHelper.h"
#include "game/team/Team5v5Manager.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<MateItemUI> registeredItem{"MateItemUI"};
static const Registered<RecentMates> registered{"RecentMates"};

// The list is JSON text inside the reply, so it is decoded in a second step. Empty text is a valid
// empty list; text that cannot be decoded gives false.
bool RecentMateListData::onRead() {
    if (r_teams.empty()) return true;
    auto mates = record::decode<std::vector<RecentMateModel>>(r_teams);
    if (!mates) return false;
    m_mapMembers.insert(m_mapMembers.end(), mates->begin(), mates->end());
    return true;
}

// One player

Fields MateItemUI::fields() {
    using Me = MateItemUI;
    return Fields{child("Label_name", &Me::name_), child("state", &Me::state_), child("head", &Me::head_),
                  child("plus_bg", &Me::plus_), child("select", &Me::select_)};
}

void MateItemUI::show(const RecentMateModel& mate, bool isInTeam) {
    // Other values, such as the default -1, count as away.
    enum { idle, inMatch, alsoIdle };
    constexpr Colour busy = Colour::hex(0xf07a1c), away = Colour::hex(0xa89c86), here = Colour::hex(0x7a5a2e);
    if (shown_ == mate && isInTeam_ == isInTeam) return;
    shown_ = mate;
    isInTeam_ = isInTeam;
    // State 0 means free, but a team member with state 0 is shown as playing. Somebody outside the
    // team with state 3 is neither, and turns grey.
    const bool isFree = !isInTeam && (mate.state == idle || mate.state == alsoIdle);
    const bool isPlaying = isInTeam || mate.state == inMatch;
    const SkinItemConfig* skin = ConditionManager::Instance()->getSkinItemConfig(mate.icon);
    head_->setPicture(skin ? "portrait_{skin.skinId}"_pictures(skin->skinId) : "portrait_1"_picture);
    head_->setGrey(!isFree && !isPlaying);
    name_->setText(readableName(mate.uname));
    name_->setTint(isFree || isPlaying ? here : away);
    constexpr float alone = 0, above = 13;
    name_->transform().setPosition({name_->transform().position().x, isFree ? alone : above, 0});
    plus_->setActive(isFree);
    state_->object().setActive(!isFree);
    state_->setText(text(isPlaying ? "mate_ingame"_tid : "mate_off"_tid));
    state_->setTint(isPlaying ? busy : away);
}

bool MateItemUI::IsCanClick() {
    constexpr double pause = 2;
    // Only an accepted tap restarts the pause: of taps at 10, 11 and 12.5 seconds, the first and
    // the third count.
    if (game().time() - askedAt_ <= pause) return false;
    askedAt_ = game().time();
    return true;
}

void MateItemUI::invite() {
    select_->show();
    select_->get<FrameAnimation>()->play();
    select_->get<AlphaTween>()->restart();
    if (IsCanClick()) clicked(shown_.uid);
}

// The list

void RecentMates::onBegin() {
    constexpr float first = 1, pause = 10;
    every(first, pause, &RecentMates::sychRecentMate);
    EventDispatcher::shared().AddEventListener(eEvent5v5DataChanged, *this, &RecentMates::notifyMateUpdate);
}

void RecentMates::sychRecentMate() {
    // The network is tested first, since the exchange lowers the flag and only request() raises it
    // again.
    if (DeviceHelper::isNetworkReady() && std::exchange(isReponseRecentMate_, false)) run(request());
}

Routine RecentMates::request() {
    struct Whose {
        int userid = profile().UserId(), idType = 0;
        WIRE(userid, idType)
    };
    // Longer than the pause between two ticks; those that come meanwhile find the flag lowered and
    // send nothing.
    constexpr float patience = 60;
    auto answer = ask<RecentMateListData>(HttpTask(NetConfig::HttpTaskType_RECENTMATE).repeatedly(), Whose());
    waitAtMost(patience, *this, answer);
    const auto reply = co_await answer;
    // Raised before the early return below, or one lost reply would end the requests for good.
    isReponseRecentMate_ = true;
    if (!reply || reply->m_mapMembers.empty()) co_return;
    // With the same number of players the existing cells are only refilled, and their clicked
    // handlers stay as they are.
    const bool isAsLong = reply->m_mapMembers.size() == mates_.size();
    mates_ = reply->m_mapMembers;
    nobody_->hide();
    if (isAsLong) co_return notifyMateUpdate();
    cells_->show(mates_, [this](Object& item, const RecentMateModel& mate) {
        fill(item, mate);
        item.get<MateItemUI>()->clicked.add(*this, [](int user) { sychInviteMate(user); });
    });
}

void RecentMates::fill(Object& item, const RecentMateModel& mate) {
    const auto& team = Team5v5Manager::Instance()->getTeamMembers();
    const bool isInTeam = std::ranges::find(team, mate.uid, &TeamMemModel::userId) != team.end();
    item.get<MateItemUI>()->show(mate, isInTeam);
}

void RecentMates::notifyMateUpdate() {
    // An entry for which cell() gives null is skipped.
    for (std::size_t i = 0; i < mates_.size(); ++i)
        if (Object* item = cells_->cell(i)) fill(*item, mates_[i]);
}

/// The other player's game finds the invitation when it next asks for messages.
void RecentMates::sychInviteMate(int userId) {
    struct Invitation {
        std::string toUser;
        int fromUser = profile().UserId();
        std::string fromUserName = profile().NickName(), fromTeamId = Team5v5Manager::Instance()->TeamId();
        WIRE(toUser, fromUser, fromUserName, fromTeamId)
    };
    if (!DeviceHelper::isNetworkReady()) return;
    const Invitation invitation{std::to_string(userId)};
    // Sent without waiting for the answer.
    ask(NetConfig::HttpTaskType_SENDINVITEMATE, invitation);
}

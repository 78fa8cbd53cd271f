/*
 * Shows one invitation and passes on a single answer. invite() fills in the text and keeps both
 * numbers. A button or the timer from onCreate() then leads to closeUI(), which slides the tip out
 * and calls acceptInvitation() only if the player has accepted.
 */
#include "game/team/MessageTipsUIManager.h"

#include "engine/base/Letters.h"
#include "engine/motion/Tween.h"
#include "game/core/text/Fill.h"
#include "game/team/Invited.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<MessageTipsUIManager> registered{"MessageTipsUIManager"};

Fields MessageTipsUIManager::fields() {
    using Me = MessageTipsUIManager;
    return Fields{child("place/moveContainer2", &Me::container_),
                  child("place/moveContainer2/text", &Me::labelMessage02)};
}

void MessageTipsUIManager::onCreate() {
    constexpr float longest = 10;
    after(longest, &MessageTipsUIManager::closeUI);
}

void MessageTipsUIManager::invite(std::string_view username, int userid, std::string_view teamid) {
    labelMessage02->setText(filled(text("invite_tips"_tid), readableName(username)));
    m_userid = std::to_string(userid);
    m_teamid = teamid;
}

void MessageTipsUIManager::ButtonAccount() {
    // Accepting while the tip already slides out after a refusal changes nothing.
    isAccepted_ |= !isAnswered_;
    closeUI();
}

/// Only the first answer counts.
void MessageTipsUIManager::closeUI() {
    if (std::exchange(isAnswered_, true)) return;
    cancel(&MessageTipsUIManager::closeUI);
    MoveTween& slide = *container_->get<MoveTween>();
    slide.duration = 0.5f;
    slide.playBack();
    slide.finished.set(*this, [this] {
        // Copied first, since popping the tip may destroy this object and its members.
        const bool follows = isAccepted_;
        const std::string team = m_teamid, inviter = m_userid;
        UIManager::PopMessageUI();
        if (follows) acceptInvitation(team, inviter);
    });
}

#pragma once
#include <string>

#include "engine/widget/Label.h"

/// Slides in when a friend invites the player to a 5v5 team, and disappears after a while without an answer. It is
/// shown above everything else, even during a match.
class MessageTipsUIManager final : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{action("ignore", &MessageTipsUIManager::ButtonClose),
                       action("accept", &MessageTipsUIManager::ButtonAccount)};
    }

    void onCreate() override;
    void invite(std::string_view username, int userid, std::string_view teamid);

    void ButtonClose() { closeUI(); }
    void ButtonAccount();

private:
    void closeUI();

    Ref<Object> container_;
    Ref<Label> labelMessage02;
    std::string m_teamid, m_userid;
    bool isAnswered_ = false, isAccepted_ = false;
};

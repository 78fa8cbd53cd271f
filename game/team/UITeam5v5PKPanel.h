#pragma once
#include "engine/widget/controls/BackKey.h"
#include "game/team/Team5v5Manager.h"
#include "game/team/share/ShareHelper.h"
#include "game/ui/WaitingSign.h"
#include "game/ui/heroes/TeamPlace.h"

/// The room in which a 5v5 team gathers. Members invite friends; the captain can remove players and starts the search.
/// Free places are then filled with strangers, and everybody goes into the match together.
class UITeam5v5PKPanel final : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{action("start", &UITeam5v5PKPanel::onClickStartBtn),
                       action("cancel", &UITeam5v5PKPanel::onClickCancelBtn),
                       action("close", &UITeam5v5PKPanel::onClickBackBtn),
                       action("messenger", &UITeam5v5PKPanel::onClickMessagerBtn),
                       action("wechat", &UITeam5v5PKPanel::onClickWechatBtn),
                       action("qq", &UITeam5v5PKPanel::onClickQQBtn),
                       action("share", &UITeam5v5PKPanel::onClickSystemShareBtn)};
    }

    void onCreate() override;
    void onFrame() override;

    void onClickStartBtn();
    void onClickCancelBtn();
    void onClickBackBtn();

private:
    static constexpr int COUNT_DOWN_TIME = 10;  // seconds to find strangers before the search is cancelled

    /// Returns false when this screen has been closed for another one.
    bool checkTeamState();
    void showPlaces();
    void setInviteMode();
    void startCountDown();
    void updateTime();
    void removeCountDwon();
    void leave(TextId why);
    void quit();
    void stopUpdate(bool isStopped);
    void OnClickButton(int member);
    void onClickMessagerBtn() { ShareHelper::inviteFriends5v5(ShareHelper::SHARE_MESSAGER); }
    void onClickWechatBtn() { ShareHelper::inviteFriends5v5(ShareHelper::SHARE_WECHAT); }
    void onClickQQBtn() { ShareHelper::inviteFriends5v5(ShareHelper::SHARE_QQ); }
    void onClickSystemShareBtn() { ShareHelper::inviteFriends5v5(ShareHelper::SHARE_SYSTEM); }

    Ref<Object> stage_, start_, halo_, cancel_, wait_, channels_;
    Ref<BackKey> backKey_;
    std::vector<Ref<TeamPlace>> places_;
    int m_nTotalTime_ = COUNT_DOWN_TIME;
    bool isShowInvite_ = false;   // friends can be invited
    bool m_bStopUpdate_ = false;  // the player's request is not answered yet
    std::optional<WaitingSign> sign_;
};

/*
 * Turns the last match's outcome into a picture and hands it to the app that the player picks. The
 * picture is made only at the click, by MerageImage, and ShareHelper then sends the file it wrote.
 * A small second component puts the button that opens this panel onto other panels.
 */
#include "engine/base/Parse.h"
#include "engine/widget/layout/Grid.h"
#include "game/core/GameValues.h"
#include "game/core/mode/ModeRules.h"
#include "game/match/end/Outcome.h"
#include "game/team/share/MerageImage.h"
#include "game/team/share/ShareHelper.h"
#include "game/ui/UIManager.h"

namespace {

/// Shares the player's result through an app on the phone: the place in a battle royale, or else the last score.
class UISharePanel final : public Component {
public:
    static auto fields() { return Fields{child("channels", &UISharePanel::channels_)}; }
    static auto actions() {
        return Actions{
            action("close", &UISharePanel::onClickOtherArea),      action("qq", &UISharePanel::onClickQQBtn),
            action("qzone", &UISharePanel::onClickQZoneBtn),       action("wechat", &UISharePanel::onClickWechatBtn),
            action("timeline", &UISharePanel::onClickTimeLineBtn), action("system", &UISharePanel::onClickSystemBtn)};
    }

    void onCreate() override {
        const bool hasQQ = ShareHelper::isSupportShareType(ShareHelper::SHARE_QQ);
        const bool hasWechat = ShareHelper::isSupportShareType(ShareHelper::SHARE_WECHAT);
        // Qzone and the timeline are reached through QQ and WeChat, and isSupportShareType returns
        // false for them, so each pair depends on its main app.
        for (const char* name : {"qq", "qzone"}) channels_->at(name).setActive(hasQQ);
        for (const char* name : {"wechat", "timeline"}) channels_->at(name).setActive(hasWechat);
        // Comes last, so that the grid is arranged with the buttons' final visibility.
        channels_->get<Grid>()->layOut();
    }

private:
    void onClickQQBtn() { share(ShareHelper::SHARE_QQ); }
    void onClickQZoneBtn() { share(ShareHelper::SHARE_QZONE); }
    void onClickWechatBtn() { share(ShareHelper::SHARE_WECHAT); }
    void onClickTimeLineBtn() { share(ShareHelper::SHARE_WECHAT_TIMELINE); }
    void onClickSystemBtn() { share(ShareHelper::SHARE_SYSTEM); }
    void onClickOtherArea() { UIManager::close(*this); }

    static void share(ShareHelper::ShareType app) {
        const std::string picture = mergeShareImg();
        // Without a picture the click has no effect, and the panel stays open.
        if (!picture.empty()) ShareHelper::shareImg(app, picture, "");
    }

    static std::string mergeShareImg() {
        MerageImage& image = *MerageImage::Instance();
        const Outcome& match = Outcome::last();
        if (!ModeRules::of(match.plan.mode).hasOneLife) return image.merageScore(match.score, beaten(match.score));
        return image.merageRank(match.own.rank, match.own.killed);
    }

    /// The percentage of players with a lower score, as the result panel shows it.
    static int beaten(int score) {
        // The result for a score that is not above the first row's.
        double percent = 1;
        for (const BeatData& row : GameValues::Instance()->m_beatList) {
            // Relies on rows in rising order of score. With rows of 100 at 20% and 200 at 45%, a
            // score of 150 gives 20, and so does 200, because a row counts only when its score is
            // exceeded.
            if (score <= row.score) break;
            // A ratio without a percent sign is passed over, and the value from the row before
            // remains.
            if (const auto sign = row.ratio.find('%'); sign != row.ratio.npos)
                parse(std::string_view(row.ratio).substr(0, sign), percent);
        }
        // Drops the fraction instead of rounding: 45.9 becomes 45.
        return static_cast<int>(percent);
    }

    Ref<Object> channels_;
};
const Registered<UISharePanel> registered{"UISharePanel"};

/// A button on a result panel that opens the share panel: `<SharesResult/>`. It is hidden where nothing can be shared.
class SharesResult final : public Component {
public:
    static auto actions() { return Actions{opens("share", UI_SharePanel)}; }
    // Decided once, at creation, by whether the phone's own share menu is there; QQ and WeChat
    // play no part in it.
    void onCreate() override { object().setActive(ShareHelper::canShare()); }
};
const Registered<SharesResult> registeredButton{"SharesResult"};

}  // namespace

/*
 * Pays diamonds for a watched video and shows the amount beforehand. The reward goes to the
 * profile first, then the home display is told, and last the purse on this panel, if it is still
 * there.
 */
#include "engine/widget/Label.h"
#include "game/core/EventDispatcher.h"
#include "game/data/ActivityConstant.h"
#include "game/data/UserDataManager.h"
#include "game/ui/shop/FreeVideo.h"
#include "game/ui/shop/PurseBar.h"

namespace {

/// Gives some diamonds for each watched video.
class UITheatrePanelScript final : public Component {
public:
    static auto fields() {
        return Fields{child("frame/gift/count", &UITheatrePanelScript::Txt_GetDiamondNum),
                      field("reward", &UITheatrePanelScript::watchAdRewadDiamondNum)};
    }
    static auto actions() { return Actions{action("watch", &UITheatrePanelScript::WatchAd)}; }

    // The amount can be set by the template through the "reward" field. With the default of 5 the
    // label reads "x5".
    void onCreate() override { Txt_GetDiamondNum->setText("x" + std::to_string(watchAdRewadDiamondNum)); }

private:
    void WatchAd() {
        // The amount is copied and the panel held by a Ref, so the reward does not depend on the
        // panel outliving the video.
        watchVideo([panel = Ref<UITheatrePanelScript>(this), diamonds = watchAdRewadDiamondNum] {
            profile().addDiamonds(diamonds);
            EventDispatcher::shared().InvokeEvent(eEventRefreshHomeGlodAndDiamond);
            if (!panel) return;
            const Object& whole = panel->object();
            whole.at<PurseBar>("purse").gain(ActivityConstant::PROP_DIAMOND_ID, diamonds, whole.at("frame/gift"));
        });
    }

    Ref<Label> Txt_GetDiamondNum;
    int watchAdRewadDiamondNum = 5;
};
const Registered<UITheatrePanelScript> registered{"UITheatrePanelScript"};

}  // namespace

#include "game/store/UIFreeAdPanel.h"

#include "game/core/Day.h"
#include "game/core/text/Fill.h"
#include "game/data/ActivityConstant.h"
#include "game/data/UserDataManager.h"
#include "game/platform/AdsManager.h"
#include "game/platform/consent/Advertisements.h"
#include "game/ui/shop/FreeVideo.h"
#include "game/ui/shop/PurseBar.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<UIFreeAdPanel> registered{"UIFreeAdPanel"};

void UIFreeAdPanel::onBegin() {
    Advertisements::Instance()->videoReady.add(*this, &UIFreeAdPanel::refreshUI);
    AdsManager::Instance()->renewed.add(*this, &UIFreeAdPanel::refreshUI);
    refreshUI();
}

void UIFreeAdPanel::refreshUI() {
    const int left = AdsManager::Instance()->curVideoNum();
    const bool hasVideo = AdsManager::Instance()->loginVideoIsCanShow();
    // An empty allowance is reported before a missing video: with 0 left, the first text shows
    // whether or not a video is ready.
    const TextId alert = left < 1    ? "ads_free_goldencoins_tips1"_tid
                         : !hasVideo ? "ads_free_goldencoins_tips2"_tid
                                     : "ads_free_goldencoins_desc2"_tid;
    alertLabel->setText(filled(text(alert), left));
    playBtn->setActive(hasVideo && left > 0);
    disableSp->setActive(!playBtn->isActive());
}

void UIFreeAdPanel::OnPlayBtnClick() {
    // The day is noted at the tap, so useVideo gets that day even if midnight passes during the
    // video.
    watchVideo([panel = Ref<UIFreeAdPanel>(this), day = Day::Instance()->today()] {
        constexpr int coins = 100;
        if (!AdsManager::Instance()->useVideo(day)) return;
        profile().addCoin(coins);
        // The coins are already in the profile. Only the display needs the panel, which may have
        // been closed meanwhile.
        if (!panel) return;
        panel->object().at<PurseBar>("purse").gain(ActivityConstant::PROP_COIN_ID, coins,
                                                   panel->object().at("frame/gift"));
        panel->refreshUI();
    });
}

#include "game/ui/shop/FreeVideo.h"

#include "game/platform/DeviceHelper.h"
#include "game/platform/consent/Advertisements.h"
#include "game/ui/tips/TipsManager.h"

void watchVideo(std::function<void()> reward) {
    Advertisements& ads = *Advertisements::Instance();
    if (!DeviceHelper::isNetworkReady()) return TipsManager::Instance()->showTipOfTID("no_network_connection"_tid);
    if (!ads.IsRewardVideoAvailable()) return TipsManager::Instance()->showTipOfTID("ads_free_goldencoins_tips2"_tid);
    ads.ShowRewardedVideo([reward = std::move(reward)](bool isCompleted) {
        if (isCompleted) return reward();
        Game::current().log().info("Reward Video Canceled");
    });
}

/*
 * Ties a reward to a completed video. Without a network or an available video it ends early, and
 * the reward is not called.
 */
#include "game/ui/shop/FreeVideo.h"

#include "game/platform/consent/Advertisements.h"
#include "game/ui/NoAnswer.h"

void watchVideo(std::function<void()> reward) {
    Advertisements& ads = *Advertisements::Instance();
    if (!hasNetwork()) return;
    if (!ads.IsRewardVideoAvailable()) return tellPlayer("ads_free_goldencoins_tips2"_tid);
    // The callback owns the reward, so it does not depend on the caller's copy.
    ads.ShowRewardedVideo([reward = std::move(reward)](bool isCompleted) {
        if (isCompleted) return reward();
        Game::current().log().info("Reward Video Canceled");
    });
}

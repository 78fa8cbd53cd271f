/*
 * Claims the season reward and books it into the player's data. claimSeasonReward passes take
 * along with the request; take updates balance, heroes and score, and leaves the amounts gained in
 * SeasonGain for display.
 */
#include "game/modes/SeasonReward.h"

#include "engine/base/Parse.h"
#include "game/core/EventDispatcher.h"
#include "game/data/ConditionManager.h"
#include "game/data/Rewards.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/QualifyingDataManager.h"

std::vector<const SkinItemConfig*> SeasonRewardData::heroes() const {
    std::vector<const SkinItemConfig*> won;
    // Keeps the order of the reply. A picture without a matching hero adds nothing, and one shared
    // by several heroes adds them all.
    for (const std::string_view picture : split(skin, ','))
        for (const SkinItemConfig& hero : ConditionManager::Instance()->getSkinConfigItem())
            if (hero.skinId == trimmed(picture)) won.push_back(&hero);
    return won;
}

static void take(const SeasonRewardData& reward) {
    QualifyingDataManager& ranked = *QualifyingDataManager::Instance();
    SeasonGain& gain = SeasonGain::shared();
    // Cleared first, because a reward without coins or diamonds would otherwise show the amounts
    // of the previous one.
    gain = {};
    if (reward.coin > 0) gain.coins = profile().takeCoins(reward.coin);
    if (reward.diamond > 0) gain.diamonds = profile().takeDiamonds(reward.diamond);
    for (const SkinItemConfig* hero : reward.heroes()) profile().setUnlockSkinId(hero->id, true);
    ranked.IsSeasonReward = false;
    ranked.setQualifyingScore(reward.score);
    // Sent after all changes, so listeners that read the profile or score find the new values.
    EventDispatcher::shared().InvokeEvent(eEventRefreshHomeGlodAndDiamond);
    EventDispatcher::shared().InvokeEvent(eEventRefreshQualifyingOpenTime);
}

Later<Answer<SeasonRewardData>> claimSeasonReward() {
    return claim<SeasonRewardData>(NetConfig::HttpTaskType_Qualifying_SeasonReward, OfPlayer(), &take);
}

/*
 * Sends a draw to the server and books its result for the player. send builds the request, chooses
 * the kind of claim and hands over take. That function grants the props, updates the draws left,
 * reports the draw, marks heroes and last of all tells listeners to refresh. EggPrize::of pairs
 * what was drawn with what was given, and both take and EggReveal work with these pairs.
 */
#include "game/liveops/eggs/EggDraw.h"

#include "game/activities/BoxEggActivityVarSystem.h"
#include "game/activities/Festival.h"
#include "game/activities/tables/BoxLimitDicManager.h"
#include "game/core/EventDispatcher.h"
#include "game/data/Rewards.h"
#include "game/data/UserDataManager.h"
#include "game/data/heroes/HeroSkinManager.h"
#include "game/data/heroes/SkinHeroPieceDicManager.h"
#include "game/platform/KqTK.h"

using Id = ActivityConstant;

int eggCoins() {
    const PropVarDataItem* held = PropVarDataManger::Instance()->GetPropVarDataItemOfPropId(Id::PROP_ID_EGG_NIU);
    // A player without egg coins may have no entry at all, which counts as 0.
    return held ? held->propNum : 0;
}

std::vector<EggPrize> EggPrize::of(const OpenActivityData& answer) {
    const auto drawn = PropVarDataManger::GetPropItemsFromPropStr(answer.rewardValue),
               given = PropVarDataManger::GetPropItemsFromPropStr(answer.exchangeValue);
    std::vector<EggPrize> prizes;
    // Pairs the lists by position. A draw without a counterpart counts as given as drawn: drawn A,
    // B, C and given X become (A, X), (B, B), (C, C).
    for (std::size_t i = 0; i < drawn.size(); ++i) prizes.push_back({drawn[i], i < given.size() ? given[i] : drawn[i]});
    return prizes;
}

namespace {

/// Unlocks a hero that was drawn, and marks it as new. Pieces mark their hero as new.
void takePrize(const EggPrize& prize) {
    const auto [prop, count] = prize.drawn;
    const int type = prize.drawn.GetPropDicItem().propType;
    const bool isHero = type == Id::SKIN_PROP_TYPE || type == Id::SKIN_ROLE_TYPE;
    if (type == Id::MONEY_PROP_TYPE)
        KqTK::TKEventOfValue(KqTK::TKE_1220_NIU_REWARD, prop == Id::PROP_COIN_ID ? "401" : "402");
    // Reports what the player got in place of the hero.
    if (isHero && !prize.isGivenAsDrawn())
        KqTK::TKEventOfValue(KqTK::TKE_1220_NIU_CHANGE_REWARD, std::to_string(prize.given.propId));
    // Everything below unlocks or marks something, so a prize that was exchanged must stop here.
    // Otherwise a hero would be unlocked that the player was not given.
    if (!prize.isGivenAsDrawn()) return;
    if (isHero && prop != 0) {
        KqTK::TKEventOfValue(KqTK::TKE_1220_NIU_REWARD, std::to_string(type));
        profile().setUnlockSkinId(prop, true);
        HeroSkinManager::Instance()->SetHeroSkinNew(prop);
    }
    // The search is made whatever the type of the prop; one that is no piece finds nothing.
    if (const auto* piece = SkinHeroPieceDicManager::Instance()->GetSkinHeroPieceDicItemOfPieceId(prop))
        HeroSkinManager::Instance()->SetHeroSkinNew(piece->skinId);
}

/// Updates how many draws of this kind are left in the box.
void countLeft(const OpenActivityData& answer) {
    const bool isForVideo = answer.openType == Id::EGG_ACTIVITY_ADS;
    // Draws paid in any other way use up neither count.
    if (!isForVideo && answer.openType != Id::EGG_ACTIVITY_GOLD) return;
    KqTK::TKEvent(isForVideo ? KqTK::TKE_1220_NIU_WEEKEND_AD : KqTK::TKE_1220_NIU_WEEKEND_COIN);
    // The conditional picks the field to write to. The server's remaining number replaces the old
    // one instead of being subtracted, so repeating it does no harm.
    if (auto* box = BoxEggActivityVarSystem::Instance()->GetBoxEggActivityVarItemOfBoxId(answer.boxId))
        (isForVideo ? box->advNum : box->coinNum) = answer.lastNum;
}

void report(std::size_t prizes, int box) {
    const Festival* known = Festival::find(box);
    // A box without a festival, or whose festival has no report name, is not reported.
    if (!known || known->reports.box.empty()) return;
    const std::string machine(known->reports.box);
    // Goes by the number of prizes received, not the number asked for. Anything but ten or one is
    // left out.
    if (prizes == Id::EGG_ACTIVITY_NUM_TEN) KqTK::TKEventOfValue(KqTK::TKE_EGG_NIU_1220_NUMS, machine);
    if (prizes == Id::EGG_ACTIVITY_NUM_ONE) KqTK::TKEventOfValue(KqTK::ONE_EGG_NIU_1220_NUM, machine);
}

void take(const OpenActivityData& answer) {
    // Names coins as the price only for a draw paid in coins; otherwise 0 is passed.
    const int price = answer.openType == Id::EGG_ACTIVITY_GOLD ? Id::PROP_COIN_ID : 0;
    Rewards::Instance()->grant(answer.changeValue, answer.finalValue, Rewards::addChanges, price);
    countLeft(answer);
    const auto prizes = EggPrize::of(answer);
    report(prizes.size(), answer.boxId);
    std::ranges::for_each(prizes, takePrize);
    // Comes last, so listeners find the props, the counts and the heroes already updated.
    EventDispatcher::shared().InvokeEvent(eEventActivityEggBtnRefresh);
}

struct Wanted {
    int eggId = Id::PROP_ID_EGG_NIU;
    int boxId, num, openType;
    WIRE(eggId, boxId, num, openType)
};

}  // namespace

Later<Answer<OpenActivityData>> EggDraw::send() const {
    const BoxLimitDicItem* terms = BoxLimitDicManager::Instance()->GetBoxLimitDicItemOfBoxId(boxId);
    // An unknown box gives a price of 0. The price is coinEggNum as it stands, not multiplied by
    // num.
    const ClaimKind kind = openType == Id::EGG_ACTIVITY_GOLD  ? ClaimKind::purchase(terms ? terms->coinEggNum : 0)
                           : openType == Id::EGG_ACTIVITY_ADS ? ClaimKind::earned
                                                              : ClaimKind::gift;
    return claim<OpenActivityData>(NetConfig::HttpTaskType_UseActivityEgg,
                                   Wanted{.boxId = boxId, .num = num, .openType = openType}, take, kind);
}

#include "game/activities/NianShouDataManager.h"

#include "engine/widget/Label.h"
#include "game/core/EventDispatcher.h"
#include "game/core/ModeRules.h"
#include "game/core/SingletonMade.h"
#include "game/data/AtSync.h"
#include "game/data/UserDataManager.h"

template class Singleton<NianShouDataManager>;

bool NianShouDataManager::canReporteKillNianShou() const {
    const EArenaType arena = profile().getArenaType();
    return ModeRules::now().hasChests && (arena == eLow || arena == eHeigh) && activityData &&
           activityData->activityIsActive == 1;
}

void NianShouDataManager::beginMatch() {
    monsters_ = 0;
    bigDragonDead_ = false;
    RefreshKillNum();
}

void NianShouDataManager::countMonsters(int beaten) {
    constexpr int most = 20;
    const int before = std::exchange(monsters_, beaten);
    if (beaten == before || !canReporteKillNianShou() || !std::exchange(bigDragonDead_, false) || beaten < before)
        return;
    nianShouKill = std::min(nianShouKill + 1, most);
    RefreshKillNum();
}

void NianShouDataManager::RefreshKillNum() {
    SetNianShouKillUI(canReporteKillNianShou());
    if (killNianShouUi) killNianShouUi->at<Label>("Label").setText("x" + std::to_string(nianShouKill));
}

void NianShouDataManager::SetNianShouKillUI(bool shown) {
    if (killNianShouUi) killNianShouUi->setActive(shown);
}

namespace {
/// Without a word of it there is no hunt.
struct Hunt {
    std::optional<record::InParts<DragonActivity>> dragonActivity;
    WIRE(dragonActivity)
};

void takeHunt(const Hunt& reply) {
    auto& hunt = NianShouDataManager::Instance()->activityData;
    hunt.reset();
    if (reply.dragonActivity) hunt = reply.dragonActivity->value;
    for (const auto event : {eEventNianShouBtn, eEventRefreshNianShouMark})
        EventDispatcher::shared().InvokeEvent(event);
}

const AtSync hunt{SyncStep::beast, takeHunt};
}  // namespace

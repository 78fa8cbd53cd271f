#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/activities/Festival.h"
#include "game/data/ActivityConstant.h"
#include "game/match/boards/Board.h"
#include "game/match/end/Earnings.h"
#include "game/net/battle/NetDataCache.h"
#include "game/net/online/Royale.h"

namespace {

/// The board of a battle royale: how many are left, and during a festival what the player has earned for it. The match
/// ends when one is left.
class RoyaleRankManager final : public Board {
public:
    static Fields fields();

    void onCreate() override;
    void update() override;

private:
    Ref<Label> Label_, scoreLabel_;
    Ref<Object> activityScore_;
    Ref<Sprite> scoreSprite_;
};

Fields RoyaleRankManager::fields() {
    using Me = RoyaleRankManager;
    return Fields{child("Label_info", &Me::Label_), child("activityScore", &Me::activityScore_),
                  child("activityScore/scoreLabel", &Me::scoreLabel_),
                  child("activityScore/scoreSprite", &Me::scoreSprite_)};
}

void RoyaleRankManager::onCreate() {
    const Festival* festival = Festival::counting(ActivityConstant::MATCH_BIG_RUN);
    activityScore_->setActive(festival);
    if (festival) scoreSprite_->setPicture(festival->medal);
}

/// A count of 0 means that the server has not sent it yet.
void RoyaleRankManager::update() {
    const int alive = Royale::now().EscapeAlivePlayer;
    if (alive == 0) return;
    Label_->setNumber(alive);
    constexpr int most = 10;  // kills that count for a festival, at most
    const int kills = std::min(NetDataCache::Instance()->getOwnRank().killed, most);
    scoreLabel_->setText("+" + std::to_string(Earnings::pointsInRoyale(alive, kills)));
}

const Registered<RoyaleRankManager> registered{"RoyaleRankManager"};

}  // namespace

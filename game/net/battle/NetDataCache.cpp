/*
 * Hands battle data from one thread to another under a single lock. Frames queue up until the
 * reader takes them all at once, whereas each ranking is an immutable list behind a shared pointer
 * that an update replaces whole. Searches copy that pointer under the lock and walk the list after
 * releasing it.
 */
#include "game/net/battle/NetDataCache.h"

#include <algorithm>

#include "game/core/SingletonMade.h"
#include "game/net/battle/Sides.h"
#include "game/net/online/OneMatch.h"

template class Singleton<NetDataCache>;

void NetDataCache::InsertNetData(std::shared_ptr<const HerosList> data) {
    std::scoped_lock hold(lock_);
    dataCache_.push_back(std::move(data));
}

std::vector<std::shared_ptr<const HerosList>> NetDataCache::GetNetData() {
    std::scoped_lock hold(lock_);
    return std::exchange(dataCache_, {});
}

void NetDataCache::updateRankData(Ranks rows) {
    auto fresh = std::make_shared<const Ranks>(std::move(rows));
    std::scoped_lock hold(lock_);
    // The old list ends up in `fresh`, which was declared before the lock and so is freed after
    // its release.
    rankListData_.swap(fresh);
}

void NetDataCache::update5V5RankData(Ranks rows) {
    auto fresh = std::make_shared<const Ranks>(std::move(rows));
    std::scoped_lock hold(lock_);
    rank5V5ListData_.swap(fresh);
}

const NetDataCache::Ranks& NetDataCache::getRankList() {
    std::scoped_lock hold(lock_);
    // `shown_` keeps this list alive when an update replaces `rankListData_`, so the returned
    // reference does not dangle.
    shown_ = rankListData_;
    return *shown_;
}

ScoreData NetDataCache::getOwnRank() const {
    std::unique_lock hold(lock_);
    const Shared all = rankListData_;
    hold.unlock();
    const auto own = std::ranges::find(*all, OneMatch::now().entityId, &ScoreData::eid);
    return own == all->end() ? ScoreData() : *own;
}

NetDataCache::Ranks NetDataCache::ranksOf(bool isOwnSide) const {
    std::unique_lock hold(lock_);
    const Shared all = rank5V5ListData_;
    hold.unlock();
    Ranks side;
    std::ranges::copy_if(*all, std::back_inserter(side),
                         [=](const ScoreData& row) { return Utils::isBlue(row.eid) == isOwnSide; });
    return side;
}

void NetDataCache::clearRankData() {
    std::scoped_lock hold(lock_);
    rankListData_ = rank5V5ListData_ = std::make_shared<Ranks>();
}

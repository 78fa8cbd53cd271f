#pragma once
#include "game/core/Singleton.h"
#include "game/net/HerosList.h"

/// Where the network worker leaves what the battle socket brought, for the match to take in its next frame.
class NetDataCache : public Singleton<NetDataCache> {
public:
    void InsertNetData(std::shared_ptr<const HerosList> data) {
        std::scoped_lock hold(lock);
        dataCache.push_back(std::move(data));
    }
    /// All frames that came, oldest first.
    std::vector<std::shared_ptr<const HerosList>> GetNetData() {
        std::scoped_lock hold(lock);
        return std::exchange(dataCache, {});
    }
    void clearNetData() { GetNetData(); }

private:
    std::mutex lock;
    std::vector<std::shared_ptr<const HerosList>> dataCache;
};

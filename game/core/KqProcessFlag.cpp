/*
 * Looks up counters by key and raises them.
 */
#include "game/core/KqProcessFlag.h"

KqProcessItem& KqProcessFlag::getKqProcessItemOfKey(const std::string& key) {
    const auto item = flagMap_.find(key);
    if (item != flagMap_.end()) return item->second;
    Game::current().log().error("获取标记时出差 不存在" + key);
    // The next unknown key overwrites this, so a reference to it should not be kept.
    return unknown_ = {T_NULL, 0, key};
}

void KqProcessFlag::AddValueOfKey(const std::string& key) { getKqProcessItemOfKey(key).addValue(); }

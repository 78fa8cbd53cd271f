#include "game/core/KqProcessFlag.h"

static void tellMissing(const std::string& key) { Game::current().log().error("获取标记时出差 不存在" + key); }

KqProcessItem KqProcessFlag::getKqProcessItemOfKey(const std::string& key) const {
    const auto item = flagMap_.find(key);
    if (item != flagMap_.end()) return item->second;
    tellMissing(key);
    return {T_NULL, 0, key};
}

void KqProcessFlag::AddValueOfKey(const std::string& key) {
    const auto item = flagMap_.find(key);
    if (item == flagMap_.end())
        tellMissing(key);
    else
        item->second.addValue();
}

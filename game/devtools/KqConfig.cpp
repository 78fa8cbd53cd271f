#include "game/devtools/KqConfig.h"

#include "engine/base/Files.h"
#include "game/platform/AdsManager.h"

bool KqConfigInterface::toFile() const {
    return Game::current().part<Files>().replace("kqConfigData/vantra_" + edition_var + ".txt", toJson());
}

void TestJsonItem::printMessage() const { Game::current().log().error("a" + a + ":" + kqname); }

void KqConfigManager::Check(std::string_view configData) {
    Log& log = Game::current().log();
    const auto config = record::decode<KqConfigItem>(configData);
    if (!config) return log.error("配置出错");
    const int count = config->AD_INSERT_AD_OF_GAME_OVER_COUNT;
    AdsManager::Instance()->insertScreenIntervalNew = count;
    log.error("插屏广告次数为" + std::to_string(count));
}

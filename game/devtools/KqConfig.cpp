/*
 * Writes developer settings to a file and applies the number of matches between ads from such a
 * text.
 */
#include "game/devtools/KqConfig.h"

#include "engine/base/Files.h"
#include "game/devtools/tell.h"
#include "game/platform/AdsManager.h"

bool KqConfigInterface::toFile() const {
    // Edition "1.0" gives "kqConfigData/vantra_1.0.txt".
    return Game::current().part<Files>().replace("kqConfigData/vantra_" + edition_var + ".txt", toJson());
}

void TestJsonItem::printMessage() const { tell("a" + a + ":" + kqname); }

void KqConfigManager::Check(std::string_view configData) {
    const auto config = record::decode<KqConfigItem>(configData);
    // Returns before the ads manager is touched, so its previous interval stays in force.
    if (!config) return tell("配置出错");
    const int count = config->AD_INSERT_AD_OF_GAME_OVER_COUNT;
    AdsManager::Instance()->insertScreenIntervalNew = count;
    tell("插屏广告次数为" + std::to_string(count));
}

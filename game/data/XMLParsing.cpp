/*
 * Fetches an XML document from the price server and copies its numbers into the profile. Init
 * starts the download, which hands the reply to UpdateLinks.
 */
#include "game/data/XMLParsing.h"

#include <pugixml.hpp>

#include "engine/base/Parse.h"
#include "engine/device/DeviceFacts.h"
#include "engine/net/Get.h"
#include "game/core/Settings.h"
#include "game/core/SingletonMade.h"
#include "game/data/UserDataManager.h"

template class Singleton<XMLParsing>;

namespace {

struct Price {
    const char* element;
    int UserDataManager::*field;
};
// Pairs each element with the profile field that it sets. The order counts, as reading stops at
// the first bad price.
constexpr Price prices[]{
    {"DIAMOND_VIDEO", &UserDataManager::diamondVideo},
    {"DIAMOND_VIDEO_DAILY", &UserDataManager::diamondVideoDaily},
    {"DIAMOND_REVIVE", &UserDataManager::diamondRevive},
    {"COIN_REVIVE", &UserDataManager::coinRevive},
    {"DIAMOND_GAMEOVER", &UserDataManager::diamondGameOver},
    {"COIN_GAMEOVER", &UserDataManager::coinGameOver},
    {"REWARD_TYPE", &UserDataManager::rewadType},
};

}  // namespace

void XMLParsing::Init() {
    const std::string server = Settings::shared().text("price server");
    if (!server.empty() && game().part<DeviceFacts>().isOnline(server))
        run(XML_DownloadnData(server + "/Qv/Vantras/Game_Config.xml"));
}

Routine XMLParsing::XML_DownloadnData(std::string xmlLink) {
    Get document(std::move(xmlLink));
    co_await document;
    UpdateLinks(document.reply().body);
}

// An empty reply fails to load and changes nothing.
void XMLParsing::UpdateLinks(const std::string& document) {
    pugi::xml_document xml;
    if (!xml.load_string(document.c_str())) return game().log().info("Something is wrong");
    for (const pugi::xml_node links : xml.child("DATA").children("LINKS"))
        for (const auto& [element, field] : prices) {
            int price;
            // Prices are set one by one and not taken back: if COIN_REVIVE is missing or negative,
            // the three before it are already new, and the rest keep their values.
            if (!parse(links.child(element).text().get(), price) || price < 0)
                return game().log().info("Error Updating Links : no number in " + std::string(element));
            profile().*field = price;
        }
}

/*
 * Builds a text id from the prop's number, with a prefix that depends on the prop's type.
 */
#include "game/ui/text/PropText.h"

#include "game/data/ActivityConstant.h"
#include "game/data/props/PropDicDataManager.h"
#include "game/ui/text/LanguageManager.h"

std::string propText(int prop) {
    const int type = PropDicDataManager::Instance()->getPropDicItemOfKey(prop).propType;
    // Ending here avoids a lookup that could show the placeholder for a missing text.
    if (type == 0) return "";
    const bool isHero = type == ActivityConstant::SKIN_ROLE_TYPE || type == ActivityConstant::SKIN_PROP_TYPE;
    return text(isHero ? "skin_name_{skin.id}"_tids(prop) : "exchange_item_{integral_config.propId}"_tids(prop));
}

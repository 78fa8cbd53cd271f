/*
 * Keeps the selected hero and its artwork number in memory and writes changes through to the save,
 * while ownership is read from the save at each question. `loadHeroes` has to run first, or the
 * getters return their defaults.
 */
#include "game/data/heroes/OwnHeroes.h"

#include "game/core/NativeDataManager.h"
#include "game/data/live/NewPlayerCard.h"
#include "game/data/skills/LoadSkill.h"
static std::string lockKey(int skinId) { return "skinIdlock" + std::to_string(skinId); }

void OwnHeroes::loadHeroes() {
    m_nCurSkinId_ = saved().getSkinId(1);
    m_nResSkinId_ = saved().getResSkinId(1);
    setUnlockSkinId(1, true);  // everybody has the first hero
}

void OwnHeroes::setSkinId(int skinId) {
    m_nCurSkinId_ = skinId;
    saved().saveSkinId(skinId);
}

void OwnHeroes::SetSkinResID(int id) {
    if (id == m_nResSkinId_) return;
    m_nResSkinId_ = id;
    saved().saveResSkinId(id);
}

// While the card is open, a hero whose `buy` is 1 counts as unlocked without anything being saved,
// so it is locked again when the card closes unless the player owns it.
bool OwnHeroes::getIsUnlockSkinId(int skinId) const {
    constexpr int forCoins = 1;
    const bool lends = NewPlayerCard::Instance()->GetNewCardIsOpen();
    const SkinItemConfig* skin = lends ? LoadSkill::getSkinItemConfigOfKey(skinId) : nullptr;
    return (skin && skin->buy == forCoins) || getIsUnlockSkinIdNeedLogic(skinId);
}

bool OwnHeroes::getIsUnlockSkinIdNeedLogic(int skinId) const { return saved().getSkinUnlock(lockKey(skinId), false); }
void OwnHeroes::setUnlockSkinId(int skinId, bool isUnlock) { saved().saveSkinState(lockKey(skinId), isUnlock); }

void OwnHeroes::clearSkinData() {
    setSkinId(1);
    for (const SkinItemConfig& skin : LoadSkill::getSkinConfigList()) setUnlockSkinId(skin.id, false);
}

#pragma once
#include <array>
#include <optional>
#include <string>
#include <vector>

#include "game/core/Singleton.h"
#include "game/core/text/Record.h"
#include "game/data/heroes/SkinItemConfig.h"

/// A skin that a hero can wear. It is itself a hero, and is owned like one.
struct HeroSkinNexusItem {
    int hero_id = 0;
    int skin_hero_id = 0;
    bool _new = false;  ///< not yet seen by the player

    bool isHasSkin() const;

    // Kept for others: the game itself calls none of these
    int getCurHeroSta() const;
};

/// A hero with its skins.
struct HeroSkinSystem {
    int hero_id = 0;
    std::vector<HeroSkinNexusItem> skinList;
    bool _new = false;  ///< one of its skins is new

    bool isHasHero() const;
    bool isHasSkin(int skin_id) const;
    const HeroSkinNexusItem* getSkinItem(int skin_id) const;
    std::string getMessage() const;

    // Kept for others: the game itself calls none of these
    int getCurSkinSta() const;
};

/// A hero as the profile sync sends it.
struct SkinData {
    int id = 0;
    int unlock = 0;  ///< 1: the player has it
    WIRE(id, unlock)
};

/// Knows which heroes the player owns, how to get the others, which skins belong to which hero, and what is new.
class HeroSkinManager : public Singleton<HeroSkinManager> {
public:
    // States of a hero
    static constexpr int HERO_SKIN_STA_LOCK = -2;
    static constexpr int HERO_SKIN_STA_UNLOCK = -1;
    static constexpr int HERO_SKIN_STA_LIMIT = 4;  ///< lent by the new-player card
    // Ways to get a hero, as in `SkinItemConfig::buy`; any other way is HERO_SKIN_STA_OTHER
    static constexpr int HERO_SKIN_STA_LOGIN = 0;
    static constexpr int HERO_SKIN_STA_COIN = 1;
    static constexpr int HERO_SKIN_STA_DIAMOND = 2;
    static constexpr int HERO_SKIN_STA_FIRST_PAY = 3;
    static constexpr int onSale = 4;  ///< sold for real money, for some days
    static constexpr int HERO_SKIN_STA_PIECE = 6;
    static constexpr int HERO_SKIN_STA_DOUBLE_DENIER = 7;
    static constexpr int HERO_SKIN_STA_DOUBLE_SCORE = 8;
    static constexpr int HERO_SKIN_STA_OTHER = 1000;

    static constexpr int NORMAL_SPRITE_TYPE = 1, BIG_SPRITE_TYPE = 2;

    void initData() { initSkinItemSystem(); }
    /// Loads which skins belong to which hero, once.
    void initSkinItemSystem();

    static int GetHeroSta(int hero_id);
    static int GetHeroOrigin(int hero_id);
    /// For an unknown hero the first one, unlike in `ConditionManager`.
    static const SkinItemConfig* getSkinItemConfig(int hero_skin_id);

    std::vector<HeroSkinSystem>& skinSystemList() { return skinSystemList_; }
    HeroSkinSystem* getSkinSystem(int hero_id);
    HeroSkinNexusItem* getSkinNexus(int skin_id);
    bool isHasHero(int hero_id);
    bool isHasSkin(int hero_id, int skin_id);

    /// Buys a hero for coins or diamonds and selects it. False if the player cannot afford it.
    bool buyHero(const SkinItemConfig& hero);
    /// Puts on a skin if the player owns it.
    bool setSelectHeroSkin(int hero_id, int skin_id);
    /// Marks a skin and its hero as new until the player has seen them.
    void SetHeroSkinNew(int skin_id);

    /// Lists all heroes and the owned ones, for developers.
    std::string getMessage() const;

    // Kept for others: the game itself calls none of these
    /// For tests: every hero, without skins.
    void initSkinHeroSystem();
    int HeroHasNum() const;
    int HeroNoNum() const { return static_cast<int>(skinSystemList_.size()) - HeroHasNum(); }
    /// Width and height of a hero's cell, then of a skin's cell; zeros for an unknown sprite type.
    static std::array<int, 4> GetSpriteWDByHero(int spriteType);

private:
    std::vector<HeroSkinSystem> skinSystemList_;
};

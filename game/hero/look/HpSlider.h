#pragma once
#include <vector>

#include "engine/object/Component.h"
#include "game/core/Singleton.h"
#include "game/hero/PlayerEvent.h"

class Camera;
class Label;
class Sprite;
class Widget;

/// The bar that floats over a hero: its name, its health in cells, what a hit has just cost, its shield points, and how
/// many it has beaten. It changes when the hero's health does, and is as long as there is health to lose.
class HpSlider final : public Component {
public:
    static Fields fields();

    /// Stays over that hero from now on.
    void ShowSlider(PlayerEvent& owner);
    void showWifi(bool shown);  ///< that the link is weak
    void onFrame() override;
    void RefreshKillCount(int count);  ///< none leaves what is there
    void setName(std::string_view name);
    /// Its hero has beaten the player, who sees by that name who it was, and knows it again.
    void boast();

private:
    friend class HpSliderManager;
    void refresh();
    void goDown();
    void showBlood(float hp, float most);
    void lay(float most, float blue);
    void dye();
    static void divide(Object& over, int cells, float width, float height);

    Ref<PlayerEvent> owner_;
    Ref<Label> Label_Name;
    Ref<Sprite> Panel_Blood, Texture_Bg, Texture_Bg1, Panel_blue_blood, Texture_blue_bg;
    Ref<Object> Texture_Fg, Texture_blue_fg;  // the lines between the cells
    Ref<Object> Sprite_Wifi, Lv;
    float blood_ = 0, most_ = -1, blue_ = -1;  // as shown now
    float height_ = 0;                         // over the feet of one who has not grown
    bool isShown_ = true;
};

/// A plate of the interface with something to read on it, which no name below may shine through.
class CoversNames final : public Component {
public:
    void onEnable() override;
    void onDisable() override;
    bool covers(const HpSlider& bar) const;

private:
    Ref<Widget> plate_;
};

/// Has a bar for every hero, on the lowest layer of the interface.
class HpSliderManager : public Shared<HpSliderManager> {
public:
    HpSliderManager();

    void ShowHpSlider(PlayerEvent& owner);
    /// None when it has no bar.
    HpSlider* find(const Object& owner) const;
    void HideHp(const Object& owner) { setShown(owner, false); }
    void ShowHp(const Object& owner) { setShown(owner, true); }
    void setShown(const Object& owner, bool shown);
    void fade(const Object& owner, float alpha, float seconds);

private:
    friend class CoversNames;
    void place();
    void putOverHeads(const Camera& camera);
    bool isCovered(const HpSlider& bar) const;

    std::vector<Ref<HpSlider>> bars_;
    std::vector<const CoversNames*> covers_;
};

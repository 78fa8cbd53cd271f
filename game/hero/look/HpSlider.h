#pragma once
#include <vector>

#include "engine/object/Component.h"
#include "game/core/Singleton.h"
#include "game/hero/PlayerEvent.h"

class Camera;
class Label;
class Sprite;
class Widget;

/// The bar over a hero: its name, its health in cells, what a hit has just taken, its shield points, and how many
/// others it has beaten. The more health a hero can have, the longer the bar.
class HpSlider final : public Component {
public:
    static Fields fields();

    /// Belongs to that hero from now on, and floats over it.
    void ShowSlider(PlayerEvent& owner);
    void showWifi(bool shown);  ///< a sign for a bad link
    void onFrame() override;
    void RefreshKillCount(int count);  ///< 0 changes nothing
    void setName(std::string_view name);
    /// Its hero has beaten the player: the name grows for a moment and stays red, so that the player recognizes it.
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
    float height_ = 0;                         // above the feet, for a hero of the smallest size
    bool isShown_ = true;
};

/// For a plate of the interface with text on it. Heroes' names do not shine through, but are hidden below it.
class CoversNames final : public Component {
public:
    void onEnable() override;
    void onDisable() override;
    bool covers(const HpSlider& bar) const;

private:
    Ref<Widget> plate_;
};

/// Keeps a bar for every hero, on the lowest layer of the interface.
class HpSliderManager : public Shared<HpSliderManager> {
public:
    HpSliderManager();

    void ShowHpSlider(PlayerEvent& owner);
    /// Null if that hero has no bar.
    HpSlider* find(const Object& owner) const;
    /// The name of another player's hero grows, see `HpSlider::boast`.
    void boast(std::int64_t entity) const;
    void setShown(const Object& owner, bool shown);
    void fade(const Object& owner, float alpha, float seconds);
    /// Puts each bar over its hero, and removes the bars of heroes that are gone.
    void place();

    // Kept for others: the game itself calls none of these
    void HideHp(const Object& owner) { setShown(owner, false); }
    void ShowHp(const Object& owner) { setShown(owner, true); }

private:
    friend class CoversNames;
    void putOverHeads(const Camera& camera);
    bool isCovered(const HpSlider& bar) const;

    std::vector<Ref<HpSlider>> bars_;
    std::vector<const CoversNames*> covers_;
};

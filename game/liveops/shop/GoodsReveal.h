#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/data/props/PropVarDataManger.h"

/// Shows the player what was just swapped for points: it stands in the light for a moment and whirls into the bag, egg
/// coins into the machine. Nothing depends on it: by then the player has it.
class GoodsReveal : public Component {
public:
    static auto fields() {
        return Fields{child("light", &GoodsReveal::light_),
                      child("heroSp", &GoodsReveal::prize_),
                      child("heroSp/picture", &GoodsReveal::picture_),
                      child("heroSp/skin_piece_num", &GoodsReveal::count_),
                      child("bag/skin", &GoodsReveal::skin_),
                      child("bag/eggActivityBtn", &GoodsReveal::machine_)};
    }

    /// Money is not shown here: it flies into the purse. A hero has a feast of its own.
    void show(PropVarDataItem prize);

private:
    Routine whirl();

    Ref<Object> light_, prize_, skin_, machine_;
    Ref<Sprite> picture_;
    Ref<Label> count_;
};

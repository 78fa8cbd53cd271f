#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/data/props/PropVarDataManger.h"

/// Shows what the player has just bought for points: it appears in the light for a moment, and then whirls into the
/// bag, or egg coins into the machine. This is only for show: the player already owns it.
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

    /// Ignores money, which flies into the purse instead. Heroes are celebrated by `HeroFeast`.
    void show(PropVarDataItem prize);

private:
    Routine whirl();

    Ref<Object> light_, prize_, skin_, machine_;
    Ref<Sprite> picture_;
    Ref<Label> count_;
};

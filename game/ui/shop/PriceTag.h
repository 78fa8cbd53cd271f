#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/layout/SideBySide.h"

/// The button below an item, `prefab/store/Price`: shows its price, or another way to get it. A price is green while
/// the player can afford it and white otherwise, and follows every change of the player's money.
///
///     stand.at<PriceTag>("buy").ask(ActivityConstant::PROP_DIAMOND_ID, 60);
///     stand.at<PriceTag>("Free_button").say(PriceTag::next, text("buy_label_free"_tid), "film"_picture);
class PriceTag : public Component {
public:
    static auto fields() {
        return Fields{child(".", &PriceTag::ground_), child("what", &PriceTag::row_),
                      child("what/icon", &PriceTag::icon_), child("what/text", &PriceTag::text_)};
    }
    /// `next` is orange. Each screen has only one such button: the one to press next.
    enum Look { next, now, choice, special, dear };

    /// Shows a price in a prop of "CSV/prop_config": coins, diamonds or points.
    void ask(int prop, int price);
    /// Shows a text, with an icon if one is given.
    void say(Look look, std::string_view text, PictureName icon = {});

    void onFrame() override;

private:
    bool canBePaid() const;
    void dress(Look look);

    Ref<Sprite> ground_, icon_;
    Ref<SideBySide> row_;
    Ref<Label> text_;
    int prop_ = 0, price_ = 0;  // 0: no price
    std::optional<Look> look_;
};

#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"

/// The button below something that can be had, `prefab/store/Price`: says what it costs, or what else brings it. A
/// price is green while the player can pay it and white until then, whatever happens to the purse meanwhile.
///
///     stand.at<PriceTag>("buy").ask(ActivityConstant::PROP_DIAMOND_ID, 60);
///     stand.at<PriceTag>("Free_button").say(PriceTag::next, text("buy_label_free"_tid), "film"_picture);
class PriceTag : public Component {
public:
    static auto fields() {
        return Fields{child(".", &PriceTag::ground_), child("what/icon", &PriceTag::icon_),
                      child("what/text", &PriceTag::text_)};
    }
    /// The only orange one of a screen is what to press next.
    enum Look { next, now, choice, special, dear };

    /// It costs so many of a prop of "CSV/prop_config": coins, diamonds, points.
    void ask(int prop, int price);
    /// Without an icon there is only the text.
    void say(Look look, std::string_view text, PictureName icon = {});

    void onFrame() override;

private:
    bool canBePaid() const;
    void dress(Look look);

    Ref<Sprite> ground_, icon_;
    Ref<Label> text_;
    int prop_ = 0, price_ = 0;  // 0: it has none
    std::optional<Look> look_;
};

/*
 * Fills a button in one of two modes, told apart by `prop_`. With a price, the prop and amount are
 * stored and compared with what the player holds on every frame. With a plain text, `prop_` is 0,
 * which stops the comparison and leaves the look as given. Both modes end in `dress`, which
 * applies the colours.
 */
#include "game/ui/shop/PriceTag.h"

#include "game/data/props/PropVarDataManger.h"

static const Registered<PriceTag> registered{"PriceTag"};

void PriceTag::ask(int prop, int price) {
    prop_ = prop;
    price_ = price;
    icon_->object().show();
    icon_->setPicture("{prop_config.propSprite}"_pictures(PropVarDataItem{.propId = prop}.GetPropDicItem().propSprite));
    text_->setNumber(price);
    row_->layOut();
    dress(canBePaid() ? now : dear);
}

void PriceTag::say(Look look, std::string_view text, PictureName icon) {
    prop_ = 0;
    icon_->object().setActive(!icon.empty());
    if (!icon.empty()) icon_->setPicture(icon);
    text_->setText(text);
    row_->layOut();
    dress(look);
}

// A prop for which the player has no entry cannot be paid, even at a price of 0. Holding exactly
// the price is enough.
bool PriceTag::canBePaid() const {
    const PropVarDataItem* held = PropVarDataManger::Instance()->GetPropVarDataItemOfPropId(prop_);
    return held && held->propNum >= price_;
}

void PriceTag::onFrame() {
    if (prop_ != 0) dress(canBePaid() ? now : dear);
}

void PriceTag::dress(Look look) {
    struct Dress {
        PictureName ground;
        Colour text, shade;
    };
    constexpr auto hex = [](std::uint32_t colour) { return Colour::hex(colour); };
    static constexpr Colour white, ink = hex(0x3b5573), none = Colour::hex(0, 0);
    // The order must match `Look`, whose value is the index: `now` is 1 and gets the green button,
    // `dear` is 4 and gets the white one.
    static constexpr Dress dresses[]{{"button_orange"_picture, white, hex(0xb45c00)},
                                     {"button_green"_picture, white, hex(0x23822c)},
                                     {"button_blue"_picture, white, hex(0x1a6cb4)},
                                     {"button_purple"_picture, white, hex(0x6230b4)},
                                     {"button_white"_picture, ink, none}};
    // While a price is shown this is called on every frame, so an unchanged look ends here.
    // `look_` starts empty, so the first call always sets the colours.
    if (look_ == look) return;
    look_ = look;
    ground_->setPicture(dresses[look].ground);
    text_->setTint(dresses[look].text);
    text_->setShadowColour(dresses[look].shade);
    text_->setOutlineColour(dresses[look].shade);
}

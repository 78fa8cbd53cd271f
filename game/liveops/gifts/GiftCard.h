#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/controls/Button.h"

/// A gift for a certain day, inside the frame of its panel: coins, diamonds, egg coins or a hero. A tap on a
/// hero explains its skills.
class GiftCard : public Component {
public:
    static Fields fields();

    /// The server's numbers for the kinds of gifts.
    enum Kind { coins = 1, diamonds, hero, eggCoins };
    void show(Kind kind, int count);
    void showHero(int heroId);

    enum State { locked, ready, taken };
    /// `isNext` makes the button orange. Only one button of a panel is: the one to press next.
    void setState(State state, bool isNext = true);

    Button& button() const { return *button_ok; }
    /// The object from which the prize flies into the purse.
    Object& prize() const;

private:
    Ref<Label> name_, count_, hps_;
    Ref<Sprite> gold_, herosprite_;
    Ref<Button> button_ok;
    Ref<Object> diamond_, hero_, skills_, tips_, button_complete, button_disable;
};

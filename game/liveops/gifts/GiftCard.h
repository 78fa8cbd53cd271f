#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/controls/Button.h"

/// A gift that waits for its day, in whatever frame a panel gives it: coins, diamonds, egg coins or a hero, who
/// explains what it can do as long as it is touched.
class GiftCard : public Component {
public:
    static Fields fields();

    /// As the server numbers them.
    enum Kind { coins = 1, diamonds, hero, eggCoins };
    void show(Kind kind, int count);
    void showHero(int heroId);

    enum State { locked, ready, taken };
    /// The only orange button of a panel is the one to press next.
    void setState(State state, bool isNext = true);

    Button& button() const { return *button_ok; }
    /// What a prize flies out of.
    Object& prize() const;

    void onCreate() override;

private:
    void explain(Object&, bool isTouched) { tips_->setActive(isTouched); }

    Ref<Label> name_, count_, hps_;
    Ref<Sprite> gold_, herosprite_;
    Ref<Button> button_ok;
    Ref<Object> diamond_, hero_, skills_, tips_, button_complete, button_disable;
};

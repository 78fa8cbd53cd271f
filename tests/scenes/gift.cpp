/*
 * Counts presses at once but coins only on arrival. A press runs take, which starts a sendCoin
 * routine of its own, so several coins can be in the air together; each adds itself to coins_ when
 * its flight ends. Closing runs fadeAway, which ends the whole object.
 */
#include "engine/motion/Tween.h"
#include "engine/object/World.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "tests/scenes/Scene.h"

/// Gives a coin for every press, which flies into the purse and counts once it is there.
class DailyGift final : public Component {
public:
    static auto fields() { return Fields{field("purse", &DailyGift::purse_), field("coins", &DailyGift::coins_)}; }
    static auto actions() { return Actions{action("take", &DailyGift::take), action("close", &DailyGift::close)}; }

    void onCreate() override { showCoins(); }

private:
    void take(Object& button);
    void close() { run(fadeAway()); }
    void showCoins() { purse_->at<Label>("text").setNumber(coins_); }
    Routine sendCoin(vec3 from);
    Routine fadeAway();

    Ref<Object> purse_;
    // Listed in fields(), so it need not start at 0; onCreate therefore shows it before the first
    // press.
    int coins_ = 0;
    int presses_ = 0;
};

static const Registered<DailyGift> registered{"DailyGift"};

void DailyGift::take(Object& button) {
    ++presses_;
    button.at<Label>("text").setText("Pressed " + std::to_string(presses_) + "×");
    run(sendCoin(button.transform().worldPosition()));
}

// The start is taken by value, because the routine lives on after take has returned.
Routine DailyGift::sendCoin(vec3 from) {
    Object& coin =
        addSprite(object(), "coin"_picture, vec2(58)).object();  // the last child flies above everything else
    coin.transform().setWorldPosition(from);

    Object& icon = purse_->at("icon");
    FlyTween& flight = flyTo(coin, icon, 0.6f);
    flight.arc = 0.3f;
    // Whatever follows waits for the landing, so the purse never shows a coin that is still on its
    // way.
    co_await tweenEnd(flight);
    coin.destroy();
    ++coins_;
    showCoins();
    // The icon jumps to 1.3 times its size and shrinks back within 0.2 seconds.
    icon.transform().setScale(1.3f);
    scaleTo(icon, vec3(1), 0.2f);
}

Routine DailyGift::fadeAway() {
    // Destroying comes after the wait, or there would be nothing left to fade.
    co_await fadeOut(object(), 0.2f);
    object().destroy();
}

int main(int count, char** arguments) {
    return showScene(count, arguments, [](Game& game) { putScene(game, "gift.xml"); });
}

/*
 * Shows the page of widgets and brings it to life. `onCreate` connects the volume slider, copies a
 * row for each hero into the list and switches one button off; from then on the page only reacts
 * to its actions and to the slider.
 */
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/controls/Button.h"
#include "engine/widget/controls/Slider.h"
#include "engine/widget/layout/Grid.h"
#include "tests/scenes/Scene.h"

/// Fills the list of heroes and reacts to the buttons of the page.
class WidgetPage final : public Component {
public:
    // Ties names to private methods, so that the page can call them by name. `count` takes the
    // pressed button, as it writes on it.
    static auto actions() {
        return Actions{action("count", &WidgetPage::count), action("ask", &WidgetPage::ask),
                       action("offer", &WidgetPage::offer), action("close", &WidgetPage::close)};
    }

    void onCreate() override;

private:
    void showVolume(float volume) { object().at<Slider>("heroes/progress").setValue(volume); }
    // Raised before it is shown, so the first tap reads 1. Buttons that share this action share
    // the count.
    void count(Object& button) { button.at<Label>("text").setNumber(++taps_); }
    void ask() { object().at("dialog").show(); }
    void offer() { object().at("offer").show(); }
    void close() {
        object().at("dialog").hide();
        object().at("offer").hide();
    }

    int taps_ = 0;
};

static const Registered<WidgetPage> registered{"WidgetPage"};

void WidgetPage::onCreate() {
    // Moving this slider moves the progress bar in the list of heroes too.
    object().at<Slider>("settings/volumeSlider").changed.add(*this, &WidgetPage::showVolume);
    Object& rows = object().at("heroes/list/view/rows");
    for (PictureName hero : {"fox"_picture, "wolf"_picture, "frog"_picture, "bear"_picture, "lion"_picture,
                             "ghost"_picture, "cat"_picture}) {
        // The copy goes straight into `rows`, and its parts are then found by name inside the
        // copy.
        Object& row = *game().part<Templates>().copy("prefab/widgets/ListRow"_template, &rows);
        row.get<Sprite>()->setSize({310, 80});
        addSprite(row, hero, vec2(58)).transform().setPosition({-112, 2, 0});
        row.at<Label>("text").setText(hero);
    }
    // Only after the loop, when all rows are there to be placed.
    rows.get<Grid>()->layOut();
    object().at<Button>("buttons/party").setEnabled(false);
}

int main(int count, char** arguments) {
    return showScene(count, arguments, [](Game& game) { putScene(game, "widgets.xml"); });
}

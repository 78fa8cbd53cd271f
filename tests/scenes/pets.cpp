/*
 * Keeps the names of the taken pets in taken_ and derives everything else from it: which buttons
 * work, which rows the filter leaves, the count and the progress. onCreate brings the widgets in
 * line with that list, take adds to it and updates them, and filter only hides or shows rows.
 */
#include <algorithm>

#include "engine/draw/world/Particles.h"
#include "engine/motion/Tween.h"
#include "engine/widget/Label.h"
#include "engine/widget/Tweens.h"
#include "engine/widget/controls/Button.h"
#include "engine/widget/controls/Slider.h"
#include "engine/widget/controls/Toggle.h"
#include "engine/widget/layout/Grid.h"
#include "engine/widget/layout/ScrollView.h"
#include "tests/scenes/Scene.h"

/// Lets the player take pets, and shows how many are taken.
class PetPanel final : public Component {
public:
    static auto fields() { return Fields{field("taken", &PetPanel::taken_)}; }
    static auto actions() { return Actions{action("take", &PetPanel::take), action("close", &PetPanel::close)}; }

    void onCreate() override;

private:
    void filter(bool onlyMine);
    void take(Object& button);
    void close() { run(fadeAway()); }
    Routine fadeAway();

    bool isTaken(const Object& row) const { return std::ranges::count(taken_, row.name()) > 0; }
    // Needs at least one row, as it divides by their number; 3 taken of 12 give 0.25.
    float progress() const { return static_cast<float>(taken_.size()) / static_cast<float>(rows_->children().size()); }
    void showCount();

    // Rows need names of their own, since two with the same name would count as taken together. A
    // name enters once, because its button is disabled from then on.
    std::vector<std::string> taken_;  // by the names of their rows
    Ref<Object> rows_;
};

static const Registered<PetPanel> registered{"PetPanel"};

void PetPanel::onCreate() {
    // Comes first, as progress, showCount and filter all go through rows_.
    rows_ = object().child("frame/list/view/rows");
    for (const Object* row : rows_->children()) row->at<Button>("take").setEnabled(!isTaken(*row));
    object().at<Toggle>("frame/mine").changed.add(*this, &PetPanel::filter);
    object().at<Slider>("frame/progress").setValue(progress());
    showCount();
}

void PetPanel::filter(bool onlyMine) {
    // Hidden rows leave gaps, so the grid is laid out again, and the view returns to its start
    // because the list may now be much shorter. Taking a pet needs no new filtering: while only
    // taken rows show, their buttons are all disabled.
    for (Object* row : rows_->children()) row->setActive(!onlyMine || isTaken(*row));
    rows_->get<Grid>()->layOut();
    object().at<ScrollView>("frame/list/view").resetPosition();
}

void PetPanel::take(Object& button) {
    // The button must be a direct child of its row, whose name is stored. This precedes progress
    // and showCount, which read the new size.
    taken_.push_back(button.parent()->name());
    button.get<Button>()->setEnabled(false);

    Particles& stars = object().at<Particles>("frame/stars");
    stars.transform().setWorldPosition(button.transform().worldPosition());
    stars.play();

    slideTo(object().at<Slider>("frame/progress"), progress(), 0.5f);
    showCount();
}

void PetPanel::showCount() {
    const std::string count = std::to_string(taken_.size()) + " of " + std::to_string(rows_->children().size());
    object().at<Label>("frame/count").setText(count);
}

Routine PetPanel::fadeAway() {
    co_await fadeOut(object(), 0.3f);
    // Hidden first, or the panel would flash up again when its alpha returns to 1.
    object().hide();
    object().transform().setAlpha(1);  // for the next time
}

int main(int count, char** arguments) {
    return showScene(count, arguments, [](Game& game) { putScene(game, "pets.xml"); });
}

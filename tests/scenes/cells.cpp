/*
 * Shows two lists built by Cells, which takes a vector of values and a function that fills one
 * cell from one value. CellsPage hands over both when it is created; after that, a pressed row
 * removes itself through remove, and the action "shuffle" draws new faces for the wall.
 */
#include "engine/widget/layout/Cells.h"

#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/controls/Button.h"
#include "engine/widget/layout/Grid.h"
#include "tests/scenes/Scene.h"

/// Long lists that open at once, since only visible cells are made at first: a thousand rows that vanish when pressed,
/// and a wall of heroes that can be shuffled.
class CellsPage final : public Component {
public:
    static auto fields() { return Fields{child("rows", &CellsPage::rows_), child("heroes", &CellsPage::heroes_)}; }
    static auto actions() { return Actions{action("shuffle", &CellsPage::shuffle)}; }

    void onCreate() override {
        std::vector<int> numbers;
        for (int i = 1; i <= 1000; ++i) numbers.push_back(i);
        rows_->at<Cells>("view/cells").show(numbers, [this](Object& row, int number) {
            row.at<Label>("text").setText("Row " + std::to_string(number));
            // Connected while the row is filled, so a row gets its handler along with its text.
            row.get<Button>()->clicked.add(*this, &CellsPage::remove);
        });
        shuffle();
    }

private:
    // The grid is fetched through the row's parent, so this must come before the row is destroyed.
    // Laying out again closes the gap.
    void remove(Object& row) {
        Grid& grid = *row.parent()->get<Grid>();
        row.destroy();
        grid.layOut();
    }
    // Serves both for the first filling and for the action, as it hands over a whole new list each
    // time.
    void shuffle() {
        constexpr std::array faces{"fox"_picture,   "wolf"_picture, "frog"_picture, "bear"_picture, "lion"_picture,
                                   "ghost"_picture, "cat"_picture,  "gem"_picture,  "gift"_picture, "egg"_picture};
        std::vector<PictureName> all;
        // Each draw is independent, so 400 cells share ten faces and neighbours may look alike.
        for (int i = 0; i < 400; ++i) all.push_back(game().random().any(faces));
        heroes_->at<Cells>("view/cells").show(all, [](Object& cell, PictureName face) {
            cell.at<Sprite>("face").setPicture(face);
        });
    }

    Ref<Object> rows_, heroes_;
};

static const Registered<CellsPage> registered{"CellsPage"};

int main(int count, char** arguments) {
    return showScene(count, arguments, [](Game& game) { putScene(game, "cells.xml"); });
}

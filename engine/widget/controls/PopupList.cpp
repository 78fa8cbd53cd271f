/*
 * Shows the current value in a label and opens a list of rows to choose another. A tap calls
 * `open()`, which copies the list template and lets `fill()` add and place one row for each item.
 * A click on a row goes through `choose()` to `setValue()`, which updates the label, sends
 * `changed` and runs the action. `list_` tells whether the list is open, and disabling the widget
 * closes it.
 */
#include "engine/widget/controls/PopupList.h"

#include "engine/object/Game.h"
#include "engine/object/Template.h"
#include "engine/widget/Label.h"
#include "engine/widget/Panels.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/controls/Button.h"

static const Registered<PopupList> registered{"popupList"};

Fields PopupList::fields() {
    return Fields{TouchArea::fields(),
                  field("items", &PopupList::items_),
                  field("value", &PopupList::value_),
                  field("list", &PopupList::listTemplate_),
                  field("row", &PopupList::rowTemplate_),
                  field("label", &PopupList::label_)};
}

void PopupList::onCreate() {
    if (!label_) label_ = object().getInChildren<Label>();
    if (label_) label_->setText(value_);
}

void PopupList::setValue(std::string_view value) {
    // Choosing the current value again sends no signal and runs no action.
    if (value == value_) return;
    value_ = value;
    if (label_) label_->setText(value);
    changed(value_);
    act();
}

void PopupList::open() {
    // Without items there is nothing to choose, so no list opens.
    if (isOpen() || items_.empty()) return;
    list_ = game().part<Templates>().copy(listTemplate_, &object());
    if (!list_) return;
    // A tap anywhere else only closes the list.
    const Object* elsewhere = list_->child("elsewhere");
    if (Button* button = elsewhere ? elsewhere->get<Button>() : nullptr) button->clicked.add(*this, &PopupList::close);
    fill();
}

/// Places the list below the value if there is room on the screen, otherwise above it, otherwise over it.
void PopupList::fill() {
    std::vector<Object*> rows;
    vec2 size{0};
    for (const std::string& item : items_) {
        Object* row = game().part<Templates>().copy(rowTemplate_, list_.get());
        Button* button = row ? row->getInChildren<Button>() : nullptr;
        if (!button) return;
        // The name carries the item, and `choose()` reads it back from there.
        row->setName(item);
        if (Label* label = row->getInChildren<Label>()) label->setText(item);
        button->clicked.add(*this, [this, row](Object&) { choose(*row); });
        // The last row's size stands for all of them, so the rows of a template should be equally
        // high.
        size = button->look().size();
        rows.push_back(row);
    }
    const Rect own = look();
    const float height = size.y * static_cast<float>(rows.size());
    constexpr float margin = 12;
    const float edge = game().part<Panels>().screen().y * 0.5f;
    // Screen heights count from the middle, so the edges lie half a screen below and above 0. Of
    // the two margins, one is for the ground, which reaches beyond the rows, and one keeps the
    // ground off the edge.
    const float low = transform().toLocal(vec3(0, -edge, 0)).y + 2 * margin,
                high = transform().toLocal(vec3(0, edge, 0)).y - 2 * margin;
    float top = own.min.y;
    // Say the value spans -20 to 20 and five rows of 40 need 200. With `low` at -150, a list from
    // -20 down to -220 doesn't fit, so its top goes to 220. If `high` is only 180, the list spans
    // 180 to -20 and covers the value.
    if (top - height < low) top = std::min(own.max.y + height, high);
    for (std::size_t i = 0; i < rows.size(); ++i)
        rows[i]->transform().setPosition({0, top - size.y * (static_cast<float>(i) + 0.5f), 0});
    const Object* behind = list_->child("ground");
    if (Sprite* ground = behind ? behind->get<Sprite>() : nullptr) {
        ground->setSize(vec2(size.x, height) + 2 * margin);
        ground->transform().setPosition({0, top - height * 0.5f, 0});
    }
}

void PopupList::choose(const Object& row) {
    // Copied before `close()`, because the row goes away with the list.
    const std::string chosen = row.name();
    close();
    setValue(chosen);
}

void PopupList::close() {
    if (list_) list_->destroy();
}

void PopupList::onDisable() {
    close();
    TouchArea::onDisable();
}

void PopupList::onRelease(const Touch&, bool tapped) {
    if (tapped) isOpen() ? close() : open();
}

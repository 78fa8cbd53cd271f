/*
 * Puts an empty place for each item under the object, then swaps the places for filled copies of a
 * template. `begin` drops the old cells, lets the grid arrange the places and makes the visible
 * ones; `onFrame` works through the rest. `cells_` and `waiting_` share their indices, and
 * `waiting_` has to stay sorted, because it is searched by halving.
 */
#include "engine/widget/layout/Cells.h"

#include <algorithm>

#include "engine/object/Template.h"
#include "engine/widget/Panel.h"
#include "engine/widget/layout/Grid.h"
#include "engine/widget/layout/ScrollView.h"

static const Registered<Cells> registered{"cells"};

void Cells::begin(std::size_t count, std::function<void(Object&, std::size_t)> fill) {
    const bool isFirst = cells_.empty();
    for (const Ref<Object>& old : cells_)
        if (old) old->destroy();
    cells_.clear();
    waiting_.clear();
    fill_ = std::move(fill);
    for (std::size_t i = 0; i < count; ++i) {
        cells_.emplace_back(object().addChild("place"));
        waiting_.push_back(i);
    }
    if (Grid* grid = object().get<Grid>()) grid->layOut();
    makeSeen();
    if (count == 0) return;
    cell(0);  // these two tell a scroll view how long the content is
    cell(count - 1);
    ScrollView* view = isFirst ? object().getInParents<ScrollView>() : nullptr;
    if (view) view->resetPosition();  // the items may come from a server, after the panel was opened
}

Object* Cells::cell(std::size_t index) {
    if (index >= cells_.size()) return nullptr;
    if (std::ranges::binary_search(waiting_, index)) make(index);
    return cells_[index].get();
}

void Cells::make(std::size_t index) {
    // Taken off the list before `fill_` runs, so a call of `cell` for the same index from there
    // does not make it twice. An index whose place is gone or whose copy fails is not tried again.
    waiting_.erase(std::ranges::lower_bound(waiting_, index));
    Object* const place = cells_[index].get();
    Object* const made = place ? game().part<Templates>().copy(template_, &object()) : nullptr;
    if (!made) return;
    made->transform().setPosition(place->transform().position());
    // The copy takes over the place's rank among the children, so a later layout by the grid keeps
    // the order of the items.
    made->setSiblingIndex(place->siblingIndex());
    place->destroy();
    cells_[index] = *made;
    fill_(*made, index);
}

/// If no panel around them is clipped, all cells count as visible.
void Cells::makeSeen() {
    const Panel* panel = object().getInParents<Panel>();
    while (panel && !panel->clips())
        panel = panel->object().parent() ? panel->object().parent()->getInParents<Panel>() : nullptr;
    const Grid* grid = object().get<Grid>();
    const vec2 reach = grid ? grid->cell() : vec2(0);
    const Rect window = panel ? panel->clipArea() : Rect{};
    const mat4 toPanel = panel ? panel->transform().toLocal() * transform().toWorld() : mat4(1);
    const auto isSeen = [&](std::size_t index) {
        const Object* place = cells_[index].get();
        const vec2 at = place ? vec2(toPanel * vec4(place->transform().position(), 1)) : vec2(0);
        // Only the cell's position is tested, so the window is widened by one cell on each side to
        // catch cells that are partly in view.
        return !panel || Rect{window.min - reach, window.max + reach}.contains(at);
    };
    // `make` erases from `waiting_`, which invalidates the iterator, so each search starts again
    // at the front.
    for (auto next = waiting_.begin(); (next = std::ranges::find_if(waiting_, isSeen)) != waiting_.end();) make(*next);
}

void Cells::onFrame() {
    constexpr int inFrame = 4;
    if (waiting_.empty()) return;
    makeSeen();
    for (int i = 0; i < inFrame && !waiting_.empty(); ++i) make(waiting_.front());
}

/*
 * Rebuilds a column of tabs from a template, ties each tab to its page by index, and sizes the
 * ground behind them to fit.
 */
#include "game/ui/SideTabs.h"

#include "engine/object/Template.h"
#include "engine/widget/controls/Toggle.h"
#include "engine/widget/layout/Grid.h"

static const Registered<SideTabs> registered{"SideTabs"};

void SideTabs::show(TemplateName tab, std::size_t count, const std::function<void(Object&, std::size_t)>& dress,
                    const std::function<void(std::size_t)>& open, std::size_t first) {
    constexpr float rim = 12;
    Grid& grid = *list_->get<Grid>();
    list_->destroyChildren();
    for (std::size_t i = 0; i < count; ++i) {
        Object& one = *game().part<Templates>().copy(tab, list_.get());
        // The index replaces everything from the first "(" on, so the third copy of "Tab(x)"
        // becomes "Tab2"; a name without "(" is kept whole before the index.
        one.setName(one.name().substr(0, one.name().find('(')) + std::to_string(i));
        dress(one, i);
        one.get<Toggle>()->changed.add(*this, [open, i](bool isOpen) {
            if (isOpen) open(i);
        });
    }
    grid.layOut();
    object().setActive(count > 0);
    // Three tabs in cells 60 high give 3 * 60 + 12 = 192.
    ground_->setHeight(grid.cell().y * static_cast<float>(count) + rim);
    // This comes last, when the listeners are attached and the tabs laid out; a `first` beyond the
    // last tab switches none on.
    if (first < count) list_->children()[first]->get<Toggle>()->setOn(true);
}

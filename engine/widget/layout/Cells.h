#pragma once
#include "engine/object/Component.h"

/// Fills a long list or grid over several frames, so that a panel with hundreds of rows opens at once: the visible rows
/// are made first, the others a few in each frame. It stands beside the grid that lays them out:
///
///     <object name="mails"><grid cell="0 100" columns="1"/><cells of="UIPanels/emailUiItem"/></object>
///
///     mails_->show(all, [this](Object& cell, const EmailItem& mail) { cell.get<EmailUiItem>()->show(mail); });
///
/// Every cell has its place from the beginning, kept by an empty object: one can scroll to where none is made yet, and
/// the grid can lay them out again at any time. To remove a cell, destroy it and lay out the grid.
class Cells final : public Component {
public:
    static auto fields() { return Fields{field("of", &Cells::template_)}; }

    /// Makes a new cell for each item, in place of the old ones. `fill` is called when its turn comes, with a copy of
    /// the item.
    template <class Item, class Fill>
    void show(std::vector<Item> items, Fill fill) {
        const std::size_t count = items.size();
        begin(count, [items = std::move(items), fill = std::move(fill)](Object& cell, std::size_t index) {
            fill(cell, items[index]);
        });
    }
    /// The cell of an item, made now if its turn is still to come; none when it was destroyed.
    Object* cell(std::size_t index);
    /// Makes the cells in the visible part at once, as after a jump to another part of the list.
    void makeSeen();
    bool isWhole() const { return waiting_.empty(); }

    void onFrame() override;

private:
    void begin(std::size_t count, std::function<void(Object&, std::size_t)> fill);
    void make(std::size_t index);

    TemplateName template_;
    std::function<void(Object&, std::size_t)> fill_;
    std::vector<Ref<Object>> cells_;    // the cells, or the empty objects that keep their places
    std::vector<std::size_t> waiting_;  // indices of cells that are still to be made, in order
};

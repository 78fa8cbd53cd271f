#include <optional>

#include "engine/object/Component.h"
#include "engine/widget/layout/Grid.h"
#include "game/ui/UIManager.h"

namespace {

/// The stall of offers. It has only as many shelves as the offers need, and its roof comes down accordingly. A tap
/// beside the offers leads to the store.
class Stall final : public Component {
public:
    static auto fields() {
        return Fields{child("shelves", &Stall::shelves_), child("roof", &Stall::roof_), child("goods", &Stall::goods_)};
    }

    static auto actions() { return Actions{opens("store", UI_DiamondStore)}; }

    /// Late, so that the roof moves in the same picture as the goods that an answer has just laid out.
    void onLateFrame() override {
        constexpr std::size_t row = 3;
        constexpr float height = 94;
        const std::size_t rows = (goods_->cells().size() + row - 1) / row;
        if (std::exchange(rows_, rows) == rows) return;  // move things only when the number of rows changes
        for (std::size_t i = 0; i < shelves_->children().size(); ++i) shelves_->children()[i]->setActive(i < rows);
        roof_->transform().setPosition({0, height * static_cast<float>(rows), 0});
    }

private:
    Ref<Object> shelves_, roof_;
    Ref<Grid> goods_;
    std::optional<std::size_t> rows_;
};
const Registered<Stall> registered{"Stall"};

}  // namespace

#include "engine/widget/Panel.h"
#include "engine/widget/Sprite.h"

namespace {

/// The sunken area that holds a list, `prefab/widgets/ScrollArea`: its window and its scroll bar follow the given size.
class ScrollArea final : public Component {
public:
    static auto fields() {
        return Fields{child(".", &ScrollArea::well_), child("view", &ScrollArea::view_),
                      child("track", &ScrollArea::track_)};
    }

    void onCreate() override {
        constexpr float rim = 8, beside = 12, shorter = 30;
        const vec2 size = well_->size();
        view_->setClip(vec4(0, 0, size - 2 * rim));
        track_->setHeight(size.y - shorter);
        track_->transform().setPosition({size.x / 2 + beside, 0, 0});
    }

private:
    Ref<Sprite> well_, track_;
    Ref<Panel> view_;
};
const Registered<ScrollArea> registered{"scrollArea"};

}  // namespace

#include "engine/widget/Dismiss.h"

#include <algorithm>

#include "engine/motion/Tween.h"
#include "engine/object/World.h"
#include "engine/widget/Panels.h"

namespace {

/// The last picture of a panel that was closed. It takes no touches.
class Afterimage final : public Drawable {
public:
    void take(const Panel& panel) {
        panel.visit([this](const Panel& part, int first, int count) {
            const int before = seen_.size();
            seen_.append(part.batch(), first, count);
            Going::mark(seen_.since(before), vec3(0));  // it stands still from now on
            seen_.clip(part.region());
            seen_.cut(before);
        });
    }
    void draw(Batch& out) override {
        const int before = out.size();
        out.append(seen_, 0, seen_.size());
        for (Vertex& corner : out.since(before)) corner.colour = Batch::dyed(corner.colour, shade());
    }
    /// Fades, but not before a page that opens in its place can be seen.
    Routine leave(float fades) {
        do co_await nextFrame();
        while (std::ranges::any_of(game().world().findAll<Panel>(), &Panel::isComing));
        co_await fadeOut(object(), fades);
        object().destroy();
    }

private:
    Batch seen_;
};

}  // namespace

void dismiss(Object& panel) {
    const Panel* shown = panel.get<Panel>();
    if (shown && shown->isRunning() && shown->batch().size() > 0) {  // it can be seen
        constexpr float fades = 0.12f;
        shown->game().part<Panels>().refresh();  // it may have changed since the last picture
        Object& left = panel.parent() ? panel.parent()->addChild("(closed)") : panel.world().addObject("(closed)");
        left.setSiblingIndex(panel.siblingIndex());
        Panel& layer = left.add<Panel>();
        layer.setDepth(shown->depth());
        layer.appear();  // at once, or what lies behind would show for a moment
        Afterimage& image = left.add<Afterimage>();
        image.take(*shown);
        image.run(image.leave(fades));
    }
    panel.destroy();
}

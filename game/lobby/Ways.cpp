#include <algorithm>

#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"

namespace {

/// A column of buttons that lead into matches: `<Ways width="308" gap="6"/>`. It ends at its object. Narrow buttons
/// share a row; one that is alone in its row becomes as wide as the column.
class Ways final : public Component {
public:
    static auto fields() { return Fields{field("width", &Ways::width_), field("gap", &Ways::gap_)}; }

    void onCreate() override {
        for (Object* way : object().children())
            if (way->get<Sprite>()->size().x < width_ / 2) narrow_.emplace_back(*way);
        layOut();
    }
    void onFrame() override { layOut(); }

private:
    /// Places the buttons from the bottom up, since the column's lower end is fixed.
    void layOut() {
        std::vector<Object*> shown;
        for (Object* way : object().children())
            if (way->isActive()) shown.push_back(way);
        if (shown == shown_) return;
        shown_ = shown;
        float height = 0;
        for (; !shown.empty(); shown.pop_back()) {
            Object& last = *shown.back();
            const float top = last.get<Sprite>()->size().y, middle = height + top / 2;
            if (shares(last) && mates(shown) % 2 == 0) {
                const float half = (width_ - gap_) / 2, aside = (half + gap_) / 2;
                place(last, {aside, middle}, half);
                shown.pop_back();
                place(*shown.back(), {-aside, middle}, half);
            } else {
                place(last, {0, middle}, width_);
            }
            height += top + gap_;
        }
    }

    bool shares(const Object& way) const {
        return std::ranges::find(narrow_, &way, &Ref<Object>::get) != narrow_.end();
    }
    /// The number of narrow buttons at the end of the list.
    std::ptrdiff_t mates(const std::vector<Object*>& ways) const {
        return std::find_if(ways.rbegin(), ways.rend(), [this](const Object* way) { return !shares(*way); }) -
               ways.rbegin();
    }

    /// The picture stays at the left end. A wider button has larger letters.
    void place(Object& way, vec2 at, float width) const {
        way.transform().setPosition(vec3(at, 0));
        Sprite& ground = *way.get<Sprite>();
        Transform& icon = way.at("icon").transform();
        icon.setPosition(icon.position() - vec3((width - ground.size().x) / 2, 0, 0));
        if (shares(way)) way.at<Label>("text").setFontSize(width < width_ ? 20 : 28);
        ground.setWidth(width);
    }

    float width_ = 308, gap_ = 6;
    std::vector<Ref<Object>> narrow_;  // recognised by their templates
    std::vector<Object*> shown_;
};
const Registered<Ways> registered{"Ways"};

}  // namespace

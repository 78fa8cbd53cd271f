#include "engine/widget/Label.h"
#include "engine/widget/controls/Toggle.h"

namespace {

/// One of the tabs down the side of a panel, `prefab/widgets/SideTab`: the open one is raised, the others are pale.
class SideTab final : public Component {
public:
    static auto fields() {
        return Fields{child(".", &SideTab::toggle_), child("icon", &SideTab::icon_), child("text", &SideTab::text_)};
    }

    void onCreate() override {
        toggle_->changed.add(*this, &SideTab::show);
        show(toggle_->isOn());
    }

private:
    void show(bool isOpen) {
        constexpr Colour white, pale = Colour::hex(0xb9d3e2);
        constexpr float resting = 0.84f;
        text_->setTint(isOpen ? white : pale);
        icon_->transform().setScale(isOpen ? 1 : resting);
        icon_->transform().setAlpha(isOpen ? 1 : resting);
    }

    Ref<Toggle> toggle_;
    Ref<Object> icon_;
    Ref<Label> text_;
};
const Registered<SideTab> registered{"SideTab"};

}  // namespace

#pragma once
#include <functional>

#include "engine/widget/Sprite.h"

/// Tabs down the left of a panel, `prefab/widgets/SideTabs`, as many as there are pages:
///
///     tabs_->show("prefab/widgets/SideTab"_template, pages.size(),
///                 [&](Object& tab, std::size_t i) { tab.at<Label>("text").setText(pages[i].name); },
///                 [this](std::size_t i) { open(i); });
class SideTabs : public Component {
public:
    static auto fields() { return Fields{child("ground", &SideTabs::ground_), child("list", &SideTabs::list_)}; }

    /// Shows these tabs in place of earlier ones. `dress` fills each of them. `open` is called whenever a tab is
    /// opened, and at once for the one that is open at first.
    void show(TemplateName tab, std::size_t count, const std::function<void(Object&, std::size_t)>& dress,
              const std::function<void(std::size_t)>& open, std::size_t first = 0);

private:
    Ref<Sprite> ground_;
    Ref<Object> list_;
};

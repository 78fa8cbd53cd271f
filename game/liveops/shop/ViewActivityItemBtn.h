#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/activities/AllActivityVarSystem.h"

/// The tab of a festival, with its colour and sign. It is raised while its page is open.
class ViewActivityItemBtn : public Component {
public:
    static auto fields() {
        return Fields{child("icon", &ViewActivityItemBtn::title), child("raised", &ViewActivityItemBtn::cover_),
                      child("text", &ViewActivityItemBtn::name_)};
    }

    ActivityVarItem curActivityItem;

    void SetCurActivityItem(const ActivityVarItem& item);

private:
    Ref<Sprite> title, cover_;
    Ref<Label> name_;
};

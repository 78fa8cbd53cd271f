#pragma once
#include "engine/widget/Sprite.h"

/// A bulb of the egg machine. There are two colours, which take turns.
class KqLightItem : public Component {
public:
    static auto fields() {
        return Fields{child("on", &KqLightItem::sprite), field("lightType", &KqLightItem::lightType)};
    }

    int lightType = 0;  ///< 0: yellow, otherwise the second colour

    void refresh();
    /// The other colour.
    void change() { showType(lightType + 1); }
    void showType(int type);
    void changeShow() { sprite->setEnabled(!sprite->isEnabled()); }
    void showYellow() { sprite->setEnabled(lightType == 0); }
    void showPurple() { sprite->setEnabled(lightType == 1); }
    void showAll() { sprite->setEnabled(true); }
    void hideAll() { sprite->setEnabled(false); }

private:
    Ref<Sprite> sprite;
};

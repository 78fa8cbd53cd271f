#pragma once
#include "engine/widget/Sprite.h"

/// A bulb of the egg machine, which switches between two colours.
class KqLightItem : public Component {
public:
    static auto fields() {
        return Fields{child("on", &KqLightItem::sprite), field("lightType", &KqLightItem::lightType)};
    }

    int lightType = 0;  ///< 0: yellow, otherwise the second colour

    void refresh();
    /// Switches to the other colour.
    void change() { showType(lightType + 1); }
    void showType(int type);
    void showYellow() { sprite->setEnabled(lightType == 0); }
    void showPurple() { sprite->setEnabled(lightType == 1); }
    void showAll() { sprite->setEnabled(true); }
    void hideAll() { sprite->setEnabled(false); }

    // Kept for others: the game itself calls none of these
    void changeShow() { sprite->setEnabled(!sprite->isEnabled()); }

private:
    Ref<Sprite> sprite;
};

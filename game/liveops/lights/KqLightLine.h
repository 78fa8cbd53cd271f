#pragma once
#include "game/liveops/lights/KqLightItem.h"

/// The direction of a line of bulbs.
enum DICT_TYPE { DT_DOWN, DT_UP, DT_LEFT, DT_RIGHT };
bool parse(std::string_view text, DICT_TYPE& out);

/// A straight line of bulbs that starts at its object:
/// `<KqLightLine path="." len="26" dict="DT_RIGHT" line_start_light_type="1" run="yes"/>`.
class KqLightLine : public Component {
public:
    static Fields fields();

    int line_start_light_type = 0;
    int len = 0;
    Ref<Object> path;  ///< the parent of the bulbs
    DICT_TYPE dict = DT_DOWN;
    std::vector<Ref<KqLightItem>> allItem;
    bool run = false, destroyAll = false;  ///< set to create or remove the bulbs in the next frame

    /// Calls a method of every bulb.
    void each(void (KqLightItem::*what)()) const;
    /// Updates the bulbs of the second colour after that colour has changed.
    void refreshAllLight() const;

    void onFrame() override;

    // Kept for others: the game itself calls none of these
    void setInit(int startLightType, DICT_TYPE direction, int count);
    /// The colour with which the next line has to start.
    int getLineEndLightType() const { return (line_start_light_type + len) % 2; }

private:
    void make();
};

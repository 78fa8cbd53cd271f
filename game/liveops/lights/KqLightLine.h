#pragma once
#include "game/liveops/lights/KqLightItem.h"

/// Which way a line of bulbs grows.
enum DICT_TYPE { DT_DOWN, DT_UP, DT_LEFT, DT_RIGHT };
bool parse(std::string_view text, DICT_TYPE& out);

/// A straight line of bulbs, which begins at its object:
/// `<KqLightLine path="." len="26" dict="DT_RIGHT" line_start_light_type="1" run="yes"/>`.
class KqLightLine : public Component {
public:
    static Fields fields();

    int line_start_light_type = 0;
    int len = 0;
    Ref<Object> path;  ///< under which they hang
    DICT_TYPE dict = DT_DOWN;
    std::vector<Ref<KqLightItem>> allItem;
    bool run = false, destroyAll = false;  ///< make them, take them away

    void setInit(int startLightType, DICT_TYPE direction, int count);
    /// The colour with which the next line goes on.
    int getLineEndLightType() const { return (line_start_light_type + len) % 2; }

    /// Asks the same of every bulb.
    void each(void (KqLightItem::*what)()) const;
    /// Those of the second colour take over what that is now.
    void refreshAllLight() const;

    void onFrame() override;

private:
    void make();
};

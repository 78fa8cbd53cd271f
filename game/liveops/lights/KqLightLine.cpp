/*
 * Builds a straight row of bulbs and passes calls on to them. Setting run or destroyAll only
 * leaves a request, which onFrame clears and carries out once. The bulbs are copies of the
 * manager's template, and each reference is checked before use, so a single bulb may disappear
 * without harm to the rest.
 */
#include "game/liveops/lights/KqLightLine.h"

#include "engine/object/Template.h"
#include "game/liveops/lights/KqLightManager.h"

static const Registered<KqLightLine> registered{"KqLightLine"};

bool parse(std::string_view text, DICT_TYPE& out) {
    return parseWord(text, out, {"DT_DOWN", "DT_UP", "DT_LEFT", "DT_RIGHT"});
}

Fields KqLightLine::fields() {
    using Me = KqLightLine;
    return Fields{field("line_start_light_type", &Me::line_start_light_type), field("len", &Me::len),
                  field("path", &Me::path), field("dict", &Me::dict), field("run", &Me::run)};
}

void KqLightLine::setInit(int startLightType, DICT_TYPE direction, int count) {
    line_start_light_type = startLightType;
    dict = direction;
    len = count;
}

void KqLightLine::onFrame() {
    // Creation comes first, so if both flags are set, the new bulbs are removed again in the same
    // frame.
    if (std::exchange(run, false)) make();
    if (!std::exchange(destroyAll, false)) return;
    for (const Ref<KqLightItem>& item : std::exchange(allItem, {}))
        if (item) item->object().destroy();
}

void KqLightLine::make() {
    // In the order of DICT_TYPE, because dict is the index.
    constexpr std::array<vec3, 4> ways{vec3(0, -1, 0), vec3(0, 1, 0), vec3(-1, 0, 0), vec3(1, 0, 0)};
    const KqLightManager* manager = KqLightManager::instance();
    for (int i = 0; manager && i < len; ++i) {
        // With an itemWidth of 36 and DT_LEFT, bulb 2 lies at x = -72.
        const vec3 place = ways[dict] * static_cast<float>(i * manager->itemWidth);
        Object& bulb = *game().part<Templates>().copy(manager->YelloGO, path.get(), place);
        KqLightItem& item = *bulb.get<KqLightItem>();
        // Neighbours alternate: a start type of 1 gives 1, 0, 1 and so on.
        item.showType(i + line_start_light_type);
        allItem.emplace_back(item);
    }
}

void KqLightLine::each(void (KqLightItem::*what)()) const {
    for (const Ref<KqLightItem>& item : allItem)
        if (item) (item.get()->*what)();
}

void KqLightLine::refreshAllLight() const {
    for (const Ref<KqLightItem>& item : allItem)
        if (item && item->lightType == 1) item->refresh();
}

#pragma once
#include "game/core/Singleton.h"
#include "game/core/debug/ToolBox.h"
#include "game/ui/motion/ExplodedItem.h"

/// Assembles a tree of widgets on the screen: each one flies in from the nearest corner, either after its parent or all
/// at once. Each step is started by one of its tools. Kept for others: no template of the game uses it.
class ExplodedSystem : public ToolBox<ExplodedSystem> {
public:
    static Fields fields();
    static std::span<const Tool> tools();
    static ExplodedSystem* instance();

    Ref<Object> targetObject;    ///< the top of the tree
    float effectTime = 1;        ///< seconds of a flight
    float delayTime = 0.25f;     ///< seconds by which each level starts later, when all fly at once
    int defaultPosition = 2000;  ///< the distance of the corners from the centre, in both directions
    std::shared_ptr<ExplodedGroup> group;

    void onBegin() override;

    void initThis();
    void checkLogic() { group->checkLogic(); }
    void printFlagLogic() { game().log().error(group->getMessage()); }
    void checkEffectPosition() { group->checkPosition(); }
    void runEffectOfInitLogic() { group->SetEffectPosition(); }
    void hideAllLogic() { group->hideAllLogic(); }
    void runEffectOfPlayLogic() { group->runEffect(); }
    void runEffectOfPlayAllLogic() { group->runEffectOfAll(); }
    void clearFlagLogic() { initThis(); }
    void onkeyPlayLogic();
};

/// The corners of the screen. Its children are in the order left top, left bottom, right top, right bottom.
class MainAnchor : public Component {
public:
    static MainAnchor* instance();

    void onBegin() override;
    /// The corner nearest to a widget, or −1 when there is none.
    int getNeedType(const Object& element) const;
    static vec3 getPositonOfPositionType(int positionType);
    vec3 getPositionOfElement(const Object& element) const { return getPositonOfPositionType(getNeedType(element)); }
};

/*
 * Keeps one saved flag per text id beside a saved count, and works out the percentage from the
 * flags, not from that count.
 */
#include "game/data/skills/SeenSkills.h"

#include "game/core/NativeDataManager.h"
#include "game/data/skills/SkillTables.h"

bool SeenSkills::getIsCollect(int index) const {
    return saved().getBoolValue("pokedex" + std::to_string(index), false);
}

void SeenSkills::setNewCollect(int index) {
    // Without this return, a text seen twice would be counted twice.
    if (getIsCollect(index)) return;
    saved().save("pokedex" + std::to_string(index), true);
    addCollectNumber();
}

int SeenSkills::getCollectNumber() const { return saved().getIntValue("collectNumber", 0); }
void SeenSkills::addCollectNumber() { saved().save("collectNumber", getCollectNumber() + 1); }

int SeenSkills::getCollectPercent() const {
    const int all = static_cast<int>(SkillTables::shared().m_skillContent.size());
    int seen = 0;
    for (int index = 1; index <= all; ++index) seen += getIsCollect(index);
    // Integer division rounds down: 2 of 3 gives 66.
    return all == 0 ? 0 : seen * 100 / all;
}

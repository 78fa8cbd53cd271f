#include "tests/tournament/Tally.h"

#include <fmt/format.h>

#include <algorithm>
#include <vector>

#include "game/data/LoadSkill.h"
#include "game/data/SkillTables.h"
#include "game/hero/SkillController.h"
#include "game/ui/LanguageManager.h"

void Tally::count(const PlayerEvent* winner, const PlayerEvent& loser) {
    if (!winner || winner == &loser) return;
    count(*winner, true);
    count(loser, false);
}

void Tally::count(const PlayerEvent& hero, bool won) {
    add(heroes_, hero.skinId, won);
    for (const auto& [skill, row] : hero.skills().m_currentSkillList) add(skills_, skill, won);
}

std::string nameOf(int skill) {
    const SkillData* row = SkillTables::shared().find(skill);
    if (!row) return "nothing";
    const TextId id = "skill_content_title_{skill.ContentID}"_tids(row->ContentID);
    const std::string level = row->icon.substr(row->icon.find_last_of('_') + 1);
    const bool isNumbered = level.size() == 1 && level[0] >= '2' && level[0] <= '9';
    return LanguageManager::Instance()->getLanguageByTID(id) + (isNumbered ? " " + level : "");
}

std::string Tally::text() const {
    const auto sorted = [](const Table& table) {
        std::vector<std::pair<int, Entry>> rows(table.begin(), table.end());
        std::ranges::stable_sort(rows, std::ranges::greater(), [](const auto& row) { return row.second.part(); });
        return rows;
    };
    std::string text = "\n won  fights  offered  chosen  skill\n";
    for (const auto& [id, entry] : sorted(skills_))
        text += fmt::format("{:3.0f}% {:7} {:8} {:7}  {} {}\n", entry.part() * 100, entry.wins + entry.losses,
                            entry.offered, entry.chosen, id, nameOf(id));
    text += "\n won  fights  hero\n";
    for (const auto& [id, entry] : sorted(heroes_))
        text += fmt::format("{:3.0f}% {:7}  {} {}\n", entry.part() * 100, entry.wins + entry.losses, id,
                            LoadSkill::getSkinItemConfigOfKey(id)->name);
    return text;
}

/*
 * Counts who wins fights and judges skills and heroes by it. A plain rate of wins would favour
 * whatever strong heroes tend to have, so each fight is compared with the usual rate for the same
 * side and the same lead in levels. `count` collects both, `worthOf` takes the difference, and
 * `text` prints the sorted tables along with the times of the offers.
 */
#include "tests/tournament/Tally.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/data/skills/LoadSkill.h"
#include "game/data/skills/SkillTables.h"
#include "game/hero/skills/SkillController.h"
#include "game/ui/text/LanguageManager.h"

// Deaths without a winner or by one's own hand do not count. The lead stays within 8 either way:
// level 14 against 3 counts as 8 for the winner and -8 for the loser.
void Tally::count(const PlayerEvent* winner, const PlayerEvent& loser) {
    if (!winner || winner == &loser) return;
    constexpr int most = 8;
    const int lead = std::clamp(winner->skills().level - loser.skills().level, -most, most);
    count(*winner, lead, true);
    count(loser, -lead, false);
}

void Tally::count(const PlayerEvent& hero, int lead, bool won) {
    const Side side = hero.IsSelf() ? player : bot;
    // Goes in with every fight that a hero or skill gets below, so `worthOf` finds a usual rate
    // for each of their leads.
    usual_[side][lead].add(won);
    heroes_[hero.skinId].fights[side][lead].add(won);
    for (const auto& [skill, row] : hero.skills().m_currentSkillList) skills_[skill].fights[side][lead].add(won);
}

// Sums the wins beyond the usual ones. If the usual part at some lead is 0.6, then 7 wins in 10
// fights add 7 - 6 = 1.
Tally::Worth Tally::worthOf(const Entry& entry, Side side) const {
    Worth worth;
    for (const auto& [lead, fights] : entry.fights[side]) {
        worth.fights += fights.all;
        worth.more += fights.wins - fights.all * usual_[side].at(lead).part();
    }
    return worth;
}

std::string Tally::Worth::text() const {
    // One extra win in 10 fights prints as +10 and 10. The blank is 14 wide, the same as 5 and 9
    // together, which keeps the columns straight.
    return fights == 0 ? fmt::format("{:14}", "") : fmt::format("{:+5.0f}{:9}", more / fights * 100, fights);
}

// Weighs both sides by their fights. Without any it is 0, between the better and the worse.
double Tally::Row::part() const {
    const int fights = worth[player].fights + worth[bot].fights;
    return fights == 0 ? 0 : (worth[player].more + worth[bot].more) / fights;
}

std::vector<Tally::Row> Tally::sorted(const Table& table) const {
    std::vector<Row> rows;
    // Rows point into the table, so they hold only as long as it stays as it is.
    for (const auto& [id, entry] : table) rows.push_back({id, &entry, {worthOf(entry, player), worthOf(entry, bot)}});
    std::ranges::stable_sort(rows, std::ranges::greater(), &Row::part);
    return rows;
}

void Tally::offerCame(std::size_t number, double seconds) {
    // Makes room up to this number, whichever comes first; the time is summed here and averaged in
    // `text`.
    if (offers_.size() <= number) offers_.resize(number + 1);
    ++offers_[number].count;
    offers_[number].seconds += seconds;
}

std::string nameOf(int skill) {
    const SkillData* row = SkillTables::shared().find(skill);
    if (!row) return "nothing";
    const TextId id = "skill_content_title_{skill.ContentID}"_tids(row->ContentID);
    // What follows the last underscore of the icon is taken as the level: an icon ending in "_3"
    // adds " 3" to the name, while "_1" or "_12" adds nothing.
    const std::string level = row->icon.substr(row->icon.find_last_of('_') + 1);
    const bool isNumbered = level.size() == 1 && level[0] >= '2' && level[0] <= '9';
    return LanguageManager::Instance()->getLanguageByTID(id) + (isNumbered ? " " + level : "");
}

std::string Tally::text() const {
    constexpr std::string_view head = "\nplayer   fights bots   fights";
    std::string text = fmt::format("{}  offered  chosen  worked  skill\n", head), idle;
    for (const Row& row : sorted(skills_)) {
        const Entry& entry = *row.entry;
        text += fmt::format("{} {} {:8} {:7} {:7}  {} {}\n", row.worth[player].text(), row.worth[bot].text(),
                            entry.offered, entry.chosen, entry.worked, row.id, nameOf(row.id));
        // Gathered along the way and printed at the very end.
        if (entry.waits && entry.worked == 0) idle += fmt::format("{} {}\n", row.id, nameOf(row.id));
    }
    text += fmt::format("{}  hero\n", head);
    for (const Row& row : sorted(heroes_))
        text += fmt::format("{} {}  {} {}\n", row.worth[player].text(), row.worth[bot].text(), row.id,
                            LoadSkill::getSkinItemConfigOfKey(row.id)->name);
    // Averages in seconds, leaving out late offers that few reached: if the first came 200 times,
    // one needs at least 20.
    text += "\noffers came after";
    for (const Offers& offers : offers_)
        if (offers.count * 10 >= offers_.front().count) text += fmt::format(" {:.0f}", offers.seconds / offers.count);
    return text + " s\n\nwait in the offers, but changed nothing that Traits.cpp compares:\n" +
           (idle.empty() ? "none\n" : idle);
}

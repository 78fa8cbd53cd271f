/*
 * Turns the number of heroes beaten into a rank text and passes the count on to the hero's bar. An
 * offline win raises the winner's count and refreshes its bar at once; online the count is left
 * alone.
 */
#include "game/hero/look/KillTitles.h"

#include <algorithm>

#include "game/core/mode/MatchPlan.h"
#include "game/hero/look/HpSlider.h"

namespace {

struct Title {
    int from;
    const char* text;
};
// The search takes the first entry that fits, so these must run from high to low. 10 passes over
// 12 and stops at 9; the entry for 0 gives a bare number.
constexpr Title titles[]{
    {45, "司令"},  {40, "军长"}, {36, "上将"}, {33, "中将"}, {30, "少将"}, {27, "大校"},
    {24, "上校"},  {21, "中校"}, {18, "少校"}, {15, "上尉"}, {12, "中尉"}, {9, "少尉"},
    {7, "军士长"}, {5, "上士"},  {3, "中士"},  {2, "下士"},  {1, "列兵"},  {0, ""},
};

}  // namespace

std::string getTitleOfIndex(int count) {
    const auto title = std::ranges::find_if(titles, [=](const Title& one) { return count >= one.from; });
    return (title == std::end(titles) ? "" : title->text) + std::to_string(count);
}

void runKillRoleLogic(PlayerEvent& winner, const PlayerEvent& beaten) {
    if (MatchPlan::now().isOnline) return;
    // With 4 wins, beating a hero with 3 gives 5, but beating one with 4 or more gives 7.
    winner.killCount += beaten.killCount < winner.killCount ? 1 : 3;
    RefreshKillCount(winner);
}

void RefreshKillCount(const PlayerEvent& hero) {
    if (HpSlider* bar = HpSliderManager::shared().find(hero.object())) bar->RefreshKillCount(hero.killCount);
}

/*
 * Keeps the table of rank boundaries sent by the server and looks scores up in it.
 */
#include "game/modes/QualifyingDataManager.h"

#include "game/core/Record.h"

void QualifyingDataManager::ParseQualifyingRankData(std::string_view jsonStr) {
    auto tiers = record::decode<std::vector<std::vector<int>>>(jsonStr);
    if (!tiers || std::ranges::any_of(*tiers, &std::vector<int>::empty)) return;
    // [[0,100],[200,300]] becomes [[0,100,200],[200,300,max]]: each section runs from its entry up
    // to, but not including, the next.
    for (std::size_t i = 0; i < tiers->size(); ++i)
        (*tiers)[i].push_back(i + 1 < tiers->size() ? (*tiers)[i + 1].front() : std::numeric_limits<int>::max());
    StaticRankData = std::move(*tiers);
}

QualifyingRankData QualifyingDataManager::GetSegment(int score) const {
    QualifyingRankData found{.scroe = score};
    for (std::size_t tier = 0; tier < StaticRankData.size(); ++tier) {
        const auto& sections = StaticRankData[tier];
        for (std::size_t i = 0; i + 1 < sections.size(); ++i) {
            if (score < sections[i] || score >= sections[i + 1]) continue;
            const int section = static_cast<int>(i) + 1;
            // In that table 150 gives tier 1, section 2, index 3 - 2 = 1. A score below every
            // section keeps Segment::NONE.
            found = {static_cast<Segment>(tier + 1), section, score, static_cast<int>(sections.size()) - section};
            break;
        }
    }
    return found;
}

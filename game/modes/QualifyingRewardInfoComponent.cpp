/*
 * Lists the season rewards of all tiers, one row per tier. The page pairs each configured reward
 * with a tier number, fills the grid with rows that draw themselves through SetData, and marks the
 * player's own tier, found from the ranked score. Scrolling to that tier runs alongside and waits
 * until the grid is complete.
 */
#include "engine/base/Parse.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/layout/Cells.h"
#include "engine/widget/layout/Grid.h"
#include "engine/widget/layout/ScrollView.h"
#include "game/data/live/QualifyingDataManager.h"
#include "game/ui/text/LanguageManager.h"

namespace {

/// A tier and its rewards at the end of the season: coins, diamonds and heroes.
class QualifyingItem final : public Component {
public:
    static auto fields() {
        using Me = QualifyingItem;
        return Fields{child("emblem", &Me::icon_), child("name", &Me::name_), child("score", &Me::minScore_),
                      child("rewards", &Me::itemList_)};
    }

    void SetData(const QualifyingRewardCfg& data, Segment segment) {
        icon_->setPicture(QualifyingConfig::GetSegmentIconName(segment));
        name_->setText(text(QualifyingConfig::GetSegmentTid(segment)));
        minScore_->setNumber(data.minScore);
        // Hands out the rewards to the places in order. With two rewards and three places, the
        // third place is hidden; rewards beyond the last place are not shown.
        std::size_t next = 0;
        for (Object* place : itemList_->children()) {
            place->setActive(next < data.rewards.size());
            if (place->isActive()) show(*place, data.rewards[next++]);
        }
        // Comes after the loop because the loop decides which places are active.
        itemList_->get<Grid>()->layOut();
    }

private:
    static void show(const Object& place, const QualifyingRewardCfg::RewardData& reward) {
        Sprite& item = place.at<Sprite>("item");
        Label& count = place.at<Label>("Label");
        const bool isCoins = reward.type == "1", isDiamonds = reward.type == "2";
        // Types "3" and "4" are both drawn as heroes: skinIds is split at '|', the count is the
        // number of parts and the portrait is the first one. "12|15" shows portrait 12 and the
        // count 2.
        const bool isHero = reward.type == "3" || reward.type == "4";
        item.object().setActive(isCoins || isDiamonds || isHero);
        const auto heroes = split(reward.skinIds, '|');
        const std::string howMany = isHero ? std::to_string(heroes.size()) : "";
        count.setText(isCoins ? reward.coinNum : isDiamonds ? reward.diamondNum : howMany);
        int art = 0;
        // If the first id is not a number, the item keeps the picture it had.
        if (isHero && parse(heroes.front(), art)) item.setPicture("portrait_{skin.skinId}"_pictures(art));
        if (!isHero) item.setPicture(isCoins ? "coin"_picture : "gem"_picture);
    }

    Ref<Sprite> icon_;
    Ref<Label> name_, minScore_;
    Ref<Object> itemList_;
};
const Registered<QualifyingItem> row{"QualifyingItem"};

/// The rewards of all tiers at the end of the season. The list starts at the player's own tier, which is marked.
class QualifyingRewardInfoComponent final : public Component {
public:
    static auto fields() {
        using Me = QualifyingRewardInfoComponent;
        return Fields{child("card/list/view/rows", &Me::grid_), child("card/list/view", &Me::view_)};
    }

    void onCreate() override {
        struct Tier {
            QualifyingRewardCfg reward;
            Segment segment;
        };
        const QualifyingDataManager& ranked = *QualifyingDataManager::Instance();
        const Segment own = ranked.GetSegment(ranked.QualifyingScore()).segment;
        std::vector<Tier> tiers;
        // The tier number comes from the position in the list: the size is read before the entry
        // is added, so the first reward gets segment 1. The configuration must therefore be in
        // tier order without gaps.
        for (const QualifyingRewardCfg& reward : ranked.mQualifyingRewardCfgList)
            tiers.push_back({reward, static_cast<Segment>(tiers.size() + 1)});
        // Reads the number of tiers, so it must stay before the list is moved into the grid. Own
        // tier 3 of 6 passes 2 and 5, which scrolls to 2 / 5 = 0.4.
        run(scrollTo(static_cast<float>(own) - 1, static_cast<float>(tiers.size()) - 1));
        grid_->show(std::move(tiers), [own](Object& cell, const Tier& tier) {
            cell.get<QualifyingItem>()->SetData(tier.reward, tier.segment);
            cell.at("own").setActive(tier.segment == own);
        });
    }

private:
    Routine scrollTo(float tier, float last) {
        // Waits at least one frame before looking at the grid, so the routine can be started
        // before the grid has been filled.
        do co_await nextFrame();
        while (!grid_->isWhole());
        // The lower limit of 1 avoids dividing by zero when there is a single tier; that gives 0 /
        // 1 = 0.
        view_->setScrolled({0, tier / std::max(last, 1.0f)});
    }

    Ref<Cells> grid_;
    Ref<ScrollView> view_;
};
const Registered<QualifyingRewardInfoComponent> registered{"QualifyingRewardInfoComponent"};

}  // namespace

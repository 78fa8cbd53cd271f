/*
 * Claims the season reward when the box is tapped and then plays its opening. claimReward waits
 * for the server, and on success hands the reward to open, which lets collect prepare and arrange
 * the items while the box is still visible, fades the box out and reveals the items one by one.
 * The amounts of coins and diamonds come from SeasonGain, which the claim has filled by then,
 * while the heroes come from the reply.
 */
#include "engine/motion/Clips.h"
#include "engine/object/Template.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/Tweens.h"
#include "engine/widget/layout/Grid.h"
#include "game/core/sound/AudioManager.h"
#include "game/data/heroes/HeroSkills.h"
#include "game/modes/QualifyingInfoPanelComponent.h"
#include "game/modes/SeasonReward.h"
#include "game/ui/Asking.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/heroes/HeroFacts.h"
#include "game/ui/text/LanguageManager.h"

namespace {

/// A card with a hero that the player has won.
class QualifyingSeasonHeroCardComponent final : public Component {
public:
    static auto fields() {
        using Me = QualifyingSeasonHeroCardComponent;
        return Fields{child("name", &Me::name_), child("hps", &Me::hp_), child("hero", &Me::heroImage_),
                      child("skills", &Me::skillIconList_)};
    }

    void Refresh(const SkinItemConfig& hero) {
        // The name is looked up by id but the portrait by skinId, which are separate fields of the
        // hero.
        name_->setText(text("skin_name_{skin.id}"_tids(hero.id)));
        hp_->setNumber(hero.hp);
        heroImage_->setPicture("portrait_{skin.skinId}"_pictures(hero.skinId));
        showIcons(*skillIconList_, skillsOf(hero));
    }

private:
    Ref<Label> name_, hp_;
    Ref<Sprite> heroImage_;
    Ref<Object> skillIconList_;
};
const Registered<QualifyingSeasonHeroCardComponent> card{"QualifyingSeasonHeroCardComponent"};

/// The box with the season's reward. It opens when tapped, and shows its contents one after the other.
class QualifyingSeasonRewardPanelComponent final : public Component {
public:
    static auto fields() {
        using Me = QualifyingSeasonRewardPanelComponent;
        return Fields{child("box", &Me::boxNode_),
                      child("box/button", &Me::boxButton_),
                      child("box/lid", &Me::boxAnimation_),
                      child("open", &Me::particleNode_),
                      child("items", &Me::items_),
                      child("items/coins", &Me::goldNode_),
                      child("items/diamonds", &Me::diamondNode_),
                      child("close", &Me::closeButtonNode_),
                      field("interval", &Me::intervals_),
                      field("hideBoxTime", &Me::hideBoxTime_)};
    }
    static auto actions() { return Actions{action("open", &QualifyingSeasonRewardPanelComponent::OnCliclBox)}; }

private:
    void OnCliclBox() { run(claimReward()); }

    Routine claimReward() {
        const Asking asked(*boxButton_);
        const auto reward = co_await claimSeasonReward();
        // Without an answer the box button stays, so the player can try again or use the close
        // button that appears now.
        if (!reward) {
            tellNoAnswer();
            co_return closeButtonNode_->show();
        }
        boxButton_->object().hide();  // it opens only once
        // An earlier attempt that got no answer may have shown it.
        closeButtonNode_->hide();
        // The panel has to sit below a QualifyingInfoPanelComponent, since the result is used
        // directly.
        object().getInParents<QualifyingInfoPanelComponent>()->StartShowNext();
        run(open(*reward));
    }

    // Takes the reward by value: this routine goes on after claimReward has ended, and a reference
    // to the reward there would dangle.
    Routine open(const SeasonRewardData reward) {
        boxNode_->at("hint").hide();
        boxAnimation_->play("open"_clip);
        particleNode_->show();
        AudioManager::Instance()->playJingle("levelup"_sound);
        // Must come before the reveal: it writes the amounts that countUp reads, removes money
        // that was not won, and sets the positions.
        const std::vector<Ref<Object>> won = collect(reward);
        co_await seconds(hideBoxTime_);
        co_await fadeOut(boxNode_, 0.2f);
        boxNode_->hide();
        std::size_t note = 0;
        for (const Ref<Object>& item : won) {
            item->show();
            // The sound index rises 0, 1, 2 and then stays at 2 for all further items.
            AudioManager::Instance()->playCard(std::min<std::size_t>(note++, 2));
            // Heroes have no amount to count, so this is limited to the two money items.
            if (item == goldNode_ || item == diamondNode_) countUp(*item);
            co_await seconds(intervals_);
        }
    }

    static void countUp(const Object& money) {
        constexpr float time = 0.5f;
        Label& number = money.at<Label>("count/number");
        // The total is read back from the label that collect filled, so it has to be taken before
        // the label is set to 0.
        const int all = std::stoi(number.text());
        number.setNumber(0);
        countTo(number, all, time);
    }

    /// Arranges all rewards from the start; the more there are, the closer together.
    std::vector<Ref<Object>> collect(const SeasonRewardData& reward) {
        // Spacing by number of items: none for zero or one, 400 for two, 350 for three, 320 for
        // four. Larger numbers share the width instead: five items get 960 / 4 = 240, seven get
        // 960 / 6 = 160. Four items also span 3 * 320 = 960, so the row grows no wider from there
        // on.
        constexpr std::array<float, 5> steps{0, 0, 400, 350, 320};
        constexpr float width = 960;
        std::vector<Ref<Object>> won;
        const auto add = [&](const Ref<Object>& money, int gain) {
            // Money that was not gained is destroyed rather than hidden, and doesn't count for the
            // spacing.
            if (gain <= 0) return money->destroy();
            money->at<Label>("count/number").setNumber(gain);
            won.push_back(money);
        };
        // The coin and diamond fields of the reward are new totals, not amounts won. Showing them
        // here would present the whole balance as the prize.
        add(goldNode_, SeasonGain::shared().coins);
        add(diamondNode_, SeasonGain::shared().diamonds);
        for (const SkinItemConfig* hero : reward.heroes()) {
            // Heroes of other types get no card here, though the claim unlocks them as well.
            if (hero->skinType != 1 && hero->skinType != 2) continue;
            const TemplateName kind =
                hero->skinType == 1 ? "prefab/ranked/HeroCard"_template : "prefab/ranked/LegendCard"_template;
            Object* made = game().part<Templates>().copy(kind, items_.get());
            if (!made) continue;
            made->get<QualifyingSeasonHeroCardComponent>()->Refresh(*hero);
            // Stays hidden until open reaches it in the list.
            made->hide();
            won.emplace_back(*made);
        }
        // The size check also protects the division: it is reached with five or more items, so the
        // divisor is at least 4.
        const float step = won.size() < steps.size() ? steps[won.size()] : width / static_cast<float>(won.size() - 1);
        items_->get<Grid>()->setCell({step, 0});
        items_->get<Grid>()->layOut();
        return won;
    }

    Ref<Object> boxNode_, particleNode_, items_, goldNode_, diamondNode_, closeButtonNode_;
    Ref<Button> boxButton_;
    Ref<Clips> boxAnimation_;
    float intervals_ = 0.45f, hideBoxTime_ = 0.9f;
};
const Registered<QualifyingSeasonRewardPanelComponent> page{"QualifyingSeasonRewardPanelComponent"};

}  // namespace

/*
 * Fills two places with a hero and a weapon each, and lets the player fold the weapon tips in and
 * out. Both ways out go through leave(), which records that the panel was shown before it closes
 * it. The close button then goes on to the notices, the shop button to the choice of heroes.
 */
#include "engine/widget/Label.h"
#include "game/core/NativeDataManager.h"
#include "game/data/skills/SkillTables.h"
#include "game/news/UpdateTipsManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/heroes/StandingHero.h"
#include "game/ui/text/LanguageManager.h"

namespace {

/// Presents two new heroes, and what is special about their weapons.
class UINewHeroPanel final : public Component {
public:
    static auto actions() {
        using Me = UINewHeroPanel;
        return Actions{action("close", &Me::onClickCloseBtn), action("shop", &Me::onGoToHeroShop),
                       action("tips1", &Me::onClickTips1), action("tips2", &Me::onClickTips2)};
    }

    void onCreate() override {
        // Paired by index with each other and with places: hero 147 goes with weapon 184 in
        // "all/hero1". A further hero needs an entry in all three arrays, as places.at() throws
        // beyond its end.
        constexpr std::array heroes{147, 146}, weapons{184, 186};
        for (std::size_t i = 0; i < heroes.size(); ++i) {
            const Object& place = object().at(places.at(i));
            place.at<StandingHero>("figure/alive/hero").show(heroes[i]);
            place.at<Label>("name").setText(text("skin_name_{skin.id}"_tids(heroes[i])));
            const SkillData* weapon = SkillTables::shared().find(weapons[i]);
            // If the table lacks the weapon, the texts are looked up with ContentID 0, so the
            // panel still opens.
            const int content = weapon ? weapon->ContentID : 0;
            place.at<Label>("tips/title").setText(text("skill_content_title_{skill.ContentID}"_tids(content)));
            place.at<Label>("tips/content").setText(text("skill_content_des_{skill.ContentID}"_tids(content)));
        }
    }

private:
    static constexpr std::array places{"all/hero1", "all/hero2"};

    void onClickCloseBtn() {
        leave();
        UpdateTipsManager::Instance()->showNotices();
    }
    void onGoToHeroShop() {
        leave();
        UIManager::CreateUI(UI_ChooseHeroPanel);
    }
    void leave() {
        saved().setTwoNewHeros145PanelShow();
        UIManager::close(*this);
    }
    void onClickTips1() { toggle(0); }
    void onClickTips2() { toggle(1); }
    // Each hero's tips switch on their own; opening one does not close the other.
    void toggle(std::size_t hero) {
        Object& tips = object().at(places.at(hero)).at("tips");
        tips.setActive(!tips.isActive());
    }
};
const Registered<UINewHeroPanel> registered{"UINewHeroPanel"};

}  // namespace

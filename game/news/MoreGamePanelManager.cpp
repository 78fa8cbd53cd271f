/*
 * Builds a scrolling list of game cards from JSON that DeviceHelper supplies. Each refresh reads
 * the data again, throws the old cards away and makes new ones, so the cards and _familyGameData
 * stay in step. A tap sends the JSON of its card back to DeviceHelper.
 */
#include "engine/base/Parse.h"
#include "engine/object/Template.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/controls/Button.h"
#include "engine/widget/layout/Grid.h"
#include "engine/widget/layout/ScrollView.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/InnerPushManager.h"

namespace {

/// Other games of the maker, as the phone lists them. The phone also decides where a tap leads.
class MoreGamePanelManager final : public Component {
public:
    static auto fields() {
        return Fields{child("frame/games/view", &MoreGamePanelManager::view_),
                      child("frame/games/view/grid", &MoreGamePanelManager::grid)};
    }

    void onBegin() override { refreshReddot(); }
    /// The player may have installed one of the games meanwhile.
    void onResume() override { refreshReddot(); }

private:
    // Rebuilds everything, not just the dots. The grid is laid out only after the last card is in,
    // and the view is reset after that.
    void refreshReddot() {
        loadCards();
        grid->object().destroyChildren();
        for (std::size_t i = 0; i < _familyGameData.size(); ++i) addCard(i);
        grid->layOut();
        view_->resetPosition();
    }
    void loadCards() {
        _familyGameData.clear();
        // Data that cannot be parsed, or that has no length, gives an empty list. An entry that
        // cannot be read is left out, so an index counts the cards kept and not the entries in the
        // JSON.
        const auto json = record::parse(DeviceHelper::getFamilyGamesData());
        const std::size_t count = json ? record::length(*json).value_or(0) : 0;
        for (std::size_t i = 0; i < count; ++i)
            if (innerPushGameData card; record::read(record::element(*json, i), card)) _familyGameData.push_back(card);
    }
    void addCard(std::size_t index) {
        const innerPushGameData& game = _familyGameData[index];
        // The local variable game hides the method of that name, hence this->game().
        Object& card = *this->game().part<Templates>().copy("prefab/UI/game"_template, &grid->object());
        card.setName(std::to_string(index));
        card.at<Sprite>("icon").setFile(game.icon_image_path);
        card.at<Label>("Label").setText(game.title);
        card.at<Label>("Label2").setText(game.subtitle);
        int hasDot = 0;
        // The flag arrives as text. Anything that does not parse to exactly 1 hides the dot.
        card.at("redot").setActive(parse(game.show_card_red_dot, hasDot) && hasDot == 1);
        const std::string json = game.getJsonString();
        const bool isThere = DeviceHelper::isAppExsit(game.pkg_name) || DeviceHelper::isApplicationExsit(json);
        for (const char* button : {"download", "open"}) {
            // Exactly one button shows: with the game installed, "download" gives true == false
            // and "open" gives true == true.
            card.at(button).setActive(isThere == (button == std::string_view("open")));
            // The handler keeps its own copy of the JSON, so it does not depend on
            // _familyGameData, which the next refresh clears.
            card.at<Button>(button).clicked.add(*this, [json](Object&) { DeviceHelper::clickFamilyGames(json); });
        }
    }

    Ref<ScrollView> view_;
    Ref<Grid> grid;
    std::vector<innerPushGameData> _familyGameData;
};
const Registered<MoreGamePanelManager> registered{"MoreGamePanelManager"};

}  // namespace

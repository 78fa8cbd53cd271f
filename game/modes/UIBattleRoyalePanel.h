#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/modes/RoyaleQueue.h"

/// Shows the players who are waiting for a battle royale, the player first, until the server has a room for them.
class UIBattleRoyalePanel final : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("close", &UIBattleRoyalePanel::onClose)}; }

    void onCreate() override;
    void onClose();

private:
    struct PlayerUI {
        Ref<Sprite> avator;
        Ref<Label> Label_Name;
        Ref<Object> Search, me;
        int userId = 0;  // the player shown there
    };
    void ask();
    Routine updateState();
    void updateList(std::vector<BattleRoyaleMemberData> team);
    void updateUI();
    void show(PlayerUI& place, const BattleRoyaleMemberData* player);

    Ref<Object> players_;
    Ref<Label> count_;
    std::vector<PlayerUI> places_;
    std::vector<BattleRoyaleMemberData> gathered_;  // in the order shown
    bool isFound_ = false;                          // a room was assigned, so no more requests are sent
};

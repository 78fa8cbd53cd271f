#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/modes/RoyaleQueue.h"

/// Players gather for a battle royale: shows who is there, the own player first, until the server has a room for them.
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
        int userId = 0;  // who is shown there
    };
    void ask();
    Routine updateState();
    void updateList(std::vector<BattleRoyaleMemberData> team);
    void updateUI();
    void show(PlayerUI& place, const BattleRoyaleMemberData* player);

    Ref<Object> players_;
    Ref<Label> count_;
    std::vector<PlayerUI> places_;
    std::vector<BattleRoyaleMemberData> gathered_;  // as they are shown
    bool isFound_ = false;                          // there is a room: nothing more is asked
};

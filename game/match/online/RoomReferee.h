#pragma once
#include "game/hero/Referee.h"

/// The referee of online matches. The server does the counting; this only tells it what the player's hero did, with the
/// next message (`BattleNet`).
class RoomReferee final : public Referee {
public:
    void hit(const Hit& hit) override;
    void ate(PlayerEvent& eater, FoodsController& piece) override;
    void learned(PlayerEvent& hero, int skillId, ELearnSkillType how) override;
    void ended(PlayerEvent& fallen) override;
    void attacked(PlayerEvent& hero) override;
    bool judges(const PlayerEvent* by, const PlayerEvent& target) const override;
    bool mayAct() const override;
    bool bringsGear() const override { return false; }

private:
    static void tell(const PlayerEvent& target, float damage, float back);
};

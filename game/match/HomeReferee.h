#pragma once
#include "game/hero/Referee.h"

/// The referee of matches against bots: counts health and pays for kills on this device.
class HomeReferee : public Referee {
public:
    void hit(const Hit& hit) override;
    void ate(PlayerEvent& eater, FoodsController& piece) override;
    void ended(PlayerEvent& fallen) override;
    bool mayFall() const override;

private:
    static void pay(PlayerEvent& winner, const PlayerEvent& beaten, const Hit& hit);
};

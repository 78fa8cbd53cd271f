#pragma once
#include "game/hero/Referee.h"

/// The referee of a new player's lessons: one bite and one hit are enough.
class GuideReferee final : public Referee {
public:
    void hit(const Hit& hit) override;
    void ate(PlayerEvent& eater, FoodsController& piece) override;
    void ended(PlayerEvent& fallen) override;
};

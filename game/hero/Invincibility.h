#pragma once
#include "game/hero/PlayerEvent.h"

/// Protects a hero's health for as long as it shines. Hits still push it, and can be heard.
class Invincibility final : public Component {
public:
    bool getIsWudi() const { return static_cast<bool>(shine_); }
    /// A revived hero appears with a burst of light.
    void createWudi(bool isRevived, float seconds);
    void removeWudi();
    /// Online: lasts for some seconds after the hero entered, by the server's clock.
    void updateWudi(std::int64_t eTime);

private:
    void shine(bool isRevived);

    Ref<Object> shine_;
};

#pragma once
#include "game/hero/PlayerEvent.h"

/// Keeps a hero from harm for as long as one sees it shine. Hits still push and are heard.
class Invincibility final : public Component {
public:
    bool getIsWudi() const { return static_cast<bool>(shine_); }
    /// A revived hero appears with a burst.
    void createWudi(bool isRevived, float seconds);
    void removeWudi();
    /// Online: until some seconds after the moment at which the hero entered, both by the server's clock.
    void updateWudi(std::int64_t eTime);

private:
    void shine(bool isRevived);

    Ref<Object> shine_;
};

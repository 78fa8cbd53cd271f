#include "game/net/NetManager.h"

/// Begins each frame with what the network has brought, so that the state does not change in the middle of a frame.
class NetFrame final : public Component {
public:
    static constexpr int order = -200;
    void onBegin() override { NetManager::Instance()->onStart(); }
    void onFrame() override { NetManager::Instance()->onUpdate(); }
};
static const Registered<NetFrame> registered{"NetFrame"};

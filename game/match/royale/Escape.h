#pragma once
#include "engine/object/Component.h"
#include "game/core/text/Json.h"

class CircleController;
class KillBoardControl;
struct HerosList;

/// What a battle royale has beyond other matches: the gas that closes in, the warning of it, and the board that tells
/// who fell. There is one as long as such a match lasts.
class Escape final : public Component {
public:
    static Fields fields();

    /// The reply that leads into the match says how its gas will close in.
    static void expect(const Json& room);
    /// The match begins: its gas is there.
    static void begin();
    static void end();
    /// A frame of the room.
    void hear(const HerosList& frame);

    void onCreate() override;
    void onDestroy() override;

private:
    Ref<CircleController> circleController_;  // in the arena
    Ref<KillBoardControl> killBoradController_;
};

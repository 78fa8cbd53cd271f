#pragma once
#include "engine/object/Component.h"
#include "game/core/text/Json.h"

class CircleController;
class KillBoardControl;
struct HerosList;

/// What only a battle royale has: the gas that closes in, the warning about it, and the board that lists who fell. It
/// exists as long as such a match lasts.
class Escape final : public Component {
public:
    static Fields fields();

    /// Reads from the reply that leads into the match how the gas will close in.
    static void expect(const Json& room);
    /// The match begins: creates the gas.
    static void begin();
    static void end();
    /// Takes a frame of the room.
    void hear(const HerosList& frame);

    void onCreate() override;
    void onDestroy() override;

private:
    Ref<CircleController> circleController_;  // in the arena
    Ref<KillBoardControl> killBoradController_;
};

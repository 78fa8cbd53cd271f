#pragma once
#include "game/hero/PlayerEvent.h"

class Clips;

enum class EDirectionState { Up, Down, Left, Right };

/// Chooses the clip that a hero's body plays, by what its legs and its hand do and by the family of its weapon.
class Poses : public Component {
public:
    /// Plays a clip. After a clip that plays once, the fitting one follows; but a fallen hero stays down.
    void play3DAnimation(ClipName clip);
    /// Plays the clip that fits what the legs and the hand do now.
    void checkAnimation();
    /// The length of a clip in seconds.
    float length(ClipName clip) const;
    /// The clip for a hit, which depends on the weapon.
    void flinch();
    /// Online: lets a monster break out of the ground if it has just entered, by the server's clock.
    void checkMonsterStartAnimation(std::int64_t eTime);

    void onBegin() override;

    // Kept for others: the game itself calls none of these
    /// Leans the body that way.
    void changePlayerState1(EDirectionState state);

private:
    Clips& clips() const;
    void onMomentOver();

    bool hasAppeared_ = false;
    bool inMoment_ = false;  // a clip that plays once has not ended; the legs' clip waits
};

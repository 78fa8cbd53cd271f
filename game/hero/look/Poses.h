#pragma once
#include "game/hero/PlayerEvent.h"

class Clips;

enum class EDirectionState { Up, Down, Left, Right };

/// Which clip a hero's body plays: by what its legs and its hand do, and by the family of its weapon. Hears, never
/// decides.
class Poses : public Component {
public:
    /// A clip by its name. What plays once goes back to what fits then; a fallen hero stays down.
    void play3DAnimation(ClipName clip);
    /// It leans that way.
    void changePlayerState1(EDirectionState state);
    /// The clip that fits the legs and the hand now.
    void checkAnimation();
    /// Seconds that a clip takes.
    float length(ClipName clip) const;
    /// How it flinches, by what it holds.
    void flinch();
    /// Online: a monster that entered just now, by the server's clock, breaks out of the ground. Once.
    void checkMonsterStartAnimation(std::int64_t eTime);

    void onBegin() override;

private:
    Clips& clips() const;
    void onMomentOver();

    bool hasAppeared_ = false;
    bool inMoment_ = false;  // a clip that plays once is running, and the legs wait for its end
};

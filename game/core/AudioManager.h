#pragma once
#include "game/core/Singleton.h"

/// Plays sound effects: the click of every button, and what happens in the arena near the player.
class AudioManager : public Singleton<AudioManager> {
public:
    /// The click. Every press of a button plays it, so nobody else has to; who does makes it no louder.
    void playButton();
    /// A jingle: what it is about happens to the player, not in the arena.
    void playJingle(SoundName sound);
    /// An effect of that name at a hero. Only heard close by, and only half as loud when it is not the own hero's.
    void playSound(SoundName sound, Object* player, float volume);

    void onCreate() override;

private:
    std::uint64_t clicked_ = 0;  // the step of the last click
};

#pragma once
#include <random>

#include "game/core/Singleton.h"

/// Plays sound effects: the click of every button, and what happens in the arena near the player.
class AudioManager : public Singleton<AudioManager> {
public:
    /// The click. Every press of a button plays it, so nobody else has to; who does makes it no louder.
    void playButton();
    /// A jingle: what it is about happens to the player, not in the arena. The music makes way for it.
    void playJingle(SoundName sound);
    /// A sound of the interface, so many half-tones higher than it is.
    void playNote(SoundName sound, int halfTones = 0);
    /// One of the three cards of an offer turns up, each a note higher than the one before.
    void playCard(std::size_t number);
    /// An effect of that name at a hero. Only heard close by, and only half as loud when it is not the own hero's.
    void playSound(SoundName sound, Object* player, float volume, float pitch = 1);
    /// A note, in tune with the music. What the own hero eats in quick succession climbs a scale.
    void playBite(Object* player);
    void playHeart(Object* player);

    void onCreate() override;

private:
    void play(SoundName sound, Object* player, float volume, float pitch);

    std::uint64_t clicked_ = 0;  // the step of the last click
    std::minstd_rand chance_;    // of its own: nothing in the game depends on what is heard
    std::size_t bites_ = 0;      // one soon after the other
    double lastBite_ = 0;
};

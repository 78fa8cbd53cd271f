#pragma once
#include <random>

#include "game/core/Singleton.h"

/// Plays sound effects: the click of buttons, and what happens in the arena near the player.
class AudioManager : public Singleton<AudioManager> {
public:
    /// The click. Every button press already plays it; a second call in the same frame adds nothing.
    void playButton();
    /// A jingle for an event that concerns the player rather than the arena. The music fades down for it.
    void playJingle(SoundName sound);
    /// An interface sound, raised by that many semitones.
    void playNote(SoundName sound, int halfTones = 0, float volume = 1);
    /// The sound of one of the three cards of an offer being turned up, each a note higher than the one before.
    void playCard(std::size_t number);
    /// Plays an effect at a hero. It is only heard nearby, and at half volume unless it is the player's own hero.
    void playSound(SoundName sound, Object* player, float volume, float pitch = 1);
    /// A note in tune with the music. When the player's hero eats several pieces quickly, the notes climb a scale.
    void playBite(Object* player);
    /// The same notes when the coins or diamonds of a prize land in the purse, one after the other.
    void playPiece(int number);
    void playHeart(Object* player);

    void onCreate() override;

private:
    void play(SoundName sound, Object* player, float volume, float pitch);

    std::uint64_t clicked_ = 0;  // the step of the last click
    std::minstd_rand chance_;    // a generator of its own, so that sounds never affect the game
    std::size_t bites_ = 0;      // eaten in quick succession
    double lastBite_ = 0;
};

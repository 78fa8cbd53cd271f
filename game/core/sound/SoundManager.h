#pragma once
#include "game/core/Singleton.h"
#include "game/core/Switch.h"

class AudioSource;

/// Plays the music, and mutes what the player has switched off.
class SoundManager : public Singleton<SoundManager> {
public:
    static const Switch music, sound;

    /// Finds the scene's music, which plays at the camera.
    void OnStart();
    void onFrame() override;
    /// Switches to another piece of music. The one that plays already goes on.
    void playMusic(SoundName clip);

    // Older names
    bool getSound() const { return sound; }
    void changeSound() { sound.set(!sound); }
    void changeMusic() { music.set(!music); }

    // Kept for others: the game itself calls none of these
    bool getMusic() const { return music; }
    void setSound(bool isOpen) { sound.set(isOpen); }
    void setMusic(bool isOpen) { music.set(isOpen); }

private:
    Ref<AudioSource> bgAudioSource_;
};

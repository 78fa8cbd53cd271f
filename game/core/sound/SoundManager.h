#pragma once
#include "game/core/Singleton.h"

class AudioSource;

/// Whether the player wants to hear effects and music, saved on the device.
class SoundManager : public Singleton<SoundManager> {
public:
    bool music = true;
    bool sound = true;

    /// Finds the scene's music, which plays at the camera.
    void OnStart();
    bool getSound() const;
    bool getMusic() const;
    void setSound(bool isOpen);
    void changeSound() { setSound(!sound); }
    void setMusic(bool isOpen);
    void changeMusic();
    /// Switches to another piece of music.
    void playMusic(SoundName clip);

private:
    Ref<AudioSource> bgAudioSource_;
};

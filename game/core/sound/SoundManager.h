#pragma once
#include "game/core/Singleton.h"

class AudioSource;

/// The player's choice of hearing effects and music, kept on the device.
class SoundManager : public Singleton<SoundManager> {
public:
    bool music = true;
    bool sound = true;

    /// Finds the music of the scene, which plays at the camera.
    void OnStart();
    bool getSound() const;
    bool getMusic() const;
    void setSound(bool isOpen);
    void changeSound() { setSound(!sound); }
    void setMusic(bool isOpen);
    void changeMusic();
    /// Another piece from now on.
    void playMusic(SoundName clip);

private:
    Ref<AudioSource> bgAudioSource_;
};

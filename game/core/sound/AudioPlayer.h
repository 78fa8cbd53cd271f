#pragma once
#include "engine/device/AudioSource.h"
#include "game/core/CoroutineManager.h"

/// Plays what has no place in the world: one sound that loops, and clips and voices over it. How loud each kind is
/// stays on the device.
class AudioPlayer : public Component {
public:
    /// The one of this game, made on first use.
    static AudioPlayer& Builder();

    float audioVolume = 1;
    float soundVolume = 1;
    float voiceVolume = 1;

    void onCreate() override;
    void PlayAudio(SoundName audioName, float volume);
    void PlayVoiceAudio(SoundName audioName) { PlayAudio(audioName, voiceVolume); }
    void PlaySound(SoundName audioName);
    void StopSound() { sound_->stop(); }
    void UpdataSoundVolume() { sound_->volume = soundVolume; }

private:
    AudioSource& addSource();

    Ref<AudioSource> sound_;
};

#pragma once
#include "engine/device/AudioSource.h"
#include "game/core/CoroutineManager.h"

/// Plays sounds that have no position in the world: one looping sound, with clips and voices over it. The volume of
/// each kind is saved on the device. Kept for others: the game itself uses `AudioManager` and `SoundManager`.
class AudioPlayer : public Component {
public:
    float audioVolume = 1;
    float soundVolume = 1;
    float voiceVolume = 1;

    void onCreate() override;
    void PlayAudio(SoundName audioName, float volume);
    void UpdataSoundVolume() { sound_->volume = soundVolume; }
    /// The game's instance, created on first use.
    static AudioPlayer& Builder();
    void PlayVoiceAudio(SoundName audioName) { PlayAudio(audioName, voiceVolume); }
    void PlaySound(SoundName audioName);
    void StopSound() { sound_->stop(); }

private:
    AudioSource& addSource();

    Ref<AudioSource> sound_;
};

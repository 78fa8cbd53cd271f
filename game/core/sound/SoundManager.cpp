/*
 * Applies both switches again in each frame, so whoever changes one needs to call nothing else.
 */
#include "game/core/sound/SoundManager.h"

#include "engine/device/AudioSource.h"
#include "engine/device/Sound.h"
#include "game/core/GameValues.h"
#include "game/core/SingletonMade.h"
#include "game/core/sound/AudioManager.h"

template class Singleton<SoundManager>;

const Switch SoundManager::music{"music"}, SoundManager::sound{"sound"};

void SoundManager::OnStart() {
    AudioManager::Instance();  // plays the click of every button from now on
    bgAudioSource_ = GameValues::Instance()->music;
    onFrame();  // before the first note
    if (bgAudioSource_) bgAudioSource_->play();
}

void SoundManager::onFrame() {
    // Muting at the device also covers effects that did not come through `AudioManager`.
    game().part<Sound>().muteEffects(!sound);
    if (bgAudioSource_) bgAudioSource_->mute(!music);
}

void SoundManager::playMusic(SoundName clip) {
    // A request made before `OnStart` has found a source is dropped, not remembered.
    if (!bgAudioSource_ || bgAudioSource_->clip == clip) return;
    bgAudioSource_->clip = clip;
    bgAudioSource_->play();
}

#include "game/core/sound/SoundManager.h"

#include "engine/device/AudioSource.h"
#include "engine/device/Sound.h"
#include "engine/store/Store.h"
#include "game/core/GameValues.h"
#include "game/core/SingletonMade.h"
#include "game/core/sound/AudioManager.h"

template class Singleton<SoundManager>;

static Store& store() { return Game::current().part<Store>(); }

bool SoundManager::getSound() const { return store().getInt("sound", 1) == 1; }
bool SoundManager::getMusic() const { return store().getInt("music", 1) == 1; }

void SoundManager::OnStart() {
    AudioManager::Instance();  // plays the click of every button from now on
    sound = getSound();
    game().part<Sound>().muteEffects(!sound);
    bgAudioSource_ = GameValues::Instance()->music;
    music = getMusic();
    if (bgAudioSource_) bgAudioSource_->mute(!music);
}

void SoundManager::setSound(bool isOpen) {
    sound = isOpen;
    game().part<Sound>().muteEffects(!isOpen);
    store().setInt("sound", isOpen);
}

void SoundManager::setMusic(bool isOpen) {
    if (bgAudioSource_) bgAudioSource_->mute(!isOpen);
    store().setInt("music", isOpen);
}

void SoundManager::changeMusic() {
    music = !music;
    setMusic(music);
}

void SoundManager::playMusic(SoundName clip) {
    if (!bgAudioSource_) return;
    bgAudioSource_->clip = clip;
    bgAudioSource_->play();
}

/*
 * Keeps one object that survives scene loads and carries an audio source for each sound being
 * played. `Builder` creates it on first use, and `onCreate` prepares the looping source that
 * `PlaySound` and `StopSound` rely on. Each call of `PlayAudio` adds a source of its own, which a
 * coroutine removes after the clip's length.
 */
#include "game/core/sound/AudioPlayer.h"

#include "engine/object/World.h"
#include "engine/store/Store.h"

AudioPlayer& AudioPlayer::Builder() {
    Ref<AudioPlayer>& player = Game::current().part<Ref<AudioPlayer>>();
    if (!player) {
        Object& object = Game::current().world().addObject("AudioPlayer");
        object.surviveLoads();
        player = object.add<AudioPlayer>();
    }
    return *player;
}

AudioSource& AudioPlayer::addSource() {
    AudioSource& source = object().add<AudioSource>();
    source.flat = true;
    return source;
}

void AudioPlayer::onCreate() {
    sound_ = addSource();
    sound_->loops = true;
    Store& store = game().part<Store>();
    for (const auto& [key, volume] : {std::pair("EffectValue", &audioVolume), std::pair("MusicValue", &soundVolume),
                                      std::pair("SpeakValue", &voiceVolume)}) {
        constexpr float unset = -1;
        // Reading -1 means that nothing is saved yet. The default is then stored first, so that
        // the next line reads it back instead of -1.
        if (store.getFloat(key, unset) == unset) store.setFloat(key, *volume);
        *volume = static_cast<float>(store.getFloat(key, unset));
    }
}

static Routine WaitDestroyAudio(float time, Ref<AudioSource> source) {
    co_await seconds(time);
    // The source may have gone during the wait.
    if (source) source->destroy();
}

void AudioPlayer::PlayAudio(SoundName audioName, float volume) {
    AudioSource& source = addSource();
    source.clip = audioName;
    source.volume = volume;
    source.play();
    const float length = game().part<Sound>().length(audioName);
    CoroutineManager::shared().CreateCoroutine(CoroutineManagerType::AUDIO, WaitDestroyAudio(length, source));
}

void AudioPlayer::PlaySound(SoundName audioName) {
    sound_->clip = audioName;
    UpdataSoundVolume();
    sound_->play();
}

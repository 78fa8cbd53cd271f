/*
 * Turns events into sounds on the device, provided that the player has sound switched on.
 * Interface sounds go straight there, while the sounds of heroes pass through `play`, which drops
 * distant ones and softens those of others. The notes for bites and prizes share one scale.
 */
#include "game/core/sound/AudioManager.h"

#include "engine/device/Sound.h"
#include "engine/widget/Touches.h"
#include "game/core/GameValues.h"
#include "game/core/SingletonMade.h"
#include "game/core/sound/SoundManager.h"

template class Singleton<AudioManager>;

// Twelve half-tones double the frequency: 12 gives 2, 0 gives 1 and -4 gives about 0.79.
static float pitchOf(int halfTones) { return std::exp2(static_cast<float>(halfTones) / 12); }

void AudioManager::onCreate() { game().part<Touches>().pressed.add(*this, &AudioManager::playButton); }

void AudioManager::playButton() {
    // The 1 keeps a click in step 0 from looking like a repeat, because `clicked_` starts at 0.
    const std::uint64_t now = game().steps() + 1;
    const bool isNew = std::exchange(clicked_, now) != now;
    if (isNew && SoundManager::Instance()->getSound()) game().part<Sound>().play("button"_sound, 1);
}

void AudioManager::playJingle(SoundName sound) {
    if (!SoundManager::Instance()->getSound()) return;
    Sound& device = game().part<Sound>();
    constexpr float echo = 0.8f;  // the music returns during the last notes
    device.makeWay(device.length(sound) - echo);
    device.play(sound, 1);
}

void AudioManager::playNote(SoundName sound, int halfTones, float volume) {
    if (SoundManager::Instance()->getSound()) game().part<Sound>().play(sound, volume, 0, false, pitchOf(halfTones));
}

void AudioManager::playCard(std::size_t number) {
    // The half-tones of a major chord. `at` throws for a number above 2.
    constexpr std::array chord{0, 4, 7};
    constexpr std::array volume{0.5f, 0.75f, 1.0f};  // the mixer quietens quick repeats; these should get louder
    playNote("card"_sound, chord.at(number), volume.at(number));
}

/// Varies the pitch slightly, so that no two arrows sound alike.
void AudioManager::playSound(SoundName sound, Object* player, float volume, float pitch) {
    play(sound, player, volume, pitch * std::uniform_real_distribution(0.95f, 1.05f)(chance_));
}

static constexpr std::array scale{-4, -2, 0, 3, 5, 8};  // half-tones

void AudioManager::playBite(Object* player) {
    constexpr double soon = 1.5;
    std::size_t step = 0;
    // The bites of other heroes sound the lowest note and leave the player's series untouched.
    if (player && player == GameValues::Instance()->player.get()) {
        // The stored time moves on with each bite, so the limit applies between neighbouring bites
        // and not to the whole series.
        const bool isSoon = game().time() - std::exchange(lastBite_, game().time()) < soon;
        // After a bite at index 0, the fifth quick one reaches index 5, and further ones repeat
        // that top note.
        step = bites_ = isSoon ? std::min(bites_ + 1, scale.size() - 1) : 0;
    }
    play("exp"_sound, player, 0.5f + 0.05f * static_cast<float>(step), pitchOf(scale[step]));
}

void AudioManager::playPiece(int number) {
    playNote("exp"_sound, scale[std::min<std::size_t>(number, scale.size() - 1)], 0.5f);
}

void AudioManager::playHeart(Object* player) { play("hp"_sound, player, 0.5f, 1); }

void AudioManager::play(SoundName sound, Object* player, float volume, float pitch) {
    constexpr float hearing = 10;
    const Ref<Object>& own = GameValues::Instance()->player;
    // Distance is measured from the player's own hero, so without one these sounds stay silent.
    if (!SoundManager::Instance()->getSound() || !player || !own) return;
    if (glm::distance(player->transform().worldPosition(), own->transform().worldPosition()) > hearing) return;
    if (game().part<Sound>().length(sound) <= 0) return;
    if (player != own.get()) volume /= 2;
    game().part<Sound>().play(sound, volume, 0, false, pitch);
}

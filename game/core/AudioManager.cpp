/*
 * Plays sounds while the sound setting is on, and ties the click to the press signal of Touches.
 */
#include "game/core/AudioManager.h"

#include "engine/device/Sound.h"
#include "engine/widget/Touches.h"
#include "game/core/GameValues.h"
#include "game/core/SoundManager.h"

void AudioManager::onCreate() { game().part<Touches>().pressed.add(*this, &AudioManager::playButton); }

void AudioManager::playButton() {
    // The 1 keeps this above the initial 0 of `clicked_`, so a press at step 0 still clicks. A
    // second call in the same step finds its own number and stays silent.
    const std::uint64_t now = game().steps() + 1;
    if (std::exchange(clicked_, now) != now) playJingle("button"_sound);
}

void AudioManager::playJingle(SoundName sound) {
    if (SoundManager::Instance()->getSound()) game().part<Sound>().play(sound, 1);
}

void AudioManager::playSound(SoundName sound, Object* player, float volume) {
    constexpr float hearing = 10;
    const Ref<Object>& own = GameValues::Instance()->player;
    if (!SoundManager::Instance()->getSound() || !player || !own) return;
    if (glm::distance(player->transform().position(), own->transform().position()) > hearing) return;
    if (game().part<Sound>().length(sound) <= 0) return;
    // At another hero, 0.8 becomes 0.4.
    if (player != own.get()) volume /= 2;
    game().part<Sound>().play(sound, volume);
}

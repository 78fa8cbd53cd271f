#include "game/core/AudioManager.h"

#include "engine/device/Sound.h"
#include "engine/widget/Touches.h"
#include "game/core/GameValues.h"
#include "game/core/SoundManager.h"

void AudioManager::onCreate() { game().part<Touches>().pressed.add(*this, &AudioManager::playButton); }

void AudioManager::playButton() {
    const std::uint64_t now = game().steps() + 1;
    if (std::exchange(clicked_, now) == now) return;
    if (SoundManager::Instance()->getSound()) game().part<Sound>().play("Sound/button", 1);
}

void AudioManager::playSound(std::string_view sound, Object* player, float volume) {
    constexpr float hearing = 10;
    const Ref<Object>& own = GameValues::Instance()->player;
    if (!SoundManager::Instance()->getSound() || !player || !own) return;
    if (glm::distance(player->transform().position(), own->transform().position()) > hearing) return;
    const std::string clip = "Sound/" + std::string(sound);
    if (game().part<Sound>().length(clip) <= 0) return;
    if (player != own.get()) volume /= 2;
    game().part<Sound>().play(clip, volume);
}

#include "game/core/AudioManager.h"

#include "engine/device/AudioSource.h"
#include "engine/widget/Touches.h"
#include "game/core/AutoDestroy.h"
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
    const std::string clip = "Sound/" + std::string(sound);
    const float length = game().part<Sound>().length(clip);
    const Ref<Object>& own = GameValues::Instance()->player;
    if (length <= 0 || !SoundManager::Instance()->getSound() || !player || !own) return;
    if (glm::distance(player->transform().position(), own->transform().position()) > hearing) return;
    if (player != own.get()) volume /= 2;

    Object& source = game().world().addObject(clip);
    source.transform().setPosition(player->transform().position());
    source.add<AutoDestroy>().destroyTime = length;
    AudioSource& audio = source.add<AudioSource>();
    audio.clip = clip;
    audio.volume = volume;
    audio.flat = true;
    audio.play();
}

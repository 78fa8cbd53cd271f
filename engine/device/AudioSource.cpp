/*
 * Plays a clip through the game's Sound, either as a voice of its own or as the game's music.
 * Loudness and side come from heard, which compares the object's position with the Ears;
 * onLateFrame applies them anew to looping voices.
 */
#include "engine/device/AudioSource.h"

#include <algorithm>

#include "engine/object/Game.h"

static const Registered<AudioSource> registered{"source"};

static Sound& sound() { return Game::current().part<Sound>(); }

void AudioSource::onEnable() {
    if (playsAtOnce) play();
}

void AudioSource::play() {
    plays_ = true;
    if (music) return sound().playMusic(clip, volume);
    sound().stop(voice_);
    begin();
}

void AudioSource::begin() {
    const auto [loudness, side] = heard();
    voice_ = sound().play(clip, loudness, side, loops);
}

void AudioSource::stop() {
    // A source that isn't playing must do nothing here: onDisable calls this too, and would
    // silence music that another source started.
    if (!std::exchange(plays_, false)) return;
    if (music) return sound().playMusic({}, 0);
    sound().stop(std::exchange(voice_, 0));
}

void AudioSource::mute(bool muted) {
    // A looping voice follows at the next onLateFrame, through heard.
    muted_ = muted;
    if (music) sound().muteMusic(muted);
}

/// Sounds out of earshot are not played. A looping one starts again once it can be heard.
void AudioSource::onLateFrame() {
    if (!plays_ || !loops || music) return;
    if (!sound().isPlaying(voice_)) return begin();
    const auto [loudness, side] = heard();
    sound().change(voice_, loudness, side);
}

AudioSource::Heard AudioSource::heard() const {
    if (muted_) return {0, 0};
    if (flat) return {volume, 0};
    const vec3 way = transform().worldPosition() - Game::current().part<Ears>().position;
    const float distance = glm::length(way);
    if (distance > range) return {0, 0};
    // With a range of 10, a distance of 5 gives 1 - 0.25 = 0.75 of the volume.
    const float part = distance / range, fading = rollOff.empty() ? 1 - part * part : rollOff.at(distance);
    return {volume * fading, std::clamp(way.x / range, -1.0f, 1.0f)};
}

void playAt(SoundName clip, vec3 point, float volume) {
    constexpr float range = 12;
    const vec3 way = point - Game::current().part<Ears>().position;
    // Fades evenly, unlike heard: half as loud at 6, and not played at all from 12 on.
    const float fading = 1 - glm::length(way) / range;
    if (fading > 0) sound().play(clip, volume * fading, std::clamp(way.x / range, -1.0f, 1.0f));
}

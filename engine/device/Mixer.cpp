#include "engine/device/Mixer.h"

#include <algorithm>

namespace {

/// The share of the way to go with each sample so that most of it is done after that many seconds.
constexpr float within(float seconds) { return 1 / (seconds * Mixer::rate); }
constexpr float noClick = within(0.004f);
constexpr float silent = 0.0005f;

/// How loud each ear hears a sound from that side, −1 to 1. Even the far ear always hears some of it.
vec2 earsOf(float volume, float side) {
    const auto ear = [](float part) { return std::clamp(part, 0.35f, 1.0f); };
    return std::clamp(volume, 0.0f, 1.0f) * vec2(ear(1 - side), ear(1 + side));
}

}  // namespace

Mixer::Clip* Mixer::find(SoundName clip) {
    const auto known = clips_.find(clip);
    if (known != clips_.end()) return &known->second;
    Clip& made = clips_[std::string(clip)];
    const auto path = fileOf(clip);
    made.rest = path ? Ogg::open(*path) : nullptr;
    if (!made.rest) return &made;
    made.seconds = made.rest->seconds();
    made.pace = static_cast<float>(made.rest->rate()) / rate;
    made.samples.reserve(static_cast<std::size_t>(made.seconds * static_cast<float>(made.rest->rate())) + 1);
    return &made;
}

Mixer::Playing* Mixer::find(Voice voice) {
    const auto found = std::ranges::find(playing_, voice, &Playing::voice);
    return voice == 0 || found == playing_.end() || found->ends ? nullptr : &*found;
}

float Mixer::length(SoundName clip) { return find(clip)->seconds; }

Sound::Voice Mixer::play(SoundName name, float volume, float side, bool loops, float pitch) {
    constexpr double moment = 0.03 * rate;
    Clip* clip = find(name);
    const std::scoped_lock hold(lock_);
    if (effectsMuted_ || volume <= 0 || clip->seconds <= 0) return 0;
    vec2 ears = earsOf(volume, side);
    for (Playing& other : playing_) {
        if (loops || other.loops || other.ends || other.clip != clip || other.at > moment) continue;
        other.ears.wanted = glm::max(other.ears.wanted, ears);
        return 0;
    }
    if (!loops) ears *= freshness(*clip);
    if (!makeRoom(std::max(ears.x, ears.y))) return 0;
    playing_.push_back({++last_, clip, 0, clip->pace * pitch, {ears, ears}, loops, false});
    return last_;
}

/// 1 for a clip that was not played for a while; a shot that repeats five times a second soon gets half as loud.
float Mixer::freshness(Clip& clip) const {
    constexpr double memory = 0.6;  // seconds
    clip.often = 1 + clip.often * static_cast<float>(std::exp((clip.heard - now_) / memory));
    clip.heard = now_;
    return 1 / std::sqrt(clip.often);
}

/// Too many sounds at once are only noise: the quietest one stops, or a new one that would be quieter doesn't start.
bool Mixer::makeRoom(float loudness) {
    constexpr int most = 32;
    if (std::ranges::count(playing_, false, &Playing::ends) < most) return true;
    const auto loudnessOf = [](const Playing& one) {
        return one.ends || one.loops ? 2 : std::max(one.ears.wanted.x, one.ears.wanted.y);
    };
    Playing& quietest = *std::ranges::min_element(playing_, {}, loudnessOf);
    if (loudnessOf(quietest) > loudness) return false;
    return quietest.ends = true;
}

void Mixer::change(Voice voice, float volume, float side) {
    const std::scoped_lock hold(lock_);
    if (Playing* one = find(voice)) one->ears.wanted = earsOf(volume, side);
}

void Mixer::stop(Voice voice) {
    const std::scoped_lock hold(lock_);
    if (Playing* one = find(voice)) one->ends = true;
}

bool Mixer::isPlaying(Voice voice) {
    const std::scoped_lock hold(lock_);
    return find(voice);
}

void Mixer::playMusic(SoundName clip, float volume) {
    const auto path = clip.empty() ? std::nullopt : fileOf(clip);
    auto file = path ? Ogg::open(*path) : nullptr;
    const std::scoped_lock hold(lock_);
    for (Song& song : songs_) song.ends = true;
    if (file) songs_.push_back({std::move(file), {0, volume}, false});
}

void Mixer::makeWay(float seconds) {
    const std::scoped_lock hold(lock_);
    wayLeft_ = std::max(wayLeft_, static_cast<int>(seconds * rate));
}

void Mixer::muteMusic(bool muted) {
    const std::scoped_lock hold(lock_);
    musicOn_.wanted = muted ? 0 : 1;
}

void Mixer::muteEffects(bool muted) {
    const std::scoped_lock hold(lock_);
    effectsMuted_ = muted;
    for (Playing& one : playing_) one.ends |= muted;
}

void Mixer::pause(bool paused) {
    const std::scoped_lock hold(lock_);
    master_.wanted = paused ? 0 : 1;
}

/// Interpolates between two samples, so that a clip can be played at a higher or lower pitch.
std::optional<float> Mixer::next(Playing& one) {
    std::vector<float>& samples = one.clip->samples;
    while (one.clip->rest && static_cast<double>(samples.size()) < one.at + 2) {
        const auto moment = one.clip->rest->next();
        moment ? samples.push_back((moment->x + moment->y) / 2) : one.clip->rest.reset();
    }
    const auto length = static_cast<double>(samples.size());
    if (one.at >= length) {
        if (!one.loops || samples.empty()) return std::nullopt;
        one.at -= length;
    }
    const auto first = static_cast<std::size_t>(one.at);
    const float rest = static_cast<float>(one.at - static_cast<double>(first));
    const float from = samples[first], to = first + 1 < samples.size() ? samples[first + 1]
                                            : one.loops                ? samples[0]
                                                                       : 0;
    one.at += one.pace;
    return from + (to - from) * rest;
}

vec2 Mixer::nextOfEffects() {
    vec2 sum{0};
    std::erase_if(playing_, [&sum](Playing& one) {
        if (one.ends) one.ears.wanted = {0, 0};
        const auto sample = next(one);
        const vec2 ears = one.ears.glide(noClick);
        if (!sample || (one.ends && std::max(ears.x, ears.y) < silent)) return true;
        sum += ears * *sample;
        return false;
    });
    return sum;
}

vec2 Mixer::nextOfMusic() {
    constexpr float comes = within(0.25f), goes = within(0.1f), aside = 0.4f;
    vec2 sum{0};
    std::erase_if(songs_, [&sum](Song& song) {
        if (song.ends) song.volume.wanted = 0;
        const float volume = song.volume.glide(song.ends ? goes : comes);
        if (song.ends && volume < silent) return true;
        auto moment = song.file->next();
        if (!moment) {
            song.file->rewind();
            moment = song.file->next();
        }
        sum += moment.value_or(vec2(0)) * volume;
        return false;
    });
    way_.wanted = wayLeft_ > 0 ? aside : 1;
    wayLeft_ = std::max(0, wayLeft_ - 1);
    return sum * way_.glide(wayLeft_ > 0 ? within(0.03f) : comes) * musicOn_.glide(within(0.02f));
}

/// Turns everything down as far as the loudest sample needs, then slowly up again.
vec2 Mixer::limit(vec2 moment) {
    constexpr float most = 0.89f;
    const float peak = std::max(std::abs(moment.x), std::abs(moment.y));
    limit_ += (1 - limit_) * within(0.15f);
    if (peak * limit_ > most) limit_ = most / peak;
    return moment * limit_;
}

void Mixer::mix(std::span<vec2> moments) {
    const std::scoped_lock hold(lock_);
    now_ += static_cast<double>(moments.size()) / rate;
    for (vec2& moment : moments) {
        const float master = master_.glide(noClick);
        // While paused, all sounds stop where they are and go on when the player is back.
        moment = master_.wanted == 0 && master < silent ? vec2(0) : limit(nextOfMusic() + nextOfEffects()) * master;
    }
}

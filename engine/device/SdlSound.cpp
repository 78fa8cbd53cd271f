/*
 * Plays clips and music through SDL_mixer, or falls back to `Silence` if the device does not open.
 * A clip is loaded at its first use and kept until the end; each start of it takes one of 48
 * channels. The number handed back encodes channel and turn, and `change`, `stop` and `isPlaying`
 * check it against a table, so an outdated number does nothing. Music has one slot with its own
 * volume and mute.
 */
#include <SDL.h>
#include <SDL_mixer.h>
#include <fcntl.h>
#include <unistd.h>

#include <map>

#include "engine/base/Log.h"
#include "engine/device/Sound.h"
#include "engine/object/Game.h"

namespace {

constexpr int rate = 44100;
constexpr int channels = 2;
// A sample of AUDIO_S16SYS takes 2 bytes, so a stereo frame takes 4. This must agree with the
// format that `openSound` passes.
constexpr int bytesPerFrame = channels * 2;
constexpr int voices = 48;

struct ChunkEnd {
    void operator()(Mix_Chunk* chunk) const { Mix_FreeChunk(chunk); }
};
struct MusicEnd {
    void operator()(Mix_Music* music) const { Mix_FreeMusic(music); }
};

/// Keeps the system's sound library from filling a page with complaints when there is no device.
class Hush {
public:
    Hush() {
        const int nowhere = ::open("/dev/null", O_WRONLY);
        dup2(nowhere, STDERR_FILENO);
        close(nowhere);
    }
    ~Hush() {
        dup2(errors_, STDERR_FILENO);
        close(errors_);
    }
    Hush(const Hush&) = delete;
    Hush& operator=(const Hush&) = delete;

private:
    // Members are initialized before the constructor's body runs, so this copy still points to the
    // real error output.
    const int errors_ = dup(STDERR_FILENO);
};

class SdlSound final : public Sound {
public:
    SdlSound() { Mix_AllocateChannels(voices); }
    ~SdlSound() override {
        // Members would be freed only after this body, so they are emptied here: chunks and music
        // have to go before Mix_CloseAudio.
        Mix_HaltChannel(-1);
        music_.reset();
        clips_.clear();
        Mix_CloseAudio();
    }

    float length(SoundName clip) override {
        const Mix_Chunk* chunk = find(clip);
        // With 4 bytes per frame, 352800 bytes / (44100 * 4) are 2 seconds.
        return chunk ? static_cast<float>(chunk->alen) / (rate * bytesPerFrame) : 0;
    }

    // Turn 2 on channel 5 gives 2 * 48 + 5 = 101, and 101 % 48 is 5 again. Turns start at 1, so 0
    // stays free for none, which is also the answer when all channels are busy.
    Voice play(SoundName clip, float volume, float side, bool loops) override {
        if (effectsMuted_ || volume <= 0) return 0;
        Mix_Chunk* chunk = find(clip);
        const int channel = chunk ? Mix_PlayChannel(-1, chunk, loops ? -1 : 0) : -1;
        if (channel < 0) return 0;
        // A channel is used again by later clips: the number of its turn tells them apart.
        const Voice voice = ++turns_ * voices + channel;
        playing_[static_cast<std::size_t>(channel)] = voice;
        // Comes after the entry in the table, since `change` ignores voices that are not there.
        // The channel may still have its previous clip's volume.
        change(voice, volume, side);
        return voice;
    }

    void change(Voice voice, float volume, float side) override {
        if (!isPlaying(voice)) return;
        Mix_Volume(voice % voices, static_cast<int>(volume * MIX_MAX_VOLUME));
        // The far ear keeps 35 percent: side 1 gives 89 on the left and 255 on the right, side 0
        // gives 255 on both.
        const auto ear = [](float part) { return static_cast<Uint8>(255 * std::clamp(part, 0.35f, 1.0f)); };
        Mix_SetPanning(voice % voices, ear(1 - side), ear(1 + side));
    }

    void stop(Voice voice) override {
        if (isPlaying(voice)) Mix_HaltChannel(voice % voices);
    }

    bool isPlaying(Voice voice) override {
        return voice > 0 && playing_[static_cast<std::size_t>(voice % voices)] == voice && Mix_Playing(voice % voices);
    }

    void playMusic(SoundName clip, float volume) override {
        music_.reset();
        const auto file = clip.empty() ? std::nullopt : fileOf(clip);
        if (!file) return;
        music_.reset(Mix_LoadMUS(file->c_str()));
        if (!music_) return fault(file->string() + ": " + Mix_GetError());
        musicVolume_ = volume;
        Mix_FadeInMusic(music_.get(), -1, 600);
        // Sets the volume just stored, or 0, so that music started while muted stays silent.
        muteMusic(musicMuted_);
    }

    void muteMusic(bool muted) override {
        musicMuted_ = muted;
        Mix_VolumeMusic(muted ? 0 : static_cast<int>(musicVolume_ * MIX_MAX_VOLUME));
    }

    void muteEffects(bool muted) override {
        effectsMuted_ = muted;
        // Halted clips do not come back when effects are turned on again, not even loops.
        if (muted) Mix_HaltChannel(-1);
    }

    void pause(bool paused) override {
        paused ? Mix_Pause(-1) : Mix_Resume(-1);
        paused ? Mix_PauseMusic() : Mix_ResumeMusic();
    }

private:
    Mix_Chunk* find(SoundName clip) {
        if (const auto known = clips_.find(clip); known != clips_.end()) return known->second.get();
        // The entry is made before loading, so a clip that fails stays null and is neither tried
        // nor reported again.
        auto& chunk = clips_[std::string(clip)];
        const auto file = fileOf(clip);
        if (!file) return nullptr;
        chunk.reset(Mix_LoadWAV(file->c_str()));
        if (!chunk) fault(file->string() + ": " + Mix_GetError());
        return chunk.get();
    }

    std::map<std::string, std::unique_ptr<Mix_Chunk, ChunkEnd>, std::less<>> clips_;
    std::unique_ptr<Mix_Music, MusicEnd> music_;
    std::array<Voice, voices> playing_{};
    int turns_ = 0;
    float musicVolume_ = 1;
    bool musicMuted_ = false, effectsMuted_ = false;
};

}  // namespace

std::unique_ptr<Sound> openSound() {
    const Hush hush;
    // Never quit again: SDL takes a tenth of a second for that, and the process ends anyway.
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(rate, AUDIO_S16SYS, channels, 1024) == 0)
        return std::make_unique<SdlSound>();
    return std::make_unique<Silence>();
}

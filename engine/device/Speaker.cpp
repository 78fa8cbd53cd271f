#include <SDL.h>
#include <fcntl.h>
#include <unistd.h>

#include "engine/device/Mixer.h"

namespace {

/// Keeps the system's sound library from printing a page of complaints when there is no device.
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
    const int errors_ = dup(STDERR_FILENO);
};

/// Plays the mix on the sound device, which asks for samples on its own thread.
class Speaker final : public Mixer {
public:
    ~Speaker() override { close(); }

    /// Returns false when there is no device.
    bool open() {
        const Hush hush;
        if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
        SDL_AudioSpec wanted{};
        wanted.freq = rate;
        wanted.format = AUDIO_F32SYS;
        wanted.channels = 2;
        wanted.samples = 1024;  // 23 ms: with half of that, the sound crackles when a busy machine calls back late
        wanted.userdata = this;
        wanted.callback = [](void* self, Uint8* bytes, int size) {
            static_assert(sizeof(vec2) == 2 * sizeof(float));
            static_cast<Speaker*>(self)->mix({reinterpret_cast<vec2*>(bytes), size / sizeof(vec2)});
        };
        const SDL_AudioDeviceID device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
        if (device) SDL_PauseAudioDevice(device, 0);
        return device != 0;
    }

    /// Even silence would keep the processor and the sound card awake.
    void pause(bool paused) override {
        Mixer::pause(paused);
        if (paused) {
            constexpr int fades = 50;  // milliseconds, or it would end with a click
            SDL_Delay(fades);
            close();
        } else {
            open();
        }
    }

private:
    /// Ends the whole audio subsystem: only then does the next start find a sound server that was restarted meanwhile.
    static void close() {
        if (SDL_WasInit(SDL_INIT_AUDIO)) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
};

}  // namespace

std::unique_ptr<Sound> openSound() {
    if (auto speaker = std::make_unique<Speaker>(); speaker->open()) return speaker;
    return std::make_unique<Silence>();
}

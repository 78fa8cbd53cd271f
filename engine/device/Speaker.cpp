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
    Speaker() {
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
        device_ = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
        if (device_) SDL_PauseAudioDevice(device_, 0);
    }
    ~Speaker() override {
        if (device_) SDL_CloseAudioDevice(device_);
    }
    bool isOpen() const { return device_ != 0; }

private:
    SDL_AudioDeviceID device_ = 0;
};

}  // namespace

std::unique_ptr<Sound> openSound() {
    const Hush hush;
    // The audio subsystem is never shut down again: SDL takes a tenth of a second for that, and the process ends
    // anyway.
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0)
        if (auto speaker = std::make_unique<Speaker>(); speaker->isOpen()) return speaker;
    return std::make_unique<Silence>();
}

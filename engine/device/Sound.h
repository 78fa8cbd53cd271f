#pragma once
#include <filesystem>
#include <map>
#include <memory>
#include <optional>

#include "engine/object/Name.h"

/// Plays sounds and music. Clips are the files in `assets/Sound`; a missing one is silent. An implementation plays them
/// on a device, or not at all.
class Sound {
public:
    /// Identifies one playing clip; 0 is none.
    using Voice = int;

    virtual ~Sound() = default;

    /// Seconds of a clip; 0 when it is missing.
    virtual float length(SoundName clip) = 0;
    /// `volume` from 0 to 1, `side` from −1 (left) to 1 (right); twice the `pitch` is an octave higher.
    virtual Voice play(SoundName clip, float volume, float side = 0, bool loops = false, float pitch = 1) = 0;
    virtual void change(Voice voice, float volume, float side) = 0;
    virtual void stop(Voice voice) = 0;
    virtual bool isPlaying(Voice voice) = 0;

    /// Plays one piece of music in a loop, in place of the one before. An empty name stops it.
    virtual void playMusic(SoundName clip, float volume) = 0;
    /// Turns the music down for so many seconds, so that something else can be heard.
    virtual void makeWay(float seconds) = 0;
    virtual void muteMusic(bool muted) = 0;
    virtual void muteEffects(bool muted) = 0;
    /// The app left the foreground, or came back.
    virtual void pause(bool paused) = 0;

protected:
    static std::optional<std::filesystem::path> fileOf(SoundName clip);
};

/// The device's speaker, or silence where there is none.
std::unique_ptr<Sound> openSound();

/// Plays nothing. Clips still report the length of their files.
class Silence : public Sound {
public:
    float length(SoundName clip) override;
    Voice play(SoundName, float, float, bool, float) override { return 0; }
    void change(Voice, float, float) override {}
    void stop(Voice) override {}
    bool isPlaying(Voice) override { return false; }
    void playMusic(SoundName, float) override {}
    void makeWay(float) override {}
    void muteMusic(bool) override {}
    void muteEffects(bool) override {}
    void pause(bool) override {}

private:
    std::map<std::string, float, std::less<>> lengths_;  // of the clips that were asked for
};

#pragma once
#include <map>
#include <memory>

#include "engine/object/Name.h"

/// What the player hears. Clips are the files of `assets/Sound`; a missing one is silent. Behind it stands a device, or
/// nothing at all.
class Sound {
public:
    /// One clip that is being played; 0 is none.
    using Voice = int;

    virtual ~Sound() = default;

    /// Seconds of a clip; 0 when it is missing.
    virtual float length(SoundName clip) = 0;
    /// `volume` from 0 to 1, `side` from −1 (left) to 1 (right); twice the `pitch` is an octave higher.
    virtual Voice play(SoundName clip, float volume, float side = 0, bool loops = false, float pitch = 1) = 0;
    virtual void change(Voice voice, float volume, float side) = 0;
    virtual void stop(Voice voice) = 0;
    virtual bool isPlaying(Voice voice) = 0;

    /// One piece of music, over and over, in place of the one before. None ends it.
    virtual void playMusic(SoundName clip, float volume) = 0;
    /// For so long the music steps back, so that something else is heard.
    virtual void makeWay(float seconds) = 0;
    virtual void muteMusic(bool muted) = 0;
    virtual void muteEffects(bool muted) = 0;
    /// The app left the front, or came back.
    virtual void pause(bool paused) = 0;

protected:
    static std::optional<std::filesystem::path> fileOf(SoundName clip);
};

/// The device's speaker, or silence where there is none.
std::unique_ptr<Sound> openSound();

/// Plays nothing, at any speed; every clip has the length that the file says.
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

#pragma once
#include <map>
#include <mutex>
#include <span>
#include <vector>

#include "engine/device/Ogg.h"
#include "engine/device/Sound.h"

/// Adds up what is heard, moment by moment. It knows no device: a speaker or a file takes the samples from it.
///
/// Nothing clicks: whatever begins, changes or is broken off does so within a few thousandths of a second. Nothing is
/// cut off at the top: when too much sounds at once, all of it is a little quieter. Of the same clip at the same moment
/// only one is heard, since ten arrows in one wall are no louder than two. What is heard again and again steps back, as
/// it does for any ear, so that what matters stands out.
class Mixer : public Sound {
public:
    static constexpr int rate = 44100;  ///< moments a second

    float length(SoundName clip) override;
    Voice play(SoundName clip, float volume, float side = 0, bool loops = false, float pitch = 1) override;
    void change(Voice voice, float volume, float side) override;
    void stop(Voice voice) override;
    bool isPlaying(Voice voice) override;
    void playMusic(SoundName clip, float volume) override;
    void makeWay(float seconds) override;
    void muteMusic(bool muted) override;
    void muteEffects(bool muted) override;
    void pause(bool paused) override;

    /// The next moments, each as the left and the right ear hear it. Any thread may ask.
    void mix(std::span<vec2> moments);

private:
    /// Goes to where it should be, at a pace that nobody hears as a click.
    template <class T>
    struct Gliding {
        T now{}, wanted{};
        T glide(float share) { return now += (wanted - now) * share; }
    };
    struct Clip {
        std::vector<float> samples;
        float pace = 1;  // its samples for each of ours
        // How often it was heard lately, and when that was counted
        float often = 0;
        double heard = 0;
    };
    struct Playing {
        Voice voice;
        Clip* clip;
        double at;
        float pace;
        Gliding<vec2> ears;
        bool loops, ends;
    };
    struct Song {
        std::unique_ptr<Ogg> file;
        Gliding<float> volume;
        bool ends;
    };

    Clip* find(SoundName clip);
    Playing* find(Voice voice);
    float freshness(Clip& clip) const;
    bool makeRoom(float loudness);
    static std::optional<float> next(Playing& one);
    vec2 nextOfMusic();
    vec2 nextOfEffects();
    vec2 limit(vec2 moment);

    std::map<std::string, Clip, std::less<>> clips_;  // of the game's thread alone; a clip stays where it is
    std::mutex lock_;                                 // of all below
    std::vector<Playing> playing_;
    std::vector<Song> songs_;  // the one of now, and those that fade
    Voice last_ = 0;
    double now_ = 0;  // seconds that were mixed
    Gliding<float> master_{1, 1}, musicOn_{1, 1}, way_{1, 1};
    int wayLeft_ = 0;  // moments for which the music still makes way
    float limit_ = 1;
    bool effectsMuted_ = false;
};

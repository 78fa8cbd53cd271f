#pragma once
#include <map>
#include <mutex>
#include <span>
#include <vector>

#include "engine/device/Ogg.h"
#include "engine/device/Sound.h"

/// Mixes all playing sounds. It knows no device: a speaker or a file takes the samples from it.
///
/// Nothing clicks: every start, change and stop is spread over a few thousandths of a second. Nothing clips: when too
/// much sounds at once, everything gets a little quieter. If the same clip is started several times at one moment, it
/// plays only once, since ten arrows in one wall are no louder than two. Sounds that repeat all the time get quieter,
/// so that what matters stands out.
class Mixer : public Sound {
public:
    static constexpr int rate = 44100;  ///< samples a second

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

    /// Fills in the next samples, each with the left and the right channel. May be called from any thread.
    void mix(std::span<vec2> moments);

private:
    /// Approaches the wanted value slowly enough that no click is heard.
    template <class T>
    struct Gliding {
        T now{}, wanted{};
        T glide(float share) { return now += (wanted - now) * share; }
    };
    struct Clip {
        std::vector<float> samples;  // as many as were heard so far
        std::unique_ptr<Ogg> rest;   // decodes the others when they are due; all at once would halt a fight
        float seconds = 0;
        float pace = 1;  // how many of its samples pass for each of ours
        // How often it was played lately, and when that was last updated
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

    std::map<std::string, Clip, std::less<>> clips_;  // used by the game's thread only; clips never move in memory
    std::mutex lock_;                                 // guards everything below
    std::vector<Playing> playing_;
    std::vector<Song> songs_;  // the current one, and those that fade out
    Voice last_ = 0;
    double now_ = 0;  // seconds mixed so far
    Gliding<float> master_{1, 1}, musicOn_{1, 1}, way_{1, 1};
    int wayLeft_ = 0;  // samples for which the music stays quiet
    float limit_ = 1;
    bool effectsMuted_ = false;
};

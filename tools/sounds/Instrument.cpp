/*
 * Computes a note sample by sample and adds it to a `Mix`. `voiceOf()` picks the generator for the
 * instrument's wave; `play()` then asks it for one sample after another, passing the pitch of that
 * moment, and applies the envelope, the filter and the volumes. Voices keep their state between
 * calls, so each note gets new ones. Plucked strings and noise draw from the shared `chance`, so
 * the order of the notes affects how they sound.
 */
#include "tools/sounds/Instrument.h"

#include <cmath>
#include <memory>
#include <numbers>
#include <numeric>

namespace {

// Phases are counted in turns and become radians only inside the sines.
constexpr double turn = 2 * std::numbers::pi;

/// A wave that is generated sample by sample; `step` is the part of a turn that one sample takes.
class Voice {
public:
    virtual ~Voice() = default;
    virtual double next(double step) = 0;
};

/// Sine, triangle, square and saw. The jumps in the last two are smoothed, or they would whistle.
class Oscillator final : public Voice {
public:
    Oscillator(Instrument::Wave wave, double phase) : wave_(wave), phase_(phase) {}
    double next(double step) override {
        phase_ = std::fmod(phase_ + step, 1);
        switch (wave_) {
            case Instrument::Wave::triangle: return 4 * std::abs(phase_ - 0.5) - 1;
            // A saw falls from 1 to -1 where the phase wraps. The correction brings both sides to
            // 0 there, so the fall is spread over two samples.
            case Instrument::Wave::saw: return 2 * phase_ - 1 - jump(phase_, step);
            case Instrument::Wave::square:
                // A square jumps up at phase 0 and down at 0.5, hence two corrections with
                // opposite signs.
                return (phase_ < 0.5 ? 1 : -1) + jump(phase_, step) - jump(std::fmod(phase_ + 0.5, 1), step);
            default: return std::sin(turn * phase_);
        }
    }

private:
    // Differs from 0 only within one step of the wrap: with a step of 0.01, phase 0.995 gives
    // 0.25, phase 0.005 gives -0.25, and 0.5 gives 0.
    static double jump(double phase, double step) {
        if (phase < step) return -std::pow(phase / step - 1, 2);
        if (phase > 1 - step) return std::pow((phase - 1) / step + 1, 2);
        return 0;
    }
    Instrument::Wave wave_;
    double phase_;
};

/// A struck body: a tone with overtones that fade sooner.
class Struck final : public Voice {
public:
    Struck(double ratio, double brightness, double decay) : ratio_(ratio), strength_(brightness) {
        // The overtones fall to a third in 0.3 of the decay time, leaving a plain sine. `decay`
        // must be above 0.
        fade_ = std::exp(-1 / (decay * 0.3 * sampleRate));
    }
    double next(double step) override {
        // Not wrapped at 1: with a ratio such as 3.51 the overtone would jump there.
        phase_ += step;
        strength_ *= fade_;
        return std::sin(turn * phase_ + strength_ * std::sin(turn * phase_ * ratio_));
    }

private:
    double ratio_, strength_, fade_, phase_ = 0;
};

/// A plucked string: a short noise that runs round and round and gets duller.
class String final : public Voice {
public:
    String(double step, double brightness, double decay, std::minstd_rand& chance) {
        const double length = 1 / step - 0.5;
        string_.resize(static_cast<std::size_t>(length));
        // The whole part of the length is the number of points, the rest is left to interpolation:
        // a step of 0.01 gives 99 points and 0.5.
        part_ = length - std::floor(length);
        // Applied once per trip round the string, and `step * sampleRate` is the number of trips
        // per second. At 200 Hz and a decay of 0.5 seconds that makes 100 trips, each keeping
        // about 0.99.
        fade_ = std::exp(-1 / (decay * step * sampleRate));
        double dull = 0;
        for (double& point : string_) {
            // Brightness 1 and above leaves the noise as it is, less makes it duller, and 0 leaves
            // the string silent.
            dull += (std::uniform_real_distribution(-1.0, 1.0)(chance) - dull) * std::min(1.0, brightness);
            point = dull;
        }
        // A string that does not swing around zero would press on the loudspeaker.
        const double rest = std::accumulate(string_.begin(), string_.end(), 0.0) / static_cast<double>(string_.size());
        for (double& point : string_) point -= rest;
    }
    // Ignores the step, because the string's length is fixed when it is made: a plucked note keeps
    // its first pitch.
    double next(double) override {
        const std::size_t after = (at_ + 1) % string_.size();
        // The mean of neighbours weakens high overtones most, so the tone gets duller with each
        // trip.
        const double mean = (string_[at_] + string_[after]) / 2 * fade_;
        // Interpolates between two points, since the string's length is not a whole number and it would be out of tune.
        const double out = (1 - part_) * mean + part_ * last_;
        last_ = mean;
        string_[at_] = out;
        at_ = after;
        return out * 2;
    }

private:
    std::vector<double> string_;
    double part_, fade_, last_ = 0;
    std::size_t at_ = 0;
};

/// Noise around a pitch, like wind.
class Wind final : public Voice {
public:
    Wind(double width, std::minstd_rand& chance) : width_(std::max(width, 0.02)), chance_(chance) {}
    double next(double step) override {
        // This kind of filter runs away at high rates; the limit keeps `pace` below 0.97.
        const double pace = 2 * std::sin(std::numbers::pi * std::min(step, 0.16));
        low_ += pace * band_;
        band_ += pace * (std::uniform_real_distribution(-1.0, 1.0)(chance_) - low_ - width_ * band_);
        // A narrow or low band lets less noise through, which this evens out.
        return band_ * std::sqrt(width_ / std::max(step, 0.002)) * 0.25;
    }

private:
    double width_, low_ = 0, band_ = 0;
    std::minstd_rand& chance_;
};

std::unique_ptr<Voice> voiceOf(const Instrument& instrument, double step, std::minstd_rand& chance) {
    using enum Instrument::Wave;
    switch (instrument.wave) {
        case wood: return std::make_unique<Struck>(4, instrument.colour, instrument.decay);
        case bell: return std::make_unique<Struck>(3.51, instrument.colour, instrument.decay);
        case pluck: return std::make_unique<String>(step, instrument.colour, instrument.decay, chance);
        case noise: return std::make_unique<Wind>(instrument.colour, chance);
        default: return std::make_unique<Oscillator>(instrument.wave, 0.25);
    }
}

}  // namespace

void Instrument::play(const Note& note, Mix& out, std::minstd_rand& chance) const {
    // Relies on the order of `Wave`, in which the four plain waves come first.
    const bool isDouble = colour > 0 && wave <= Wave::saw;
    // An octave has 1200 cents, and each voice moves by half the distance: for 12 cents one is 6
    // higher, the other 6 lower.
    const double apart = isDouble ? std::pow(2, colour / 2400.0) : 1;
    std::vector<std::unique_ptr<Voice>> voices;
    for (int i = 0; i < (isDouble ? 2 : 1); ++i) voices.push_back(voiceOf(*this, note.from / sampleRate, chance));
    // A string fades by itself.
    const double fading = wave == Wave::pluck ? 1e3 : decay;

    double soft = 0, softer = 0;
    // Ends only at the `break` below. In a mix that loops, the position never reaches the end, so
    // the note has to fade out.
    for (std::size_t i = 0;; ++i) {
        const double time = static_cast<double>(i) / sampleRate;
        double strength = sustain + (1 - sustain) * std::exp(-std::max(0.0, time - attack) / fading);
        if (time < attack) strength = time / attack;
        if (time > note.length) strength *= std::exp(-(time - note.length) / release);
        // The strength starts at 0, so without the first condition a note would be over before it
        // began.
        const bool isOver =
            time > attack && (strength < 5e-4 || (wave == Wave::pluck && time > note.length + 6 * release));
        std::size_t at = static_cast<std::size_t>(note.at * sampleRate) + i;
        // What rings past the end is added at the beginning: in a mix of 1000 samples, number 1003
        // becomes 3. The mix must not be empty.
        if (out.loops) at %= out.dry.size();
        if (isOver || at >= out.dry.size()) break;

        // Glides by equal ratios, as the ear hears pitch: from 200 to 800 Hz, it is at 400
        // halfway. Afterwards it stays at `to`. Both must be above 0.
        const double pitch = note.from * std::pow(note.to / note.from, std::min(1.0, time / note.length));
        double sound = 0;
        for (std::size_t one = 0; one < voices.size(); ++one)
            sound +=
                voices[one]->next(pitch / sampleRate * (one ? apart : 1 / apart)) / static_cast<double>(voices.size());
        if (cut > 0) {
            // The limit moves with the pitch, so high and low notes are equally bright: `cut` 4
            // means 800 Hz for a note of 200.
            const double pace = 1 - std::exp(-turn * cut * pitch / sampleRate);
            // The second pass makes the filter steeper.
            soft += (sound - soft) * pace;
            softer += (soft - softer) * pace;
            sound = softer;
        }
        const auto heard = static_cast<float>(sound * strength * note.volume * volume);
        out.dry[at] += heard;
        out.room[at] += heard * room;
    }
}

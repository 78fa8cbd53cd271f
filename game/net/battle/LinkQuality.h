#pragma once
#include <deque>
#include <mutex>

#include "game/core/text/Figure.h"

/// What the server of a match may ask of the link; its names are those of the pair reply. A value that is not there, or
/// is no number, stays as it was in the last match.
struct LinkLimits {
    record::Figure<float> framePerMilliseconds{45};         ///< milliseconds between two messages to the server
    record::Figure<std::int64_t> delayTolerate{350};        ///< milliseconds one way
    record::Figure<float> maxDownstreamShakeInterval{360};  ///< milliseconds between two frames
    record::Figure<float> maxDisplacement{5.0f / 30 * 8};   ///< of the own hero from where the server sees it
    record::Figure<float> warningAverageQualityRate{0.5f}, averageQualityRate{0.9f};  ///< bad looks of all
    record::Figure<int> maxDiagnoseCapacity{300};                                     ///< looks that are remembered
    record::Figure<int> diagnoseOpen{0};  ///< only above 0 is the link judged at all
    WIRE(framePerMilliseconds, delayTolerate, maxDownstreamShakeInterval, maxDisplacement, warningAverageQualityRate,
         averageQualityRate, maxDiagnoseCapacity, diagnoseOpen)
};

/// Judges the link of an online match: how late frames are, whether messages pile up or frames stay away, and how far
/// the own hero has run from where the server sees it. While it is bad the hero stands still, and a mark says why; when
/// it stays bad for long, the match is left. So is one of which nothing more is heard, whether the link is judged or
/// not. The network worker measures, the main thread asks.
class LinkQuality {
public:
    /// Whether the server wants the link to be judged. If not, nothing below is ever bad.
    bool isDiagnoseOpen() const {
        return ask([] { return true; });
    }
    bool isNetSlow() const {
        return ask([this] { return isSlow_; });
    }
    bool isUpstreamOverstock() const {
        return ask([this] { return isOverstocked_; });
    }
    bool isDownstreamShake() const {
        return ask([this] { return isShaky_; });
    }
    bool isDisplacementOverLarge() const {
        return ask([this] { return isFarOff_; });
    }
    bool isAverageQualityBad() const {
        return ask([this] { return isBad_; });
    }
    bool isWarningAverageQualityBad() const {
        return ask([this] { return isDoubtful_; });
    }
    /// Any of the four signs; or those two that make playing senseless.
    bool isStrictNetBad() const {
        return ask([this] { return isStrictlyBad(); });
    }
    bool isLessStrictNetBad() const {
        return ask([this] { return isSlow_ || isFarOff_; });
    }

    /// One way, in milliseconds; measured in every match. When nothing comes any more, as long as that lasts.
    std::int64_t getDelay() const;
    float getUpstreamInterval() const;
    int getMaxDiagnoseCapacity() const;

    /// The room has said nothing for so long that the match is lost.
    bool isSilent() const;
    std::atomic<std::chrono::milliseconds> patience{std::chrono::seconds(10)};
    /// A frame says something, or silence is to be expected until now.
    void noteNews();

    /// How far the own hero has run from where the server sees it.
    void setDisplacement(float distance);
    /// Takes over what a pair reply says.
    void setLimits(const Json& reply);
    /// Another socket has opened.
    void clearDiagnoseFlags();

protected:
    using Clock = std::chrono::steady_clock;
    // The worker's
    void noteFrame() { ++frames_; }
    void noteRoundTrip(std::int64_t milliseconds);
    void noteOverstock(bool isOverstocked);
    void watchDownstream(Clock::time_point now = Clock::now());  // while the socket is in use
    /// A look in each frame of the game. True once, when it was bad for so long that the match must be left.
    bool sampleQuality();

private:
    bool ask(auto sign) const {
        std::scoped_lock hold(lock_);
        return limits_.diagnoseOpen.value > 0 && sign();
    }
    bool isStrictlyBad() const { return isSlow_ || isOverstocked_ || isShaky_ || isFarOff_; }

    int frames_ = 0;  // since the last look; the worker's

    mutable std::mutex lock_;  // guards what follows
    LinkLimits limits_;
    std::int64_t delay_ = 0;
    bool isSlow_ = false, isOverstocked_ = false, isShaky_ = false, isFarOff_ = false;
    Clock::time_point watched_, heard_ = Clock::now();
    std::deque<bool> looks_;  // whether each was bad, oldest first
    int badLooks_ = 0;
    bool isBad_ = false, isDoubtful_ = false, hasQuit_ = false;
    int badInARow_ = 0;
};

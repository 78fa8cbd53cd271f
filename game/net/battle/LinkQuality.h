#pragma once
#include <atomic>
#include <deque>
#include <mutex>

#include "game/core/text/Figure.h"

/// The limits that a match's server sets for the connection, named as in the pair reply. Missing or invalid values stay
/// as they were in the last match.
struct LinkLimits {
    record::Figure<float> framePerMilliseconds{45};         ///< milliseconds between two messages to the server
    record::Figure<std::int64_t> delayTolerate{350};        ///< milliseconds, one way
    record::Figure<float> maxDownstreamShakeInterval{360};  ///< milliseconds between two frames
    record::Figure<float> maxDisplacement{5.0f / 30 * 8};   ///< distance of the hero from its position on the server
    record::Figure<float> warningAverageQualityRate{0.5f}, averageQualityRate{0.9f};  ///< share of bad samples
    record::Figure<int> maxDiagnoseCapacity{300};                                     ///< how many samples are kept
    record::Figure<int> diagnoseOpen{0};  ///< the connection is judged only if this is above 0
    WIRE(framePerMilliseconds, delayTolerate, maxDownstreamShakeInterval, maxDisplacement, warningAverageQualityRate,
         averageQualityRate, maxDiagnoseCapacity, diagnoseOpen)
};

/// Judges the connection of an online match: how late frames are, whether messages pile up or frames stop coming, and
/// how far the player's hero is from its position on the server. While the connection is bad, the hero stands still and
/// an icon shows why; if it stays bad for long, the client leaves the match. It also leaves if nothing more arrives,
/// even when the connection is not judged. The network worker measures, the main thread reads the results.
class LinkQuality {
public:
    /// Whether the server wants the connection to be judged. If not, none of the checks below ever reports a problem.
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
    bool isWarningAverageQualityBad() const {
        return ask([this] { return isDoubtful_; });
    }
    /// One of the two problems that make playing pointless.
    bool isLessStrictNetBad() const {
        return ask([this] { return isSlow_ || isFarOff_; });
    }

    /// The delay in one direction in milliseconds, measured in every match. While nothing arrives, the length of that
    /// silence.
    std::int64_t getDelay() const;
    float getUpstreamInterval() const;
    int getMaxDiagnoseCapacity() const;

    /// The server has been silent for so long that the match is lost.
    bool isSilent() const;
    std::atomic<std::chrono::milliseconds> patience{std::chrono::seconds(10)};
    /// Restarts the silence timer: a frame has arrived, or silence was expected until now.
    void noteNews();

    /// Sets the distance between the hero's position here and on the server.
    void setDisplacement(float distance);
    /// Reads the limits from a pair reply.
    void setLimits(const Json& reply);
    /// Resets the measurements for a new socket.
    void clearDiagnoseFlags();

    // Kept for others: the game itself calls none of these
    bool isAverageQualityBad() const {
        return ask([this] { return isBad_; });
    }
    /// Any of the four problems.
    bool isStrictNetBad() const {
        return ask([this] { return isStrictlyBad(); });
    }

protected:
    using Clock = std::chrono::steady_clock;
    // Called only by the worker
    void noteFrame() { ++frames_; }
    void noteRoundTrip(std::int64_t milliseconds);
    void noteOverstock(bool isOverstocked);
    void watchDownstream(Clock::time_point now = Clock::now());  // while the socket is in use
    /// Called by the main thread in each frame to take a sample. Returns true once, when the connection was bad for so
    /// long that the match must be left.
    bool sampleQuality();

private:
    bool ask(auto sign) const {
        std::scoped_lock hold(lock_);
        return limits_.diagnoseOpen.value > 0 && sign();
    }
    bool isStrictlyBad() const { return isSlow_ || isOverstocked_ || isShaky_ || isFarOff_; }

    int frames_ = 0;  // since the last check; used only by the worker

    mutable std::mutex lock_;  // guards everything below
    LinkLimits limits_;
    std::int64_t delay_ = 0;
    bool isSlow_ = false, isOverstocked_ = false, isShaky_ = false, isFarOff_ = false;
    Clock::time_point watched_, heard_ = Clock::now();
    std::deque<bool> looks_;  // whether each sample was bad, oldest first
    int badLooks_ = 0;
    bool isBad_ = false, isDoubtful_ = false, hasQuit_ = false;
    int badInARow_ = 0;
};

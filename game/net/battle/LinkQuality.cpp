/*
 * Turns measurements and the server's limits into flags, and samples of these flags into a verdict
 * about the connection. `noteRoundTrip`, `noteOverstock`, `watchDownstream` and `setDisplacement`
 * set one flag each; `sampleQuality` combines the four into a sample and judges the share of bad
 * ones in a sliding window. A changed limit affects a flag only at its next measurement.
 */
#include "game/net/battle/LinkQuality.h"

std::int64_t LinkQuality::getDelay() const {
    constexpr std::int64_t noticed = 1'000;
    std::scoped_lock hold(lock_);
    const std::int64_t silence = std::chrono::duration_cast<std::chrono::milliseconds>(Clock::now() - heard_).count();
    // With a delay of 80, a silence of 900 ms still returns 80, but one of 1,500 ms returns 1,500.
    return silence < noticed ? delay_ : silence;
}

bool LinkQuality::isSilent() const {
    std::scoped_lock hold(lock_);
    return Clock::now() - heard_ > patience.load();
}

void LinkQuality::noteNews() {
    std::scoped_lock hold(lock_);
    heard_ = Clock::now();
}

float LinkQuality::getUpstreamInterval() const {
    std::scoped_lock hold(lock_);
    return limits_.framePerMilliseconds;
}

int LinkQuality::getMaxDiagnoseCapacity() const {
    std::scoped_lock hold(lock_);
    return limits_.maxDiagnoseCapacity;
}

void LinkQuality::setDisplacement(float distance) {
    std::scoped_lock hold(lock_);
    isFarOff_ = distance > limits_.maxDisplacement;
}

void LinkQuality::setLimits(const Json& reply) {
    std::scoped_lock hold(lock_);
    limits_.diagnoseOpen = {0};  // must be enabled again for each match
    record::readWhatFits(reply, limits_);
}

// Leaves the limits and `heard_` alone, so the silence timer runs on until `noteNews` is called.
void LinkQuality::clearDiagnoseFlags() {
    std::scoped_lock hold(lock_);
    watched_ = Clock::now();
    isSlow_ = isOverstocked_ = isShaky_ = isFarOff_ = isBad_ = isDoubtful_ = hasQuit_ = false;
    delay_ = 0;
    looks_.clear();
    badLooks_ = badInARow_ = 0;
}

void LinkQuality::noteRoundTrip(std::int64_t milliseconds) {
    std::scoped_lock hold(lock_);
    delay_ = milliseconds / 2;
    isSlow_ = delay_ > limits_.delayTolerate;
}

void LinkQuality::noteOverstock(bool isOverstocked) {
    std::scoped_lock hold(lock_);
    isOverstocked_ = isOverstocked;
}

/// If the pause between frames is too long, the connection is marked as unsteady for a moment, and again whenever the
/// limit is exceeded anew.
void LinkQuality::watchDownstream(Clock::time_point now) {
    std::scoped_lock hold(lock_);
    const float pause = std::chrono::duration<float, std::milli>(now - watched_).count();
    const bool isShaky = pause / static_cast<float>(std::max(frames_, 1)) > limits_.maxDownstreamShakeInterval;
    // Without frames, `watched_` stays as it is, so the pause can grow until it exceeds the limit.
    // The change of the flag then restarts the pause, which is why the next check soon clears the
    // flag again.
    if (frames_ == 0 && isShaky == isShaky_) return;
    watched_ = now;
    isShaky_ = isShaky;
    frames_ = 0;
}

bool LinkQuality::sampleQuality() {
    constexpr int longest = 250;  // samples in a row
    std::scoped_lock hold(lock_);
    if (limits_.diagnoseOpen <= 0 || hasQuit_) return false;
    badLooks_ += looks_.emplace_back(isStrictlyBad());
    // With a capacity of 300, the first verdict comes with sample 301; the oldest is then dropped,
    // which leaves 300.
    const bool isFull = looks_.size() > static_cast<std::size_t>(std::max<int>(limits_.maxDiagnoseCapacity, 0));
    if (isFull) {
        badLooks_ -= looks_.front();
        looks_.pop_front();
        const float rate = looks_.empty() ? 0 : static_cast<float>(badLooks_) / static_cast<float>(looks_.size());
        // If the limit is 1 or more, no rate can exceed it, but a window with nothing but bad
        // samples still counts as bad.
        isBad_ = rate == 1 || rate > limits_.averageQualityRate;
        isDoubtful_ = rate > limits_.warningAverageQualityRate;
    } else {
        isBad_ = false;
    }
    if (!isBad_) badInARow_ = 0;
    // The old count is compared, so the 252nd bad verdict in a row is the first to return true.
    // `hasQuit_` then stops the sampling until `clearDiagnoseFlags`.
    hasQuit_ = isBad_ && badInARow_++ > longest;
    return hasQuit_;
}

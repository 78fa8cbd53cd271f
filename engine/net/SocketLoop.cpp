#include "engine/net/SocketLoop.h"

#include <utility>

namespace {

constexpr std::chrono::milliseconds longestTick{100};

/// How many milliseconds may pass before the next attempt. How many do is left to chance, or all players of a fallen
/// server would return in the same moment.
int longestPause(int attemptsBefore) {
    constexpr int first = 500, doublings = 2;
    return first << std::min(attemptsBefore, doublings);
}

}  // namespace

SocketLoop::SocketLoop(std::string name, std::function<std::int64_t()> unixTime)
    : name_(std::move(name)), unixTime_(std::move(unixTime)) {}

void SocketLoop::setUrl(std::string url) {
    std::scoped_lock hold(lock_);
    url_ = std::move(url);
}

void SocketLoop::setListener(SocketListener* listener) {
    std::scoped_lock hold(lock_);
    listener_ = listener;
}

void SocketLoop::setThresholds(int rise, int drop, int most) {
    std::scoped_lock hold(lock_);
    rise_ = static_cast<std::size_t>(std::max(rise, 0));
    drop_ = static_cast<std::size_t>(std::max(drop, 0));
    most_ = static_cast<std::size_t>(std::max(most, 0));
}

void SocketLoop::setTimes(Milliseconds connect, Milliseconds silence) {
    connectTime_ = connect;
    silenceTime_ = silence;
}

void SocketLoop::run() {
    std::scoped_lock hold(lock_);
    wish_ = Wish::open;
    order_ = Order::run;
    awaited_ = std::make_unique<OpenMark>();
}

void SocketLoop::quit() {
    std::scoped_lock hold(lock_);
    if (wish_ == Wish::closed) return;
    wish_ = Wish::closed;
    order_ = Order::quit;
}

void SocketLoop::pause() {
    std::scoped_lock hold(lock_);
    if (wish_ == Wish::open) wish_ = Wish::paused;
}

void SocketLoop::resume() {
    std::scoped_lock hold(lock_);
    if (wish_ == Wish::paused) wish_ = Wish::open;
}

bool SocketLoop::isActive() const {
    std::scoped_lock hold(lock_);
    return wish_ == Wish::open;
}

void SocketLoop::send(std::string content, bool binary) {
    std::scoped_lock hold(lock_);
    unsent_.push_back({std::move(content), binary});
}

void SocketLoop::clear() {
    std::scoped_lock hold(lock_);
    unsent_.clear();
}

std::size_t SocketLoop::size() const {
    std::scoped_lock hold(lock_);
    return unsent_.size();
}

void SocketLoop::pump() {
    tick();
    obey();
    if (size() > 0) socket_.askToSend();
    socket_.pump();
    watchTime();
    reportStock();
}

/// Advances the loop's own time. A long gap between two pumps hardly counts: the whole app was asleep, and the server
/// is not to blame for the silence.
void SocketLoop::tick() {
    const auto now = Clock::now();
    now_ += std::min<Clock::duration>(now - std::exchange(pumped_, now), longestTick);
}

void SocketLoop::obey() {
    std::unique_lock hold(lock_);
    const Order order = std::exchange(order_, Order::none);
    const auto awaited = std::move(awaited_);
    const Wish wish = wish_;
    SocketListener* const listener = listener_;
    hold.unlock();

    if (order != Order::none) close();
    if (order == Order::quit) {
        if (listener) listener->onSocketClosedBySelf(name_);
    } else if (wish == Wish::paused && state_ != State::closed) {
        const bool opened = state_ == State::open || loss_;
        close();
        if (!listener) return;
        opened ? listener->onSocketClosedByPause(name_) : listener->onSocketConnectCancel(name_);
    } else if (wish == Wish::open && state_ == State::closed) {
        deadline_ = now_ + connectTime_.load();
        connect();
    } else if (state_ == State::waiting && now_ >= nextAttempt_) {
        connect();
    }
}

void SocketLoop::connect() {
    std::unique_lock hold(lock_);
    const std::string url = url_;
    hold.unlock();
    if (!mark_) mark_.emplace();
    state_ = State::connecting;
    socket_.connect(url);
}

void SocketLoop::close() {
    socket_.close();
    state_ = State::closed;
    loss_.reset();
    attempts_ = 0;
    overstocked_ = full_ = false;
    mark_.reset();
}

void SocketLoop::onOpen() {
    state_ = State::open;
    if (!loss_) attempts_ = 0;  // a new run, however long it took to open
    loss_.reset();
    opened_ = now_;
    onHeard();
    overstocked_ = full_ = false;  // the listener starts afresh, too
    if (auto* listener = audience()) listener->onSocketOpend(name_, attempts_);
}

void SocketLoop::onMessage(std::span<const std::uint8_t> content, bool binary) {
    if (!binary) return;
    if (auto* listener = audience()) listener->onSocketRecieveData(name_, content, unixTime_());
}

void SocketLoop::onHeard() {
    heard_ = now_;
    pinged_ = false;
}

std::optional<WebSocket::Message> SocketLoop::nextMessage() {
    std::scoped_lock hold(lock_);
    if (unsent_.empty()) return std::nullopt;
    auto message = std::move(unsent_.front());
    unsent_.pop_front();
    return message;
}

void SocketLoop::onLost(const std::string& reason, bool hopeless) { lose({reason, false}, !hopeless); }

void SocketLoop::watchTime() {
    if (state_ == State::closed) return;
    if (state_ != State::open) {
        if (now_ > deadline_) reportLoss();
        return;
    }
    const Milliseconds silenceTime = silenceTime_;
    if (now_ - heard_ > silenceTime) {
        socket_.close();
        lose({"the server went silent", true}, true);
    } else if (!pinged_ && now_ - heard_ > silenceTime / 2) {
        pinged_ = true;
        socket_.ping();
    }
}

void SocketLoop::lose(Loss loss, bool mendable) {
    const std::string reason = loss.reason;
    if (state_ == State::open) {
        loss_ = std::move(loss);
        // A server that accepts each connection and drops it at once gets no more time than one that does not answer.
        if (attempts_ == 0 || now_ - opened_ > connectTime_.load()) {
            attempts_ = 0;
            deadline_ = now_ + connectTime_.load();
        }
    }
    SocketListener* const listener = mendable ? audience() : nullptr;
    if (!listener || !listener->preSocketTryReconnect(name_, reason, attempts_ + 1)) return reportLoss();
    state_ = State::waiting;
    nextAttempt_ = now_ + Milliseconds(std::uniform_int_distribution(0, longestPause(attempts_++))(chance_));
}

void SocketLoop::reportLoss() {
    const auto loss = std::exchange(loss_, std::nullopt);
    close();
    auto* listener = audience(true);
    if (!listener) return;
    if (!loss) {
        listener->onSocketConnectError(name_);
    } else if (loss->silence) {
        listener->onSocketClosedByTimeout(name_);
    } else {
        listener->onSocketClosedByElse(name_, loss->reason);
    }
}

void SocketLoop::reportStock() {
    if (state_ == State::closed) return;
    std::unique_lock hold(lock_);
    const std::size_t unsent = unsent_.size(), rise = rise_, drop = drop_, most = most_;
    hold.unlock();
    auto* const listener = audience();
    if (!listener) return;
    if (!overstocked_ && unsent > rise) {
        overstocked_ = true;
        listener->onSocketOverstockRise(name_);
    }
    if (!full_ && unsent > most) {
        full_ = true;
        listener->onSocketOverstockMax(name_);
    }
    if (overstocked_ && unsent < drop) {
        overstocked_ = full_ = false;
        listener->onSocketOverstockDrop(name_);
    }
}

/// The listener for what just happened, or none if the loop was quit or run again meanwhile. `last`: this event ends
/// the run. A paused loop still reports, or the listener would never learn of a socket that opened at that moment.
SocketListener* SocketLoop::audience(bool last) {
    std::scoped_lock hold(lock_);
    if (order_ != Order::none || wish_ == Wish::closed) return nullptr;
    if (last) wish_ = Wish::closed;
    return listener_;
}

#pragma once
#include <atomic>
#include <chrono>
#include <string>
#include <thread>

#include "engine/net/HttpLoop.h"
#include "engine/object/Routine.h"

/// Downloads a file, beginning at once. A routine awaits it; other code asks `isOver` now and then:
///
///     Get prices(address);
///     co_await prices;
///     if (prices.reply().ok) read(prices.reply().body);
///
/// Destroying it cancels the download. It has its own thread, so that a slow handshake never costs the game a frame.
class Get final : public Wait {
public:
    explicit Get(std::string url, std::chrono::milliseconds time = std::chrono::seconds(30));
    ~Get() override;

    bool isOver() override { return over_; }
    /// Waits until the download is over, if need be.
    const HttpLoop::Reply& reply();

private:
    void fetch(const std::stop_token& dropped);

    HttpLoop loop_;
    HttpLoop::Reply reply_;
    std::atomic<bool> over_ = false;
    std::jthread worker_;  // last, so that it ends before what it uses
};

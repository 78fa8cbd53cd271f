/*
 * Pumps an `HttpLoop` on a worker thread until the one request sent to it is over.
 */
#include "engine/net/Get.h"

Get::Get(std::string url, std::chrono::milliseconds time) {
    loop_.run();
    loop_.send({.url = std::move(url), .time = time, .redirects = 5}, [this](HttpLoop::Reply reply) {
        // Stored before the flag, so that a set `over_` promises a whole reply.
        reply_ = std::move(reply);
        over_ = true;
    });
    worker_ = std::jthread([this](const std::stop_token& dropped) { fetch(dropped); });
}

Get::~Get() {
    worker_.request_stop();
    // Ends a sleep in `rest`, which could otherwise last a second.
    loop_.wake();
}

const HttpLoop::Reply& Get::reply() {
    if (worker_.joinable()) worker_.join();
    return reply_;
}

void Get::fetch(const std::stop_token& dropped) {
    while (!dropped.stop_requested()) {
        loop_.pump();
        if (over_) return;
        loop_.rest(std::chrono::seconds(1));
    }
}

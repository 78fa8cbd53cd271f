/*
 * Turns the callbacks of a socket into short words in a list, so that a test can compare a whole
 * course of events at once. Received messages go into a separate string, each closed by a
 * semicolon, which shows where one delivery ends. A test can also decide the answer to the
 * question whether to reconnect, and run code from inside an event.
 */
#pragma once
#include <gtest/gtest.h>

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/net/SocketListener.h"

/// Records the events of a socket.
struct Heard : SocketListener {
    static constexpr std::int64_t now = 77;  // the time on the clock of the loop

    std::vector<std::string> events;
    std::string data;
    bool mend = true;
    std::function<void()> then;  // called back from inside the next event

    void add(const std::string& event) {
        events.push_back(event);
        // Emptied before the call, so that an event raised by the callback does not call it again,
        // while the callback may set a new one.
        if (const auto next = std::exchange(then, {})) next();
    }
    void onSocketOpend(const std::string&, int count) override { add("open " + std::to_string(count)); }
    void onSocketClosedBySelf(const std::string&) override { add("self"); }
    void onSocketClosedByPause(const std::string&) override { add("pause"); }
    void onSocketClosedByTimeout(const std::string&) override { add("time-out"); }
    void onSocketClosedByElse(const std::string&, const std::string& reason) override { add("lost: " + reason); }
    void onSocketConnectError(const std::string&) override { add("error"); }
    void onSocketConnectCancel(const std::string&) override { add("cancel"); }
    void onSocketOverstockRise(const std::string&) override { add("rise"); }
    void onSocketOverstockDrop(const std::string&) override { add("drop"); }
    void onSocketOverstockMax(const std::string&) override { add("max"); }
    bool preSocketTryReconnect(const std::string&, const std::string&, int) override {
        add("broken");
        return mend;
    }
    void onSocketRecieveData(const std::string&, std::span<const std::uint8_t> content, std::int64_t time) override {
        EXPECT_EQ(time, now);
        data.append(content.begin(), content.end()).append(";");
    }
};

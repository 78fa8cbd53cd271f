#pragma once
#include <chrono>
#include <cstdio>
#include <memory>
#include <stdexcept>
#include <string>
#include <thread>

#include "engine/net/Get.h"
#include "tests/quoted.h"

/// Waits until the condition holds. The limit only ends a test that has failed.
template <class Condition>
bool until(Condition isSo) {
    for (const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1); !isSo();) {
        if (std::chrono::steady_clock::now() > end) return false;
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return true;
}

/// Pumps until the condition holds.
template <class Loop, class Condition>
bool pumpUntil(Loop& loop, Condition isSo) {
    return until([&] { return isSo() || (loop.pump(), false); });
}

/// While it exists, the environment names a proxy, at which nobody answers.
struct ProxyInTheWay {
    explicit ProxyInTheWay(const char* address = "http://127.0.0.1:1") { setenv("http_proxy", address, 1); }
    ~ProxyInTheWay() { unsetenv("http_proxy"); }
};

/// Runs peer.py, once for all tests of the program. Addresses tell it what to do.
class Peer {
public:
    static const Peer& get() {
        static const Peer peer;
        return peer;
    }
    std::string http(const std::string& path) const { return "http://127.0.0.1:" + plain_ + path; }
    std::string https(const std::string& path) const { return "https://localhost:" + secure_ + path; }
    std::string ws(const std::string& kind) const { return "ws://127.0.0.1:" + plain_ + "/socket/" + kind; }
    std::string wss(const std::string& kind, const std::string& host = "localhost") const {
        return "wss://" + host + ":" + secure_ + "/socket/" + kind;
    }
    const std::string& certificate() const { return certificate_; }

    /// Whether the peer has seen how a socket ended ("talk 1000"), or what was reported to it. Waits a moment for that.
    bool hasSeen(const std::string& what) const {
        return until([&] { return Get(http("/seen")).reply().body.find(what) != std::string::npos; });
    }
    /// Waits until the peer has read what came in and sent what was due.
    void takeTurn() const { Get(http("/echo")).reply(); }

private:
    Peer() : output_(popen(quoted(VANTRA_ROOT "/tests/unit/net/peer.py").c_str(), "re"), pclose) {
        char plain[8] = "", secure[8] = "", certificate[256] = "";
        if (!output_ || std::fscanf(output_.get(), "%7s %7s %255s", plain, secure, certificate) != 3) {
            throw std::runtime_error("peer.py does not start");
        }
        plain_ = plain, secure_ = secure, certificate_ = certificate;
    }

    std::unique_ptr<std::FILE, int (*)(std::FILE*)> output_;
    std::string plain_, secure_, certificate_;
};

/*
 * Resolves a host on a detached thread that shares the `Answer` with the `HostLookup`, so the
 * `Answer` lives until both have let go of it.
 */
#include "engine/net/HostLookup.h"

#include <netdb.h>
#include <sys/socket.h>

#include <atomic>
#include <thread>

struct HostLookup::Answer {
    std::vector<std::string> addresses;
    std::atomic<bool> complete = false;
};

namespace {

std::vector<std::string> find(const std::string& host) {
    addrinfo hints{};
    // With one socket type given, an address is not listed again for each of the others.
    hints.ai_socktype = SOCK_STREAM;
    addrinfo* first = nullptr;
    if (getaddrinfo(host.c_str(), nullptr, &hints, &first) != 0) return {};
    std::vector<std::string> found;
    for (const addrinfo* each = first; each; each = each->ai_next) {
        char text[NI_MAXHOST];
        if (getnameinfo(each->ai_addr, each->ai_addrlen, text, sizeof text, nullptr, 0, NI_NUMERICHOST) == 0) {
            found.emplace_back(text);
        }
    }
    freeaddrinfo(first);
    return found;
}

}  // namespace

HostLookup::HostLookup(const std::string& host) : answer_(std::make_shared<Answer>()) {
    std::thread([answer = answer_, host] {
        answer->addresses = find(host);
        // Set last: `addresses` reads the list only after seeing this, when the thread no longer
        // writes to it.
        answer->complete = true;
    }).detach();
}

std::optional<std::vector<std::string>> HostLookup::addresses() const {
    if (!answer_->complete) return std::nullopt;
    return answer_->addresses;
}

#include "engine/net/Libraries.h"

#include <curl/curl.h>
#include <libwebsockets.h>

#include <algorithm>
#include <csignal>
#include <cstdlib>
#include <mutex>

#include "engine/base/Log.h"

namespace {

// Lost and refused connections are reported to the code that opened them. What arrives here needs to be fixed by
// somebody: the library is used wrongly, or a server has a bad certificate.
void hearWebsockets(int, const char* line) {
    std::string_view text(line);
    while (text.ends_with('\n')) text.remove_suffix(1);
    fault("websocket library: " + std::string(text));
}

}  // namespace

void readyNetworkLibraries() {
    static std::once_flag ready;
    std::call_once(ready, [] {
        // Writing to a connection that the other side has closed must fail, not end the game.
        std::signal(SIGPIPE, SIG_IGN);
        curl_global_init(CURL_GLOBAL_DEFAULT);
        lws_set_log_level(LLL_ERR, hearWebsockets);
    });
}

std::string trustedAuthorities() {
    readyNetworkLibraries();
    if (const char* chosen = std::getenv("SSL_CERT_FILE")) return chosen;
    const char* file = nullptr;
    const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> asked(curl_easy_init(), curl_easy_cleanup);
    curl_easy_getinfo(asked.get(), CURLINFO_CAINFO, &file);
    return file ? file : "";
}

std::string percentEncoded(std::string_view text) {
    if (text.empty()) return {};  // curl would take a length of 0 for "measure it yourself"
    const std::unique_ptr<char, decltype(&curl_free)> encoded(
        curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size())), curl_free);
    return encoded.get();
}

std::string percentDecoded(std::string text) {
    if (text.empty()) return {};
    std::ranges::replace(text, '+', ' ');
    int length = 0;
    const std::unique_ptr<char, decltype(&curl_free)> decoded(
        curl_easy_unescape(nullptr, text.data(), static_cast<int>(text.size()), &length), curl_free);
    return {decoded.get(), static_cast<std::size_t>(length)};
}

#include "engine/net/HttpLoop.h"

#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>

#include <algorithm>
#include <utility>

#include <curl/curl.h>

#include "engine/base/leadsHere.h"
#include "engine/net/Libraries.h"
#include "engine/net/OpenMark.h"

/// A request on its way to its reply.
struct HttpLoop::Transfer {
    Request request;
    Done done;
    Reply reply;
    std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> handle{nullptr, curl_easy_cleanup};
    char error[CURL_ERROR_SIZE] = "";
    OpenMark open;

    void prepare(const std::string& agent, const std::string& authorities);
    void conclude(CURLcode result);
    static std::size_t receive(char* data, std::size_t, std::size_t size, void* transfer);
};

HttpLoop::HttpLoop(std::string agent, bool repeats)
    : agent_(std::move(agent)),
      authorities_(trustedAuthorities()),
      repeats_(repeats),
      multi_(curl_multi_init(), [](void* multi) { curl_multi_cleanup(multi); }) {
    if (repeats) curl_multi_setopt(multi_.get(), CURLMOPT_MAXCONNECTS, 1L);  // a new one replaces the old one
}

HttpLoop::~HttpLoop() {
    for (const auto& transfer : underWay_) curl_multi_remove_handle(multi_.get(), transfer->handle.get());
}

void HttpLoop::run() {
    std::scoped_lock hold(lock_);
    state_ = State::running;
}

void HttpLoop::quit() {
    std::scoped_lock hold(lock_);
    state_ = State::closed;
    ended_ = true;
    std::ranges::move(waiting_, std::back_inserter(failed_));
    waiting_.clear();
}

void HttpLoop::pause() {
    std::scoped_lock hold(lock_);
    if (state_ == State::running) state_ = State::paused;
}

void HttpLoop::resume() {
    std::scoped_lock hold(lock_);
    if (state_ == State::paused) state_ = State::running;
}

void HttpLoop::clear() {
    std::scoped_lock hold(lock_);
    std::ranges::move(waiting_, std::back_inserter(failed_));
    waiting_.clear();
}

bool HttpLoop::isActive() const {
    std::scoped_lock hold(lock_);
    return state_ == State::running;
}

std::size_t HttpLoop::size() const {
    std::scoped_lock hold(lock_);
    return open_;
}

void HttpLoop::send(Request request, Done done, bool first) {
    auto transfer = std::make_unique<Transfer>();
    transfer->request = std::move(request);
    transfer->done = std::move(done);
    {
        std::scoped_lock hold(lock_);
        ++open_;
        auto& queue = state_ == State::closed ? failed_ : waiting_;
        queue.insert(first ? queue.begin() : queue.end(), std::move(transfer));
    }
    wake();
}

void HttpLoop::pump() {
    begin();
    goOn();
}

void HttpLoop::begin() {
    std::deque<std::unique_ptr<Transfer>> failed, begun;
    bool ended;
    {
        std::scoped_lock hold(lock_);
        failed.swap(failed_);
        ended = std::exchange(ended_, false);
        if (state_ == State::running) begun.swap(waiting_);
    }
    if (ended) {
        for (auto& transfer : underWay_) {
            curl_multi_remove_handle(multi_.get(), transfer->handle.get());
            failed.push_back(std::move(transfer));
        }
        underWay_.clear();
    }
    for (auto& transfer : begun) {
        transfer->prepare(agent_, authorities_);
        if (repeats_) shareConnection(*transfer);
        curl_multi_add_handle(multi_.get(), transfer->handle.get());
        underWay_.push_back(std::move(transfer));
    }
    fail(std::move(failed));
}

/// If anything has come since the last answer, such as that answer once more, the connection is given up: curl would
/// take it for the next answer. As it may also come later, another question gets another connection. One that was kept
/// may also have died silently, as when a phone changes networks. Then nothing confirms that the question has arrived,
/// and curl asks again over a new one, long before a slow answer is due.
void HttpLoop::shareConnection(const Transfer& transfer) {
    CURL* curl = transfer.handle.get();
    pollfd kept{.fd = connection_, .events = POLLIN, .revents = 0};
    const bool isSame = std::exchange(question_, transfer.request.url) == transfer.request.url;
    const bool isKept = isSame && connection_ >= 0 && poll(&kept, 1, 0) == 0;
    curl_easy_setopt(curl, CURLOPT_FRESH_CONNECT, isKept ? 0L : 1L);
    curl_easy_setopt(curl, CURLOPT_FORBID_REUSE, 0L);
    const auto unconfirmed = static_cast<unsigned>(transfer.request.time.count() / 4);
    if (isKept) setsockopt(connection_, IPPROTO_TCP, TCP_USER_TIMEOUT, &unconfirmed, sizeof unconfirmed);
}

void HttpLoop::fail(std::deque<std::unique_ptr<Transfer>> all) {
    for (auto& transfer : all) {
        transfer->reply = {.error = "given up: the loop does not run, or was cleared"};
        finish(std::move(transfer));
    }
}

void HttpLoop::goOn() {
    int running = 0;
    curl_multi_perform(multi_.get(), &running);
    if (static_cast<std::size_t>(running) == underWay_.size()) return;

    std::vector<std::unique_ptr<Transfer>> over;  // replies are delivered last, since callbacks may call anything here
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(multi_.get(), &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        const auto found = std::ranges::find(underWay_, message->easy_handle, [](auto& t) { return t->handle.get(); });
        (*found)->conclude(message->data.result);
        if (repeats_) curl_easy_getinfo(message->easy_handle, CURLINFO_ACTIVESOCKET, &connection_);
        curl_multi_remove_handle(multi_.get(), (*found)->handle.get());
        over.push_back(std::move(*found));
        underWay_.erase(found);
    }
    for (auto& transfer : over) finish(std::move(transfer));
}

void HttpLoop::finish(std::unique_ptr<Transfer> transfer) {
    {
        std::scoped_lock hold(lock_);
        --open_;
    }
    if (transfer->done) transfer->done(std::move(transfer->reply));
}

void HttpLoop::rest(std::chrono::milliseconds most, std::span<const HttpLoop* const> beside) {
    long longest = static_cast<long>(most.count());
    std::vector<curl_waitfd> connections;
    for (const HttpLoop* loop : beside) {
        long due = -1;  // when curl itself has something to do there
        curl_multi_timeout(loop->multi_.get(), &due);
        if (due >= 0) longest = std::min(longest, due);
        fd_set reading, writing, broken;
        for (fd_set* set : {&reading, &writing, &broken}) FD_ZERO(set);
        int last = -1;
        curl_multi_fdset(loop->multi_.get(), &reading, &writing, &broken, &last);
        for (int i = 0; i <= last; ++i) {
            const int events =
                (FD_ISSET(i, &reading) ? CURL_WAIT_POLLIN : 0) | (FD_ISSET(i, &writing) ? CURL_WAIT_POLLOUT : 0);
            if (events) connections.push_back({.fd = i, .events = static_cast<short>(events), .revents = 0});
        }
    }
    curl_multi_poll(multi_.get(), connections.data(), static_cast<unsigned>(connections.size()),
                    static_cast<int>(longest), nullptr);
}

void HttpLoop::wake() { curl_multi_wakeup(multi_.get()); }

void HttpLoop::Transfer::prepare(const std::string& agent, const std::string& authorities) {
    handle.reset(curl_easy_init());
    CURL* curl = handle.get();
    curl_easy_setopt(curl, CURLOPT_URL, request.url.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    // What was asked for in secret must not go on in the open.
    curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, request.url.starts_with("https:") ? "https" : "http,https");
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, request.redirects > 0 ? 1L : 0L);
    curl_easy_setopt(curl, CURLOPT_MAXREDIRS, static_cast<long>(request.redirects));
    // When a reused connection breaks, curl may send a request again although the server has read it, so that a
    // purchase would count twice. And a late second reply could be taken for the answer to the next request.
    curl_easy_setopt(curl, CURLOPT_FRESH_CONNECT, 1L);
    curl_easy_setopt(curl, CURLOPT_FORBID_REUSE, 1L);
    // All connections share curl's parsed copy of this file. If the usual certificate folder were set as well, each
    // would read that anew, which takes longer than a frame.
    curl_easy_setopt(curl, CURLOPT_CAINFO, authorities.c_str());
    curl_easy_setopt(curl, CURLOPT_CAPATH, nullptr);
    // A proxy that the environment names would look for a server on its own machine.
    if (leadsHere(request.url)) curl_easy_setopt(curl, CURLOPT_PROXY, "");
    curl_easy_setopt(curl, CURLOPT_ACCEPT_ENCODING, "");  // every compression that curl can undo
    curl_easy_setopt(curl, CURLOPT_TIMEOUT_MS, static_cast<long>(request.time.count()));
    curl_easy_setopt(curl, CURLOPT_ERRORBUFFER, error);
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, &Transfer::receive);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, this);
    if (!agent.empty()) curl_easy_setopt(curl, CURLOPT_USERAGENT, agent.c_str());
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    // Without this, cancelling a request whose host name is still being looked up would wait for the look-up.
    curl_easy_setopt(curl, CURLOPT_QUICK_EXIT, 1L);

    if (request.method == Method::post || request.method == Method::put) {
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, request.body.c_str());
    }
    if (request.method == Method::put) curl_easy_setopt(curl, CURLOPT_CUSTOMREQUEST, "PUT");
    if (request.method == Method::remove) curl_easy_setopt(curl, CURLOPT_CUSTOMREQUEST, "DELETE");
}

std::size_t HttpLoop::Transfer::receive(char* data, std::size_t, std::size_t size, void* transfer) {
    auto& self = *static_cast<Transfer*>(transfer);
    if (self.reply.body.size() + size > self.request.largest) return 0;
    self.reply.body.append(data, size);
    return size;
}

void HttpLoop::Transfer::conclude(CURLcode result) {
    if (result == CURLE_WRITE_ERROR) {
        reply = {.error = "the reply is longer than " + std::to_string(request.largest) + " bytes"};
        return;
    }
    if (result != CURLE_OK) {
        reply = {.error = *error ? error : curl_easy_strerror(result)};
        return;
    }
    long status = 0;
    curl_easy_getinfo(handle.get(), CURLINFO_RESPONSE_CODE, &status);
    constexpr std::string_view mark = "\uFEFF";  // a byte order mark, which some servers send
    if (reply.body.starts_with(mark)) reply.body.erase(0, mark.size());
    reply.status = static_cast<int>(status);
    if (curl_header* date = nullptr; curl_easy_header(handle.get(), "Date", 0, CURLH_HEADER, -1, &date) == CURLHE_OK)
        reply.date = std::max<std::int64_t>(curl_getdate(date->value, nullptr), 0);
    reply.ok = status >= 200 && status < 300;
    if (!reply.ok) reply.error = "the server answered with status " + std::to_string(status);
}

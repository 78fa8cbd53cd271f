#include "engine/net/WebSocket.h"

#include <algorithm>
#include <utility>

#include <libwebsockets.h>
#include <openssl/ssl.h>

#include "engine/base/leadsHere.h"
#include "engine/net/Libraries.h"

namespace {

constexpr std::size_t longestMessage = 4 << 20;
constexpr const char* noProxy = ":0";  // for the library, port 0 is none

std::vector<std::uint8_t> framed(std::string_view content) {
    std::vector<std::uint8_t> bytes(LWS_PRE + content.size());  // the library writes its header before the content
    std::ranges::copy(content, bytes.begin() + LWS_PRE);
    return bytes;
}

bool write(lws* connection, std::string_view content, lws_write_protocol kind) {
    auto bytes = framed(content);
    return lws_write(connection, bytes.data() + LWS_PRE, content.size(), kind) >= 0;
}

/// Whether the server cannot be trusted, or has refused the socket. One that is only busy or still starting (5xx) may
/// open it at the next attempt.
bool isFinal(lws* connection, std::string_view reason) {
    constexpr unsigned busy = 500;
    SSL* const secured = lws_get_ssl(connection);
    return (secured && SSL_get_verify_result(secured) != X509_V_OK) ||
           (reason.starts_with("HS: ") && lws_http_client_http_response(connection) < busy);
}

}  // namespace

struct WebSocket::Library {
    static int call(lws* connection, lws_callback_reasons what, void*, void* data, std::size_t size) {
        auto* socket = static_cast<WebSocket*>(lws_context_user(lws_get_context(connection)));
        if (!socket || !connection) return 0;
        if (connection == socket->leaving_) return leave(*socket, what);
        if (connection != socket->connection_) return 0;  // an old connection, which was given up
        return hear(*socket, what, {static_cast<const std::uint8_t*>(data), data ? size : 0}) ? 0 : -1;
    }

    static int leave(WebSocket& socket, lws_callback_reasons what) {
        if (what == LWS_CALLBACK_WSI_DESTROY) socket.leaving_ = nullptr;
        if (what != LWS_CALLBACK_CLIENT_WRITEABLE) return 0;
        lws_close_reason(socket.leaving_, LWS_CLOSE_STATUS_NORMAL, nullptr, 0);
        return -1;
    }

    /// Handles an event. False ends the connection.
    static bool hear(WebSocket& socket, lws_callback_reasons what, std::span<const std::uint8_t> data) {
        switch (what) {
            case LWS_CALLBACK_CLIENT_APPEND_HANDSHAKE_HEADER: socket.reached_ = true; return true;
            case LWS_CALLBACK_CLIENT_ESTABLISHED:
                socket.open_ = true;
                socket.owner_.onOpen();
                return true;
            case LWS_CALLBACK_CLIENT_RECEIVE: return socket.receive(data);
            case LWS_CALLBACK_CLIENT_RECEIVE_PONG: socket.owner_.onHeard(); return true;
            case LWS_CALLBACK_CLIENT_WRITEABLE: return socket.sendAll();
            case LWS_CALLBACK_WS_PEER_INITIATED_CLOSE:
                socket.hopeless_ = true;
                socket.reason_ = "closed by the server";
                return true;
            case LWS_CALLBACK_CLIENT_CONNECTION_ERROR:
                socket.reason_.assign(data.begin(), data.end());
                socket.hopeless_ = isFinal(socket.connection_, socket.reason_);
                socket.connection_ = nullptr;
                return true;
            case LWS_CALLBACK_CLIENT_CLOSED:
            case LWS_CALLBACK_WSI_DESTROY: socket.connection_ = nullptr; return true;
            default: return true;
        }
    }
};

WebSocket::WebSocket(Owner& owner)
    : owner_(owner), trust_(nullptr, &SSL_CTX_free), context_(nullptr, &lws_context_destroy) {}

WebSocket::~WebSocket() { close(); }

void WebSocket::connect(const std::string& url) {
    close();
    wanted_ = hopeless_ = true;
    reached_ = open_ = speaks_ = pinging_ = false;
    message_.clear();
    if (!read(url)) {
        reason_ = "not the address of a socket";
    } else if (!prepareLibrary()) {
        reason_ = "the websocket library did not start";
    } else {
        hopeless_ = false;
        reason_ = "the host was not found";
        lookup_.emplace(host_);
    }
}

bool WebSocket::read(std::string url) {
    // A blank or a line end would become part of the request that opens the socket.
    if (std::ranges::any_of(url, [](unsigned char c) { return c <= ' ' || c == 127; })) return false;
    const char *scheme = nullptr, *host = nullptr, *path = nullptr;
    if (lws_parse_uri(url.data(), &scheme, &host, &port_, &path) != 0) return false;
    secure_ = scheme == std::string_view("wss");
    host_ = host;
    path_ = path == std::string_view("/") ? "/" : "/" + std::string(path);
    return (secure_ || scheme == std::string_view("ws")) && !host_.empty();
}

bool WebSocket::prepareLibrary() {
    if (context_ && (trust_ || !secure_)) return true;

    readyNetworkLibraries();
    static const lws_protocols protocols[] = {{"", &Library::call, 0, 0, 0, nullptr, 0}, {}};
    lws_context_creation_info info{};
    info.port = CONTEXT_PORT_NO_LISTEN;
    info.protocols = protocols;
    info.user = this;
    info.gid = info.uid = -1;
    info.http_proxy_address = noProxy;
    info.fd_limit_per_thread = 16;     // otherwise it allocates a table for every file that may be open
    info.pt_serv_buf_size = 64 << 10;  // the most that is read and written in one pump
    info.timeout_secs = 5;             // for each answer on the way to an open socket; a new attempt may fare better
    info.connect_timeout_secs = 5;     // then the host's next address is tried
    if (secure_) {
        // Reading the authorities takes as long as a frame, so it is done only when needed. The library isn't left to
        // do it, since it would never free them.
        trust_.reset(SSL_CTX_new(TLS_client_method()));
        SSL_CTX_load_verify_file(trust_.get(), trustedAuthorities().c_str());
        info.options = LWS_SERVER_OPTION_DO_SSL_GLOBAL_INIT;
        info.provided_client_ssl_ctx = trust_.get();
    }
    context_.reset();  // the old one has to go first
    context_.reset(lws_create_context(&info));
    return context_ != nullptr;
}

void WebSocket::tryNextAddress() {
    const std::string address = std::move(addresses_.back());
    addresses_.pop_back();
    const bool usual = port_ == (secure_ ? 443 : 80);
    const std::string host = usual ? host_ : host_ + ":" + std::to_string(port_);

    // As in HttpLoop.
    const char* proxy = std::getenv("http_proxy");
    const bool isDirect = !proxy || !*proxy || leadsHere("//" + host_);
    lws_set_proxy(lws_get_vhost_by_name(context_.get(), "default"), isDirect ? noProxy : proxy);
    lws_client_connect_info info{};
    info.context = context_.get();
    info.address = address.c_str();
    info.port = port_;
    info.path = path_.c_str();
    info.host = host.c_str();  // the certificate must be for this name
    info.ssl_connection = secure_ ? LCCSCF_USE_SSL : 0;
    info.pwsi = &connection_;  // set before the call returns, since the library may call back earlier
    reason_ = "the connection was lost";
    connection_ = lws_client_connect_via_info(&info);
}

void WebSocket::close() {
    wanted_ = false;
    lookup_.reset();
    addresses_.clear();
    leaving_ = std::exchange(connection_, nullptr);
    if (leaving_ && open_) {
        // Nobody may pump again for a long time, so the goodbye must go out now: one pass asks for it, the next one
        // sends it.
        lws_callback_on_writable(leaving_);
        for (int pass = 0; pass < 2 && leaving_; ++pass) lws_service(context_.get(), -1);
    }
    if (leaving_) lws_set_timeout(leaving_, PENDING_TIMEOUT_CLOSE_SEND, LWS_TO_KILL_SYNC);
    leaving_ = nullptr;
}

void WebSocket::pump() {
    if (lookup_) {
        const auto found = lookup_->addresses();
        if (!found) return;
        addresses_.assign(found->rbegin(), found->rend());
        lookup_.reset();
    }
    if (context_) lws_service(context_.get(), -1);  // -1: without waiting
    speak();
    if (!wanted_ || connection_) return;
    if (!reached_ && !addresses_.empty()) return tryNextAddress();
    wanted_ = false;
    owner_.onLost(reason_, hopeless_);
}

/// Called only after reading: once a write has failed the library reads nothing more, and the last message of a server
/// that has gone would be lost.
void WebSocket::speak() {
    if (!std::exchange(speaks_, false) || !connection_ || !open_) return;
    lws_callback_on_writable(connection_);
    lws_service(context_.get(), -1);
}

bool WebSocket::receive(std::span<const std::uint8_t> part) {
    owner_.onHeard();
    if (lws_is_first_fragment(connection_)) message_.clear();
    if (message_.size() + part.size() > longestMessage) {
        reason_ = "a message was longer than " + std::to_string(longestMessage) + " bytes";
        hopeless_ = true;
        return false;
    }
    message_.insert(message_.end(), part.begin(), part.end());
    if (!lws_is_final_fragment(connection_) || lws_remaining_packet_payload(connection_) > 0) return true;
    owner_.onMessage(message_, lws_frame_is_binary(connection_) != 0);
    return true;
}

bool WebSocket::sendAll() {
    if (std::exchange(pinging_, false) && !write(connection_, "", LWS_WRITE_PING)) return false;
    while (!lws_send_pipe_choked(connection_)) {
        const auto message = owner_.nextMessage();
        if (!message) return true;
        if (!write(connection_, message->content, message->binary ? LWS_WRITE_BINARY : LWS_WRITE_TEXT)) return false;
    }
    return true;
}

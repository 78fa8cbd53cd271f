#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/net/HostLookup.h"

struct lws;
struct lws_context;
struct ssl_ctx_st;

/// One WebSocket connection at a time. Only one thread may call libwebsockets, which it is built on, so everything here
/// belongs to the thread that pumps. No call waits for the network.
class WebSocket {
public:
    struct Message {
        std::string content;
        bool binary = false;
    };
    /// Receives events from inside `pump`, and supplies the messages to send.
    class Owner {
    public:
        virtual ~Owner() = default;
        virtual void onOpen() = 0;
        virtual void onMessage(std::span<const std::uint8_t> content, bool binary) = 0;
        /// Any sign of life from the server: part of a message, or the answer to a ping.
        virtual void onHeard() = 0;
        virtual std::optional<Message> nextMessage() = 0;
        /// The connection failed, or was ended by somebody else. `hopeless`: the address is none, or the server is not
        /// trusted, refused it, closed it properly or sent something invalid, so that a new connection would fare no
        /// better.
        virtual void onLost(const std::string& reason, bool hopeless) = 0;
    };

    explicit WebSocket(Owner& owner);
    ~WebSocket();
    WebSocket(const WebSocket&) = delete;
    WebSocket& operator=(const WebSocket&) = delete;

    /// Connects to a ws or wss address, in place of the current connection.
    void connect(const std::string& url);
    /// Ends the connection, with a goodbye if it is open. The owner is not notified.
    void close();
    /// Call this when `nextMessage` has something to send.
    void askToSend() { speaks_ = true; }
    void ping() { speaks_ = pinging_ = true; }
    void pump();

private:
    struct Library;  // receives the callbacks of libwebsockets

    bool read(std::string url);
    bool prepareLibrary();
    void tryNextAddress();
    bool receive(std::span<const std::uint8_t> part);
    void speak();
    bool sendAll();

    Owner& owner_;
    std::unique_ptr<ssl_ctx_st, void (*)(ssl_ctx_st*)> trust_;  // made for the first wss address
    std::unique_ptr<lws_context, void (*)(lws_context*)> context_;

    std::string host_, path_;
    int port_ = 0;
    bool secure_ = false;

    bool wanted_ = false;  // a connection was requested, and its end not reported yet
    std::optional<HostLookup> lookup_;
    std::vector<std::string> addresses_;  // of the host, not tried yet, in reverse order
    lws* connection_ = nullptr;
    lws* leaving_ = nullptr;  // the old connection, while `close` says goodbye
    bool reached_ = false;    // an address answered, so the others are not tried
    bool open_ = false;
    bool hopeless_ = false;
    bool speaks_ = false, pinging_ = false;  // to be done at the next pump
    std::string reason_;
    std::vector<std::uint8_t> message_;  // the part of it that has arrived so far
};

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

/// One WebSocket connection at a time, over libwebsockets, which only one thread may call: all of this belongs to the
/// thread that pumps. No call waits for the network.
class WebSocket {
public:
    struct Message {
        std::string content;
        bool binary = false;
    };
    /// Hears what happens, from inside `pump`, and says what is sent next.
    class Owner {
    public:
        virtual ~Owner() = default;
        virtual void onOpen() = 0;
        virtual void onMessage(std::span<const std::uint8_t> content, bool binary) = 0;
        /// Any sign of life: part of a message, or the answer to a ping.
        virtual void onHeard() = 0;
        virtual std::optional<Message> nextMessage() = 0;
        /// The connection failed, or ended without our doing. `hopeless`: the server refused it, closed it in good
        /// order or sent what cannot be taken, so that another one would fare no better.
        virtual void onLost(const std::string& reason, bool hopeless) = 0;
    };

    explicit WebSocket(Owner& owner);
    ~WebSocket();
    WebSocket(const WebSocket&) = delete;
    WebSocket& operator=(const WebSocket&) = delete;

    /// Begins a connection to a ws or wss address, in place of the one there is.
    void connect(const std::string& url);
    /// Says goodbye if the connection is open, and ends it. The owner is told nothing.
    void close();
    /// Says that `nextMessage` has something.
    void askToSend() { speaks_ = true; }
    void ping() { speaks_ = pinging_ = true; }
    void pump();

private:
    struct Library;  // what libwebsockets calls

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

    bool wanted_ = false;  // a connection was asked for, and its end not told yet
    std::optional<HostLookup> lookup_;
    std::vector<std::string> addresses_;  // of the host, not tried yet; the next one last
    lws* connection_ = nullptr;
    lws* leaving_ = nullptr;  // while `close` says goodbye
    bool reached_ = false;    // an address answered, so the others are left alone
    bool open_ = false;
    bool hopeless_ = false;
    bool speaks_ = false, pinging_ = false;  // at the next pump
    std::string reason_;
    std::vector<std::uint8_t> message_;  // what has come of it so far
};

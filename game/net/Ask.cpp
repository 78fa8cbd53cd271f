/*
 * Splits a reply's text into a code, a message and its data, and hands outgoing requests to the
 * `NetManager`. `readText` needs `text` to be filled first; the templates in the header then check
 * whether the data fits.
 */
#include "game/net/Ask.h"

#include "game/core/debug/Debugger.h"
#include "game/core/text/JsonObject.h"
#include "game/net/NetManager.h"

std::shared_ptr<const Json> ReplyHead::readText() {
    struct Head {
        int code = unreadable;
        std::string message;
        WIRE(code, message)
    };
    const auto json = record::parse(text);
    Head head;
    if (json && record::read(*json, head)) {
        code = head.code;
        message = std::move(head.message);
    } else {
        code = unreadable;
        message = "no code";
    }
    const Json* data = json ? record::member(*json, "data") : nullptr;
    // The pointer shares ownership of the whole document, so the member stays valid after `json`
    // goes out of scope. Without data it points to an empty `Json`, so the caller can dereference
    // it either way.
    return data ? std::shared_ptr<const Json>(json, data) : std::make_shared<const Json>();
}

void ReplyHead::tellRefusal() const {
    if (code == lost) return;  // the network code has already reported that
    constexpr std::size_t enough = 200;
    Debugger::LogError((isAnswered() ? "the server refused with " + std::to_string(code) : "a reply cannot be used") +
                       " (" + message + "): " + text.substr(0, enough));
}

void sendRequest(const HttpTask& task, std::string_view request, std::function<void(const NetData&)> hear) {
    NetManager::Instance()->call(task, request, std::move(hear));
}

void sendUrl(const std::string& url, std::function<void(const NetData&)> hear, std::optional<ReportHttpTaskType> kind) {
    NetManager::Instance()->postHttpTask(url, "", std::move(hear), kind);
}

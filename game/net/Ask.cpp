#include "game/net/Ask.h"

#include "game/core/JsonObject.h"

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
    }
    const Json* data = json ? record::member(*json, "data") : nullptr;
    return data ? std::shared_ptr<const Json>(json, data) : std::make_shared<const Json>();
}

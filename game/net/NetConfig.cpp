/*
 * Fills the server addresses from the settings, or replaces them at run time.
 */
#include "game/net/NetConfig.h"

#include "game/core/Settings.h"

NetConfig::NetConfig() {
    const Settings& settings = Settings::shared();
    HttpUrl = settings.text("server");
    // Falls back to `HttpUrl`, which must therefore be read first.
    messageServerHttpUrl = settings.text("message server", HttpUrl);
    SocketUrl = settings.text("battle server");
    ReportUrl = settings.text("report server", HttpUrl);
    reportKey = settings.text("report key");
}

void NetConfig::useServer(std::string_view httpUrl, std::string_view socketUrl) {
    // Only this address goes into the settings; the socket's stays in this object.
    Settings::shared().set("server", httpUrl);
    HttpUrl = messageServerHttpUrl = ReportUrl = httpUrl;
    SocketUrl = socketUrl;
}

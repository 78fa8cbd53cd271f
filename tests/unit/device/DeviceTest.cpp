#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "engine/device/Browser.h"
#include "engine/device/DeviceFacts.h"
#include "engine/object/Game.h"
#include "tests/Folder.h"

TEST(DeviceFacts, AnInstallationKeepsItsIdOnEveryRun) {
    const Folder folder, other;
    const auto idIn = [](const Folder& where) {
        Game game;
        game.provide(std::make_unique<Files>(where.path()));
        return game.part<DeviceFacts>().uniqueId();
    };
    const std::string id = idIn(folder);
    EXPECT_EQ(id.size(), 32u);
    EXPECT_EQ(idIn(folder), id);
    EXPECT_NE(idIn(other), id);
}

TEST(DeviceFacts, AServerOnTheDeviceNeedsNoNetwork) {
    for (const char* server : {"http://localhost:8080", "http://127.0.0.1:8080"})
        EXPECT_TRUE(DeviceFacts().isOnline(server)) << server;
}

TEST(Browser, OpensWebAddressesOnly) {
    struct Opened : Browser {
        std::string shown;
        bool show(const std::string& address) override {
            shown = address;
            return true;
        }
    } pages;
    for (const char* address : {"", "www.example.org", "file:///etc/passwd", "javascript:alert(1)", "--help",
                                "http://example.org/a b", "https://example.org/\n-x", " https://example.org"})
        EXPECT_FALSE(pages.open(address)) << address;
    EXPECT_EQ(pages.shown, "");
    for (const char* address : {"https://example.org/?a=1&b='$(x)'", "HTTP://example.org"}) {
        EXPECT_TRUE(pages.open(address));
        EXPECT_EQ(pages.shown, address);
    }
}

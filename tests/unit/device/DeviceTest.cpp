/*
 * Checks what the game learns from the device and how it opens web pages. The id of an
 * installation has to outlive the Game that made it, and a server on the device itself must count
 * as reachable. The browser tests replace the last step, once by overriding show and once by a
 * script that poses as xdg-open, so no real browser starts.
 */
#include <gtest/gtest.h>

#include <fstream>
#include <sstream>
#include <thread>

#include "engine/base/Files.h"
#include "engine/device/Browser.h"
#include "engine/device/DeviceFacts.h"
#include "engine/object/Game.h"
#include "tests/Folder.h"

TEST(DeviceFacts, AnInstallationKeepsItsIdOnEveryRun) {
    const Folder folder, other;
    // Each call builds a Game and ends it again, so an id can get from one call to the next only
    // through the folder.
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
    // The quotes, the dollar sign and the ampersand must arrive unchanged, and the scheme may be
    // in capitals.
    for (const char* address : {"https://example.org/?a=1&b='$(x)'", "HTTP://example.org"}) {
        EXPECT_TRUE(pages.open(address));
        EXPECT_EQ(pages.shown, address);
    }
}

/// A browser may run on for days, and would keep the connection to the server open, or the lock on the player's folder.
TEST(Browser, ABrowserGetsNoneOfTheFilesThatTheGameHasOpen) {
    const Folder folder;
    const auto open = folder.path() / "open", browser = folder.path() / "xdg-open", seen = folder.path() / "seen";
    const std::unique_ptr<std::FILE, int (*)(std::FILE*)> held(std::fopen(open.c_str(), "w"), std::fclose);
    // The script lists its own open files. It writes to a second name and renames that when
    // finished, so the file that the loop below waits for is complete as soon as it exists.
    std::ofstream(browser) << "#!/bin/sh\nls -l /proc/$$/fd >$0.part\nmv $0.part " << seen.string() << "\n";
    std::filesystem::permissions(browser, std::filesystem::perms::owner_all);
    // Copied at once, because setenv may overwrite what getenv points to.
    const std::string path = std::getenv("PATH");
    // The folder comes first, so that its xdg-open is found before a real one. The rest stays,
    // since the script needs ls and mv.
    setenv("PATH", (folder.path().string() + ":" + path).c_str(), 1);
    const bool isOpen = Browser().open("https://example.org");
    setenv("PATH", path.c_str(), 1);
    // Checked only after PATH is restored, because a failure leaves the test at once.
    ASSERT_TRUE(isOpen);
    while (!std::filesystem::exists(seen)) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    std::ostringstream files;
    files << std::ifstream(seen).rdbuf();
    EXPECT_EQ(files.str().find(open.string()), std::string::npos) << files.str();
}

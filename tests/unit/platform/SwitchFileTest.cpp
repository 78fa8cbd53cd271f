/*
 * Follows the file of switches that a store can offer, from the table that names its address to
 * the values the game uses. KqChannelCdnSupportManager picks the row for the phone's store, or the
 * base row if there is none. KqCdnManager then fetches the file from that row's path, fills in
 * what is missing and reports the outcome as events. The table must be written with stores()
 * before either manager is first used. For the fetches a local server supplies good, broken and
 * interrupted replies.
 */
#include <fstream>

#include "engine/base/Assets.h"
#include "game/platform/channels/KqCdnManager.h"
#include "game/platform/channels/KqChannelCdnSupportManager.h"
#include "tests/server/PlayUntil.h"
#include "tests/unit/platform/Phone.h"

struct SwitchFileTest : Phone {
    const Folder assets;

    /// Writes the table of stores with these rows.
    void stores(std::string_view rows) {
        std::filesystem::create_directory(assets / "CSV");
        std::ofstream(assets / "CSV/client_channel_cdn_config.tsv") << "header\n" << rows;
        game.provide(std::make_unique<Assets>(assets.path()));
    }
};

TEST_F(SwitchFileTest, AStoreWithoutARowUsesTheBaseRow) {
    // The last row would fit this phone's store, but without a line feed it is not read, so the
    // base row applies. Its name matches in capitals, the blanks around the path are removed, and
    // the carriage return does not spoil the 3.
    stores("\tgp\t\t1\tgp\t\t2\n\tBASE\t\t1\t http://base \t\t3\r\n\tandroid\t\t1\tlost without a line feed\t\t2");
    const auto* row = KqChannelCdnSupportManager::Instance()->getCurCdnSupportItem();
    ASSERT_TRUE(row);
    EXPECT_EQ(row->path, "http://base");
    EXPECT_EQ(row->defaultToutiaoWeight, 3);
    EXPECT_TRUE(KqCdnManager::Instance()->canCdnLofic());
    EXPECT_EQ(KqCdnManager::Instance()->getCdnFullPath(), "http://base?time=639079632000000000");
}

TEST_F(SwitchFileTest, WithoutAFileTheProfileWaitsForTheConfiguration) {
    // The store has a row of its own with the file switched off. The base row, which has it
    // switched on, must not step in.
    stores("\tandroid\t\t0\t\t\t2\n\tbase\t\t1\thttp://base\t\t3\n");
    KqCdnManager& switches = *KqCdnManager::Instance();
    EXPECT_FALSE(switches.canCdnLofic());
    KqCdnData data;
    data.protocol_63_over_send_40 = false;
    switches.setCdnData(data);
    // The data says false, but for a store without a file it does not take effect, and the answer
    // stays true.
    EXPECT_TRUE(KqCdnConfig::canProtocol63OverSend40());
}

TEST_F(SwitchFileTest, MissingMembersGetDefaultsAndAnUnreadableFileIsIgnored) {
    const GameServer server;
    const std::string path = "/switches/android.json";
    stores("\tandroid\t\t1\t" + server.http() + path + "\t\t7\n");
    KqCdnManager& switches = *KqCdnManager::Instance();
    // Sets the file, fetches it and returns just the names of the events in their order. Earlier
    // lines are dropped first, as an old closing event would end the wait at once.
    const auto fetch = [&](const std::string& text) {
        server.setFile(path, text);
        phone.take();
        switches.GetCdnOfWWW();
        Lines events;
        // One of these two events comes last in each outcome. The error events cannot serve as the
        // end, because more follows them.
        const auto isOver = [](const std::string& line) {
            return line.starts_with("event TK_CDN_SUCCESS_USE_TIME") ||
                   line.starts_with("event TK_CDN_PARSE_EXCEPTION");
        };
        EXPECT_TRUE(playUntil(game, &server, [&] { return std::ranges::any_of(phone.calls, isOver); }));
        // "event " has six characters, so the name runs from index 6 to the next blank, without
        // the values behind it.
        for (const std::string& line : phone.take("event TK_CDN"))
            events.push_back(line.substr(6, line.find(' ', 6) - 6));
        return events;
    };

    EXPECT_EQ(fetch(R"({"protocol_63_read_type":1})"), (Lines{"TK_CDN_SUCCESS", "TK_CDN_SUCCESS_USE_TIME"}));
    EXPECT_EQ(switches.getCdnData().protocol_63_read_type, 1);
    EXPECT_EQ(switches.getCdnData().protocol_63_version, 33);
    // The file does not give this ratio, so it comes from the weight in the store's row.
    EXPECT_EQ(switches.getCdnData().inCreaseToutiaoRatio, 7);

    const Lines refused{"TK_CDN_ERROR", "TK_CDN_ERROR_TIME", "TK_CDN_PARSE_EXCEPTION"};
    EXPECT_EQ(fetch("<html>no such page</html>"), refused);
    // A page that is no JSON leaves the values of the previous fetch in force.
    EXPECT_EQ(switches.getCdnData().protocol_63_read_type, 1);

    EXPECT_EQ(fetch(R"({"inCreaseToutiaoRatio":5,"extra":1})"),
              (Lines{"TK_CDN_ERROR", "TK_CDN_ERROR_TIME", "TK_CDN_SUCCESS_USE_TIME"}));
    EXPECT_EQ(switches.getCdnData().inCreaseToutiaoRatio, 5);
    // A file that can be read replaces the former values instead of adding to them: the missing
    // member returns to its default 2 and does not keep the 1.
    EXPECT_EQ(switches.getCdnData().protocol_63_read_type, 2);
    server.fault(path, "dropped");
    EXPECT_EQ(fetch("{}"), refused);
    EXPECT_EQ(switches.getCdnData().inCreaseToutiaoRatio, 5) << "it has not come";
    // Unlike a dropped reply, an empty one is accepted as a file with nothing in it, so the ratio
    // falls back from 5 to the row's 7.
    server.fault(path, "empty");
    EXPECT_EQ(fetch("{}"), (Lines{"TK_CDN_ERROR", "TK_CDN_ERROR_TIME", "TK_CDN_SUCCESS_USE_TIME"}));
    EXPECT_EQ(switches.getCdnData().inCreaseToutiaoRatio, 7);
}

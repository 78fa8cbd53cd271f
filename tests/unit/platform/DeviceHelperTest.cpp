/*
 * Covers both directions between the game and the phone. Calls through DeviceHelper and
 * AndroidNativeUtils end up as recorded lines, which phone.take() returns. In the other direction
 * phone.tell() sends named messages such as prices, payments and invitations, and a DeviceListener
 * hands them to the game. Tests that send messages therefore call listen() first. The phone's
 * answers are often empty or malformed on purpose, to fix what the game makes of them.
 */
#include "game/platform/DeviceHelper.h"

#include "game/boot/DeviceListener.h"
#include "game/core/NativeDataManager.h"
#include "game/data/UserDataManager.h"
#include "game/liveops/PushManager.h"
#include "game/net/NetConfig.h"
#include "game/platform/AndroidNativeUtils.h"
#include "game/platform/GamePurchaseManager.h"
#include "game/team/Team5v5Manager.h"
#include "game/ui/text/LanguageManager.h"
#include "tests/unit/platform/Phone.h"

struct DeviceHelperTest : Phone {
    /// The game hears the phone from its first frame on.
    void listen() {
        game.world().add<DeviceListener>("device");
        // The added component starts during this step. A message sent earlier would find no
        // listener.
        game.step();
    }
};

TEST_F(DeviceHelperTest, TheDeviceIdHasNoBlanks) {
    phone.model = "Model T 1";
    phone.id = "a b";
    // The id comes first, then an underscore and the model, each without its blanks: "a b" and
    // "Model T 1" give ab_ModelT1.
    EXPECT_EQ(DeviceHelper::getDeviceId(), "ab_ModelT1");
}

TEST_F(DeviceHelperTest, ANetworkIsReadyWhenItLeadsToAServer) {
    EXPECT_FALSE(DeviceHelper::isNetworkReady());
    // Having a server set is enough. No server is started here, so the check does not depend on an
    // answer, only on the address and on the phone being online.
    NetConfig::shared().useServer("http://127.0.0.1:1", "");
    EXPECT_TRUE(DeviceHelper::isNetworkReady());
    phone.online = false;
    EXPECT_FALSE(DeviceHelper::isNetworkReady());
}

TEST_F(DeviceHelperTest, KnowsTheLanguagesOfTheDeviceAndOfTheCloud) {
    // The language is compared as a whole and not by its first letters, or kok would pass for ko.
    // For Chinese the region picks the script, and zh alone has a code of its own. Languages
    // outside the list give 0.
    const std::pair<const char*, int> spoken[]{{"en_GB", eLanguageEnglish},
                                               {"pt_BR", eLanguagePortuguese},
                                               {"ko", eLanguageKorean},
                                               {"zh", eLanguageChinese},
                                               {"zh_CN", eLanguageChineseSimplified},
                                               {"zh_SG", eLanguageChineseSimplified},
                                               {"zh_TW", eLanguageChineseTraditional},
                                               {"zh_HK", eLanguageChineseTraditional},
                                               {"de_DE", 0},
                                               {"kok_IN", 0},  // Konkani, not Korean
                                               {"", 0}};
    for (const auto& [language, code] : spoken) {
        phone.language = language;
        EXPECT_EQ(DeviceHelper::systemLanguage(), code) << language;
    }
    constexpr int german = 15;
    DeviceHelper::pullCloudDataByLanguage(eLanguageChineseTraditional, eLanguageEnglish);
    // The code 15 has no name in the cloud, so an empty name is sent, which leaves two blanks in
    // the line. The second language is still passed on.
    DeviceHelper::pullCloudDataByLanguage(german, eLanguageEnglish);
    EXPECT_EQ(phone.take(), (Lines{"cloud language zh_tw en", "cloud language  en"}));
}

TEST_F(DeviceHelperTest, MissingAnswersOfThePhoneHaveDefaults) {
    AndroidNativeUtils& native = *AndroidNativeUtils::Instance();
    phone.channel = "";
    phone.answers["canShowResultCard"] = "yes";  // not a boolean
    EXPECT_EQ(native.getChanel(), "GP");
    EXPECT_FALSE(DeviceHelper::canShowResultInnerCard());
    // The phone has no answer to this call, so the result is 0. The call is made all the same,
    // with its arguments joined by blanks.
    EXPECT_EQ(native.Call_int("anything", {1, "a", true}), 0);
    // A missing cloud section reads as empty text and leaves no line among the recorded calls.
    EXPECT_EQ(DeviceHelper::getCloudData(2, "section_update"), "");
    EXPECT_EQ(phone.take(), (Lines{"native canShowResultCard", "native anything 1 a true"}));
}

TEST_F(DeviceHelperTest, PricesAreFetchedOnceAndReused) {
    listen();
    DeviceHelper::QvnRequestProducts();
    EXPECT_EQ(phone.take(), Lines{"prices"});
    // A reply without products is not kept, so the next request goes to the phone again. Only a
    // list with a product ends the asking.
    for (const char* none : {"", "[]", "<html>"}) {
        phone.tell("sendPurchaseInfo", none);
        DeviceHelper::QvnRequestProducts();
        EXPECT_EQ(phone.take(), Lines{"prices"}) << "the shop may know more by now than " << none;
    }
    constexpr const char* list = R"([{"productId":"diamonds_60","price":"$1"}])";
    phone.tell("sendPurchaseInfo", list);
    DeviceHelper::QvnRequestProducts();
    EXPECT_EQ(phone.take(), Lines{});
    EXPECT_EQ(GamePurchaseManager::shared().curPurchaseinfo, list);
}

TEST_F(DeviceHelperTest, TheShopIsToldThePlayerAndTheProducts) {
    settings("shop app = 77\n");
    // The player's id is part of both calls below, so it has to be set before them.
    UserDataManager::Instance()->setUserId(12);
    DeviceHelper::QvnInitPurchase();
    DeviceHelper::QvnBuyProduct("diamonds_60");
    const Lines calls = phone.take();
    ASSERT_EQ(calls.size(), 2u);
    // The product list is long, so only its beginning and its last entry are compared.
    EXPECT_TRUE(calls[0].starts_with("shop 77 12 0 [\"")) << calls[0];
    EXPECT_TRUE(calls[0].ends_with(",\"nyear_hero_1\"]")) << calls[0];
    EXPECT_EQ(calls[1], "buy 12 0 diamonds_60");
}

TEST_F(DeviceHelperTest, APaidPurchaseReachesTheBalance) {
    UserDataManager& player = *UserDataManager::Instance();
    listen();
    // None of these combines a paid status, a product, an order and a count above zero, so the
    // balance stays at 0.
    for (const char* nothing : {"", "nonsense", "[1]", R"({"count":9})", R"({"status":204,"count":9})",
                                R"({"status":100,"count":9,"productId":"diamonds_60"})",
                                R"({"status":100,"count":0,"productId":"diamonds_60","orderId":1})"})
        phone.tell("payCallBack", nothing);
    EXPECT_EQ(player.DiamondNum(), 0);
    phone.tell("payCallBack", R"({"status":100,"count":250,"productId":"diamonds_60","orderId":"A1"})");
    EXPECT_EQ(player.DiamondNum(),
              240);  // the size of the pack: before the first reply with a profile, a total does not tell what is new
    // With status 101 and no product the total alone is taken: the balance goes from 240 to 300,
    // not to 540.
    phone.tell("payCallBack", R"({"status":101,"count":300})");
    EXPECT_EQ(player.DiamondNum(), 300);
    for (const char* unnumbered : {"null", R"("")"})  // orders without a number always count as new
        for (int twice = 0; twice < 2; ++twice) {
            // Without a number a repeated report cannot be recognised, so each one pays: 300
            // becomes 540, then 780, and so on. The total grows along with it, so it agrees with
            // the size of the pack.
            const int before = player.DiamondNum();
            phone.tell("payCallBack", R"({"status":101,"productId":"diamonds_60","count":)" +
                                          std::to_string(before + 240) + R"(,"orderId":)" + unnumbered + "}");
            EXPECT_EQ(player.DiamondNum(), before + 240) << unnumbered;
        }
}

TEST_F(DeviceHelperTest, AnInvitationIsKeptForTheTeam) {
    listen();
    // Data left over from a match must not keep the invitation from reaching the team.
    NativeDataManager::Instance()->set5V5PairData(R"({"userId":1,"teamId":"7"})");  // as if a match were still running
    phone.tell("openInvite", "12_34");
    EXPECT_TRUE(Team5v5Manager::Instance()->RecvOutInvitate());
    EXPECT_EQ(Team5v5Manager::Instance()->InvitateMsg(), "12_34");
}

TEST_F(DeviceHelperTest, TheNewModeIsAnnouncedBeforeItStarts) {
    const std::int64_t now = clock.unixSeconds();
    const auto section = [](int open, std::int64_t start) {
        return R"({"new_one_unlimited_push_open":)" + std::to_string(open) + R"(,"new_one_unlimited_push_starttime":)" +
               std::to_string(start) + "}";
    };
    // Puts the text into the cloud, starts the manager and returns what it sends about five
    // seconds later. Nothing may be sent in the first 4.9 seconds.
    const auto noticesAfter = [&](const std::string& text) {
        phone.cloud["section_newOneUnlimitedPushSwitch"] = text;
        phone.take();
        PushManager::Instance()->onStart();
        wait(4.9);
        EXPECT_EQ(phone.take(), Lines{});
        wait(0.2);
        return phone.take();
    };
    // An open switch whose start is not ahead is as quiet as unreadable text.
    for (const std::string& quiet : {std::string(), std::string("<html>"), std::string("[]"), section(1, now)})
        EXPECT_EQ(noticesAfter(quiet), Lines{}) << quiet;
    // A closed switch withdraws the notice, even though the start still lies ahead.
    EXPECT_EQ(noticesAfter(section(0, now + 100)), Lines{"no notice 1493886789"});
    // The clock is read again because each round above moved it by 5.1 seconds. The start is 105
    // seconds ahead and the notice goes out after 5, which leaves 100 seconds, sent as 100000.
    const Lines notice = noticesAfter(section(1, clock.unixSeconds() + 105));
    ASSERT_EQ(notice.size(), 1u);
    EXPECT_TRUE(notice[0].starts_with("notice 1493886789 100000 ")) << notice[0];
}

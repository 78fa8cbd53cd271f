/*
 * Plays visits of the game against a test server that notes each request and fails in chosen ways,
 * and checks that the account on the device and the one on the server agree afterwards. A visit
 * runs the game in a player's folder; a test waits until the start has been answered or synced,
 * sets faults for request keys, then syncs or claims and reads the profile. In these requests 10
 * registers, 63 fetches the configuration, 40 syncs, 23 asks for the balances and 252 claims a
 * gift. Profile and managers are shared by the whole process, so they are read while a visit is
 * alive.
 */
#include <gtest/gtest.h>

#include "engine/base/Assets.h"
#include "game/activities/AllActivityVarSystem.h"
#include "game/activities/BoxEggActivityVarSystem.h"
#include "game/activities/NianShouDataManager.h"
#include "game/activities/SevenLogin.h"
#include "game/combat/SkillManager.h"
#include "game/core/NativeDataManager.h"
#include "game/data/Rewards.h"
#include "game/data/live/QualifyingDataManager.h"
#include "game/data/props/PropVarDataManger.h"
#include "game/data/skills/LoadSkill.h"
#include "game/data/sync/AccountSync.h"
#include "game/net/TempNetData.h"
#include "game/news/PostOffice.h"
#include "game/platform/AdsManager.h"
#include "game/platform/KqOptimization.h"
#include "game/team/Team5v5Manager.h"
#include "game/ui/Promotions.h"
#include "game/ui/text/LanguageManager.h"
#include "tests/unit/visits/Visit.h"

namespace {

int held(int prop) { return PropVarDataManger::Instance()->GetPropVarDataItemOfPropId(prop)->propNum; }

// Returns the keys of what the server was asked since it started, not since the last call, and
// fails the test if the server marked a request as wrong. A 250 directly before a 203 is swapped,
// so callers can compare with one fixed order.
std::vector<int> requestsTo(const GameServer& server) {
    std::vector<int> keys;
    for (const auto& request : server.seen("what=request")) {
        EXPECT_TRUE(request["wrong"].is_null()) << request;
        keys.push_back(request["key"]);
    }
    // The card and the mail are asked for at once, so either may arrive first.
    for (std::size_t i = 1; i < keys.size(); ++i)
        if (keys[i - 1] == 250 && keys[i] == 203) std::swap(keys[i - 1], keys[i]);
    return keys;
}

TEST(AccountSyncTest, AClaimIsAnsweredEvenIfNoSyncSucceeds) {
    const LearntPlayer player;
    const GameServer server;
    // Declared last because it uses the player and the server: it is destroyed first, while both
    // still exist.
    Visit visit(player, &server);
    ASSERT_TRUE(visit.untilAnswered());
    server.fault(40, "refused", 20);
    // Counted after the start has been answered, so the syncs of the start don't enter the limit
    // below.
    const std::size_t before = server.asked(40);
    AccountSync::syncUserData();
    const auto answer = PostOffice::claimGift(1);
    // The answer is polled instead of awaited, since the test has to keep the game running
    // meanwhile.
    EXPECT_TRUE(visit.until([&] { return answer.await_ready(); }));
    // Twenty refusals are in store, but at most two may be used up: the claim has to give an
    // answer instead of syncing until it succeeds.
    EXPECT_LE(server.asked(40), before + 2);
}

TEST(AccountSyncTest, WhateverTheServerSaysOfItsBalancesTheProfileFollows) {
    // The number is how often the balances are asked for. A refusal or a bare reply is an answer
    // and ends it after one request; an error or silence is tried three times.
    for (const auto& [fault, tries] : {std::pair("refused", 1), {"bare", 1}, {"500", 3}, {"missing", 3}}) {
        SCOPED_TRACE(fault);
        const LearntPlayer player;
        const GameServer server;
        // Far more faults than tries, so no question about the balances gets a good answer in this
        // test.
        server.fault(23, fault, 100);
        Visit visit(player, &server);
        ASSERT_TRUE(visit.untilAnswered());
        profile().addCoin(50);
        server.fault(252, "down");
        PostOffice::claimGift(1);  // the server may have paid that
        // One sync belongs to the start and the second follows the failed claim.
        EXPECT_TRUE(visit.until([&] { return server.asked(40) == 2; }));
        EXPECT_EQ(visit.sync(), AccountSync::synced);
        EXPECT_EQ(server.asked(23), tries);
        // Whatever the server replied, the coins earned on the device are neither lost nor counted
        // twice.
        EXPECT_EQ(profile().CoinNum(), 50);
    }
}

TEST(AccountSyncTest, APaidGiftComesAlsoFromASlowOrFailingServer) {
    constexpr int withCoins = 4;
    for (const bool isSlow : {true, false}) {
        SCOPED_TRACE(isSlow ? "slow" : "failing");
        const LearntPlayer player;
        const GameServer server;
        Visit visit(player, &server);
        server.setAccount(Player::deviceId(), {{"mail", "live"}});
        ASSERT_TRUE(visit.untilAnswered());
        // The claim gets no answer, so the game has to find out in another way whether the gift
        // was paid.
        server.fault(252, "dropped");
        // The slow server first holds the question about the balances and then fails three times;
        // the other one fails at once, and its next sync fails too.
        if (isSlow) server.fault(23, "held");
        server.fault(23, isSlow ? "500" : "down", 3);
        if (!isSlow) server.fault(40, "down");
        PostOffice::claimGift(withCoins);
        // Waits until the question is really on its way, or the release below could come before
        // there is anything to let go.
        ASSERT_TRUE(visit.until([&] { return server.asked(23) > 0; }));
        if (isSlow) visit.wait(3);
        server.release(23);
        ASSERT_TRUE(visit.untilAnswered());
        EXPECT_EQ(visit.sync(), AccountSync::synced);
        // The same sum in both cases shows that the gift came, and came once.
        EXPECT_EQ(profile().CoinNum(), 300);
    }
}

/// A gateway may fail although the server behind it does everything.
TEST(AccountSyncTest, CoinsEarnedOnTheDeviceComeOnceHoweverManyAnswersAreLost) {
    const LearntPlayer player;
    const GameServer server;
    Visit visit(player, &server);
    ASSERT_TRUE(visit.untilAnswered());
    profile().addCoin(50);
    // Three failures for the balances use up the three tries that such an error gets, so that
    // question stays unanswered.
    for (const auto& [request, times] : {std::pair(252, 1), {23, 3}, {40, 1}}) server.fault(request, "500", times);
    PostOffice::claimGift(1);
    ASSERT_TRUE(visit.until([&] { return server.asked(40) == 2; }));
    ASSERT_TRUE(visit.untilAnswered());
    // The second sync would show coins that are added again each time.
    for (int syncs = 0; syncs < 2; ++syncs) EXPECT_EQ(visit.sync(), AccountSync::synced);
    EXPECT_EQ(profile().CoinNum(), 50);
    EXPECT_TRUE(profile().isMoneyTold());
}

TEST(AccountSyncTest, WhoeverInstallsTheGameAgainFindsTheOldPurse) {
    const GameServer server;
    const LearntPlayer before;
    const Folder now;
    // The type is spelled out because the two addresses have different types, from which no common
    // one would be deduced. The order matters: the first visit earns the coins, and the second
    // starts from an empty folder.
    for (const Folder* player : std::initializer_list<const Folder*>{&before, &now}) {
        Visit visit(*player, &server);
        if (player == &before) profile().addCoin(50);
        ASSERT_TRUE(visit.untilSynced());
        EXPECT_EQ(visit.sync(), AccountSync::synced);
        EXPECT_EQ(profile().CoinNum(), 50);
    }
    // The old balance has to come with the sync itself, without a question of its own.
    EXPECT_EQ(server.asked(23), 0);
}

/// A server that is slow at the first start leaves a newcomer in the lobby, where videos bring diamonds.
TEST(AccountSyncTest, WhatANewcomerEarnsBeforeTheLessonsStaysAndIsToldAfterThem) {
    const Folder player;
    const GameServer server;
    Visit visit(player, &server);
    ASSERT_TRUE(visit.untilAnswered());
    profile().addDiamonds(50);
    EXPECT_EQ(visit.sync(), AccountSync::synced);
    EXPECT_EQ(profile().DiamondNum(), 50);

    const std::size_t before = server.asked(40);
    // A claim asks for another sync while the diamonds can't be told yet. That may lead to one
    // more request but not to a loop.
    claim(NetConfig::HttpTaskType_Buy_Shop, OfPlayer(), {}, ClaimKind::purchase(0));
    visit.pass(1);
    EXPECT_LE(server.asked(40), before + 1) << "it is told again and again";

    // Marks the lessons as done. Only after this is the sync expected to report the diamonds,
    // which must not change their number.
    profile().setIsFirstGame();
    EXPECT_EQ(visit.sync(), AccountSync::synced);
    EXPECT_TRUE(profile().isMoneyTold());
    EXPECT_EQ(profile().DiamondNum(), 50);
}

TEST(AccountSyncTest, RegistersThenFetchesTheConfigurationThenSyncs) {
    const Folder player;
    const GameServer server;
    {
        // Lives in a block of its own so that it has ended before the next visit opens the same
        // folder.
        const Visit alone(player);  // played before there was a server
        NativeDataManager::Instance()->saveNewUser(false);
        profile().setCoinNum(30);
        profile().setDiamondNum(4);
        NativeDataManager::Instance()->saveOfflineBestScore(10);
        for (const auto* counter : {Promotions::FOUI_NEW_PLAYER_NUM, Promotions::FOUI_FIRST_PAY_NUM})
            NativeDataManager::Instance()->save(counter, Promotions::FOUI_FORCE_LIMIT);  // no random offers
        profile().setUnlockSkinId(7, true);
        profile().arenaData().arenaList[eLow].maxofflineScore = 50;
        profile().SaveArenaData();
        alone.game.current().part<Store>().save();
    }
    Visit run(player, &server);
    ASSERT_TRUE(run.untilSynced());
    EXPECT_EQ(AccountSync::Instance()->getUserSynchroizedType(), SynchronizedFinish);
    ASSERT_TRUE(run.until([&] { return server.asked(250) == 1; }));
    // This installation was new, so it first asks for the balances of an account that it may have had before.
    EXPECT_EQ(requestsTo(server), (std::vector{10, 63, 23, 40, 203, 250}));
    // The first sync leads to one call to the phone's shop; the second, at the end of this test,
    // must not lead to another.
    EXPECT_EQ(run.phone.take("shop").size(), 1u);

    const auto first = server.seen("key=40")[0]["content"];
    EXPECT_EQ(first["timeZone"], 20);
    EXPECT_EQ(first["isNewUser"], 1);
    const int user = profile().UserId();
    const auto account = server.account(user);
    // What was saved without a server has reached it: the coins, skin 7 beside skin 1, and the
    // score of the arena.
    EXPECT_EQ(account["profile"]["gamedata"]["coin"], 30);
    EXPECT_EQ(account["profile"]["gamedata"]["skinList"], "1,7");
    EXPECT_EQ(account["profile"]["arenaData"][eLow]["maxofflineScore"], 50);
    EXPECT_EQ(profile().CoinNum(), 30);
    // The 50 from the arena counts here, not the 10 saved as the best offline score.
    EXPECT_EQ(profile().getAIBestScore(), 50);

    for (const auto& [id, shipped] : LoadSkill::shippedSkills()) {
        // Throws if the server's configuration lacks a skill that the game ships with, so that
        // fails as well.
        const SkillData& skill = SkillManager::Instance()->m_SkillList.at(id);
        EXPECT_EQ(std::tie(skill.icon, skill.ContentID, skill.path),
                  std::tie(shipped.icon, shipped.ContentID, shipped.path));
    }

    // The server's values count, and the caller of a sync sees them at once.
    server.setAccount(
        DeviceHelper::getDeviceId(),
        {{"profile", {{"gamedata", {{"coin", 12}, {"skinList", "1,9"}}}, {"propAllStr", "401:500,500:3"}}}});
    // Zero stands for a callback that hasn't run yet, which works because the account now holds 12
    // coins.
    int coinsSeen = 0;
    UserSynchroizedType stateSeen = NoSynchronized;
    AccountSync::Instance()->checkAccountSync([&](int) {
        coinsSeen = profile().CoinNum();
        stateSeen = AccountSync::Instance()->getUserSynchroizedType();
    });
    ASSERT_TRUE(run.until([&] { return coinsSeen != 0; }));
    EXPECT_EQ(coinsSeen, 12);
    // The callback runs while the sync is still marked as under way, so code in it can't expect
    // the finished state.
    EXPECT_EQ(stateSeen, SynchronizedIng);
    // Prop 401 takes the 12 of the coin field, although the list of props gives 500 for it. Prop
    // 500 has no such field and takes its 3 from the list.
    EXPECT_EQ(held(401), 12);
    EXPECT_EQ(held(500), 3);
    // Skins are joined and not replaced: 7 was known on the device alone and stays, 9 comes from
    // the server.
    EXPECT_TRUE(profile().getIsUnlockSkinId(7));
    EXPECT_TRUE(profile().getIsUnlockSkinId(9));
    ASSERT_TRUE(run.until([&] { return server.asked(250) == 2; }));
    // The second sync neither registers nor asks for the balances, but fetches the configuration
    // again.
    EXPECT_EQ(requestsTo(server), (std::vector{10, 63, 23, 40, 203, 250, 63, 40, 203, 250}));
    EXPECT_TRUE(run.phone.take("shop").empty());
}

TEST(AccountSyncTest, ASyncWithoutTheConfigurationDoesNotWaitForIt) {
    const Folder player;
    const GameServer server;
    Visit run(player, &server);
    ASSERT_TRUE(run.untilAnswered());
    const std::size_t asked = server.asked(63);
    // Set only after the start, which has fetched the configuration once, so the count can show
    // that the next sync leaves it out.
    KqOptimization::SetSendProtocol63(false);
    EXPECT_EQ(run.sync(), AccountSync::synced);
    EXPECT_EQ(server.asked(63), asked);
}

TEST(AccountSyncTest, WithoutAServerTheGameGoesOnAtOnceAndSilently) {
    const Folder player;
    Visit run(player);
    // A few steps are enough: without a server, no sync may still be waiting after them.
    for (int i = 0; i < 10; ++i) run.game.step();
    EXPECT_FALSE(AccountSync::Instance()->localSyncDataIng);
    EXPECT_EQ(AccountSync::Instance()->getUserSynchroizedType(), NoSynchronized);
    EXPECT_EQ(run.sync(), AccountSync::unreachable);
    EXPECT_TRUE(Visit::toasts().empty());
}

TEST(AccountSyncTest, AFaultEndsTheSyncButNotTheGame) {
    const Folder player;
    const GameServer server;
    Visit run(player, &server);
    ASSERT_TRUE(run.untilSynced());
    profile().setIsFirstGame();

    constexpr int ok = AccountSync::synced, refused = AccountSync::refused, lost = AccountSync::unreachable;
    struct Case {
        int key;
        const char* fault;
        int result;
    };
    // A broken registration or sync ends as unreachable, but a broken configuration doesn't, as
    // the sync goes on with the one it has. Replies that are late or doubled do no harm.
    for (const auto& [key, fault, result] : {
             Case{10, "late", ok},   {10, "doubled", ok}, {10, "cut", lost},      {10, "half", lost},
             {10, "not json", lost}, {10, "500", lost},   {10, "empty", lost},    {10, "deep", lost},
             {63, "late", ok},       {63, "doubled", ok}, {63, "cut", ok},        {63, "half", ok},
             {63, "500", ok},        {63, "deep", ok},    {40, "late", ok},       {40, "doubled", ok},
             {40, "cut", lost},      {40, "half", lost},  {40, "not json", lost}, {40, "500", lost},
             {40, "empty", lost},    {40, "huge", lost},  {40, "deep", lost},
         }) {
        SCOPED_TRACE(std::to_string(key) + " " + fault);
        const int coins = profile().CoinNum();
        const auto skills = SkillManager::Instance()->m_SkillList.size();
        // The game registers only when it has no user, so without this the fault for key 10 would
        // never be met.
        if (key == 10) profile().setUserId(-1);
        server.fault(key, fault, 1, 50);
        EXPECT_EQ(run.sync(), result);
        // A broken reply must not be taken over in part, so coins and skills stay as they were
        // before it.
        EXPECT_EQ(profile().CoinNum(), coins);
        EXPECT_EQ(SkillManager::Instance()->m_SkillList.size(), skills);
        // The result may arrive while the state is still under way, so the state is checked after
        // it has settled.
        ASSERT_TRUE(run.until([] { return AccountSync::Instance()->getUserSynchroizedType() != SynchronizedIng; }));
        EXPECT_EQ(AccountSync::Instance()->getUserSynchroizedType(),
                  result == ok ? SynchronizedFinish : NoSynchronized);
    }
    const int user = profile().UserId();
    for (const int unknown : {-101, -22, -13, 203}) {
        SCOPED_TRACE(unknown);
        profile().setUserId(999);
        server.refuse(40, unknown);
        // The refusal makes the game give up the id 999, and the next sync registers again. The
        // server then returns the id that this device had before.
        EXPECT_EQ(run.sync(), refused);
        EXPECT_EQ(run.sync(), ok);
        EXPECT_EQ(profile().UserId(), user) << "it has registered anew";
    }

    // The phone has a network, so no toast says that it is missing.
    EXPECT_TRUE(Visit::toasts().empty());
    // From here the phone has no network, so the same kind of failure now has to be shown to the
    // player.
    run.phone.online = false;
    server.fault(40, "500");
    std::vector<Team5v5Manager::ERROR_CODE> joins;
    // The invitation waits for a sync. When that fails, its callback has to run once, with a
    // network error.
    Team5v5Manager::Instance()->set5V5InviteFlagAndRquestPar("12", "34",
                                                             [&](bool, auto code) { joins.push_back(code); });
    EXPECT_EQ(run.sync(), lost);
    EXPECT_EQ(Visit::toasts(), std::vector{LanguageManager::Instance()->getLanguageByTID("no_network_connection"_tid)});
    EXPECT_EQ(joins, std::vector{Team5v5Manager::ERROR_CODE_Net_Error});
}

TEST(AccountSyncTest, ARefusedRegistrationMakesNobody) {
    const LearntPlayer player;
    const GameServer server;
    server.fault(10, "refused", 100);
    Visit run(player, &server);
    run.pass(30);
    EXPECT_EQ(profile().UserId(), -1);
    // Nobody is registered, so there is nobody to poll for, even after 30 seconds.
    for (const int poll : {20, 22}) EXPECT_EQ(server.asked(poll), 0u);
}

TEST(AccountSyncTest, AReplyThatNeverComesHoldsNothingUp) {
    const Folder player;
    const GameServer server;
    server.fault(10, "missing");
    Visit run(player, &server);
    ASSERT_TRUE(run.until([&] { return server.asked(10) == 1; }));
    // The game goes on stepping while the reply is outstanding, and the sync still counts as
    // running.
    for (int i = 0; i < 60; ++i) run.game.step();
    EXPECT_TRUE(AccountSync::Instance()->localSyncDataIng);
    // Giving up the request lets the game try again. The fault was set for one request, so the
    // next registration succeeds.
    NetManager::Instance()->quitTaskLoop(NetConfig::HttpName);  // as the time-out will do later
    EXPECT_TRUE(run.untilSynced());
}

TEST(AccountSyncTest, PassesOnTheServersSettings) {
    const Folder player;
    const GameServer server;
    Visit run(player, &server);
    ASSERT_TRUE(run.untilSynced());
    // The server's own entries serve as patterns, so that only the fields under test have to be
    // written here.
    auto weekend = server.account(profile().UserId())["profile"]["activityList"][0];
    auto box = server.account(profile().UserId())["profile"]["boxContent"][0];
    box["isActive"] = 1;
    weekend["exchangeContent"] = GameServer::Json::array({{{"exchangeId", 101}}});
    // Copied after the exchange was added, so both activities have one.
    auto festival = weekend;
    festival["activityId"] = 2;
    festival["activityIsActive"] = 1;
    festival["activityGame"] = 5;
    server.setAccount(DeviceHelper::getDeviceId(),
                      {{"config", {{"homeModeRun", 7}, {"insertScreenInterval", 0}, {"reviveTimeout", 90}}},
                       {"profile",
                        {{"activityList", {nullptr, weekend, festival}},
                         {"boxContent", {box, nullptr}},
                         {"boxIsActive", 1},
                         {"userSevenDrawLoginRecord", 5},
                         {"qualifyingScore", 350},
                         {"qualifyingGameMatchTimeOut", 15500},
                         {"qualifyingOpenTime", "x"},
                         {"qualifyingScoreRank", "77"}}}});
    // Set to values of their own before the sync, so that it shows when an unusable setting, the
    // "x" or the interval of 0, leaves them alone.
    QualifyingDataManager::Instance()->OpenTime = 900;
    AdsManager::Instance()->insertScreenInterval = 5;
    ASSERT_EQ(run.sync(), AccountSync::synced);

    EXPECT_EQ(TempNetData::Instance()->OneUnlimitedMode(), 1);
    EXPECT_EQ(TempNetData::Instance()->ReviveTimeout, 90);
    EXPECT_EQ(AdsManager::Instance()->insertScreenInterval, 5);
    const auto& activities = AllActivityVarSystem::Instance()->GetAllActivityVarItem();
    ASSERT_EQ(activities.size(), 2u);
    EXPECT_EQ(activities[0].activityGame, 1001);  // not running
    EXPECT_EQ(activities[0].allexchangeItems.size(), 1u);
    EXPECT_EQ(activities[1].activityGame, 5);
    EXPECT_EQ(BoxEggActivityVarSystem::Instance()->Size(), 1);
    EXPECT_TRUE(NianShouDataManager::Instance()->activityData);
    // The record is a number with one bit for each day, lowest first: 5 is 101 in binary, so the
    // first and third of seven places are set.
    EXPECT_EQ(SevenLogin::Instance()->userSevenDrawRecord, "1010000");
    // The rank comes as a text and has to be read as a number.
    EXPECT_EQ(QualifyingDataManager::Instance()->GlobalRank, 77);
    EXPECT_GT(QualifyingDataManager::Instance()->OpenTime, 800) << "an unreadable time changes nothing";
    // The server counts in thousandths: 15500 becomes 15 whole seconds.
    EXPECT_EQ(QualifyingConfig::shared().ShowCloseButtonCountDown, 15);
    const auto rank =
        QualifyingDataManager::Instance()->GetSegment(QualifyingDataManager::Instance()->QualifyingScore());
    EXPECT_EQ(rank.segment, Segment::SILVER);
    EXPECT_EQ(rank.index, 3);
}

/// In a store that has a switch file.
TEST_F(Online, TheSwitchFileDecidesWhetherTheSavedConfigurationIsUsed) {
    const Folder assets;
    // Works on a copy, so that one table can be replaced without touching the game's own files.
    std::filesystem::copy(Assets().root() / "CSV", assets / "CSV");
    std::ofstream(assets / "CSV/client_channel_cdn_config.tsv")
        << "header\n\tandroid\t\t1\t" << server.http() << "/switches/android.json\t\t2\n";
    // Takes the place of the usual assets before the first sync reads the table.
    game.provide(std::make_unique<Assets>(assets.path()));
    // Publishes the switches, syncs once and returns which of registration, configuration and sync
    // were asked for, in order. Earlier requests are cut off the front, since requestsTo() lists
    // them from the start.
    const auto sync = [&](const std::string& switches) {
        server.setFile("/switches/android.json", "{" + switches + "}");
        const auto before = requestsTo(server).size();
        int result = 0;
        AccountSync::Instance()->checkAccountSync([&](int how) { result = how; });
        EXPECT_TRUE(until([&] { return result == AccountSync::synced; }));
        auto keys = requestsTo(server);
        keys.erase(keys.begin(), keys.begin() + static_cast<long>(before));
        std::erase_if(keys, [](int key) { return key != 10 && key != 63 && key != 40; });
        return keys;
    };
    // Nobody is registered yet and no configuration of version 34 is saved, so all three are asked
    // for.
    EXPECT_EQ(sync(R"("protocol_63_read_type":2,"protocol_63_version":34)"), (std::vector{10, 63, 40}));
    EXPECT_EQ(NativeDataManager::Instance()->getGameConfigVersion(), 34);
    for (const std::string waits : {"true", "false"}) {
        // A wrong value put in by hand. That 120 returns without a request for the configuration
        // shows that the saved one was applied, whichever way the second switch stands.
        TempNetData::Instance()->ReviveTimeout = 1;
        EXPECT_EQ(sync(R"("protocol_63_version":34,"protocol_63_over_send_40":)" + waits), (std::vector{40}));
        EXPECT_EQ(TempNetData::Instance()->ReviveTimeout, 120);
    }
    // Another version than the saved 34 makes the game fetch the configuration again; the player
    // is registered by now.
    EXPECT_EQ(sync(R"("protocol_63_read_type":2,"protocol_63_version":35)"), (std::vector{63, 40}));
    // Neither of the last two names a version: with type 1 the configuration isn't asked for, with
    // type 0 it is.
    EXPECT_EQ(sync(R"("protocol_63_read_type":1)"), (std::vector{40}));
    EXPECT_EQ(sync(R"("protocol_63_read_type":0)"), (std::vector{63, 40}));
}

}  // namespace

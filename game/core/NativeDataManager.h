/*
 * Gives typed access to the device's key-value store, so that callers name a value instead of a
 * key. Calls funnel down: a named accessor passes its key, and for reads a default, to one of the
 * `save` overloads or `get...Value` readers, and those convert to the whole numbers, floats and
 * texts that the store takes. Flags are kept as the whole numbers 1 and 0. Keys that end in a
 * number keep one entry for each arena type, hero or skin. The defaults decide what a fresh
 * installation sees, so changing one changes the game on devices that have not saved that key yet.
 */
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/store/Store.h"
#include "game/core/Singleton.h"

/// Accessors for most values that the game keeps on the device, each with its type and default; a `Switch` saves
/// itself. Every read and write goes straight to the store; nothing is cached here. The keys must not change: players'
/// devices already use them.
class NativeDataManager : public Singleton<NativeDataManager> {
public:
    // Any key
    void save(std::string_view key, int value) { store().setInt(key, value); }
    // The static type of the argument picks the overload and so the kind of entry: `save(key, 1)`
    // writes a whole number, `save(key, 1.0f)` a float. A key has to be read by the reader of the
    // same kind.
    void save(std::string_view key, float value) { store().setFloat(key, value); }
    // Keeps only a float's precision, roughly seven digits. Without this overload a double would
    // be ambiguous between the int, float and bool ones.
    void save(std::string_view key, double value) { save(key, static_cast<float>(value)); }
    // Written as a whole number, the form that `getBoolValue` compares with.
    void save(std::string_view key, bool value) { save(key, value ? 1 : 0); }
    // A `std::string` argument lands here too, as it converts to a view.
    void save(std::string_view key, std::string_view value) { store().setText(key, value); }
    // Needed because a `const char*` prefers the built-in conversion to bool over the one to a
    // view: without this overload, saving the literal "abc" would store 1.
    void save(std::string_view key, const char* value) { save(key, std::string_view(value)); }
    // Callers get an int, whatever the store can hold. A number that needs 64 bits goes through a
    // text instead, as in `set5V5StartGameTime`.
    int getIntValue(std::string_view key, int otherwise) { return static_cast<int>(store().getInt(key, otherwise)); }
    float getFloatValue(std::string_view key, float otherwise) {
        return static_cast<float>(store().getFloat(key, otherwise));
    }
    std::string getStringValue(std::string_view key, std::string_view otherwise) {
        return store().getText(key, otherwise);
    }
    // True for exactly 1: a stored 2 or −1 reads as false. The default is passed on as 1 or 0, so
    // it goes through the same comparison.
    bool getBoolValue(std::string_view key, bool otherwise) { return getIntValue(key, otherwise ? 1 : 0) == 1; }

    // Profile and account
    int getUserId(int otherwise) { return getIntValue("userId", otherwise); }
    void saveUserId(int id) { save("userId", id); }
    std::string getNickName(std::string_view otherwise) { return getStringValue("nickname", otherwise); }
    void saveNickName(std::string_view name) { save("nickname", name); }
    // The default comes from the caller, as for several profile values. Until the first save,
    // callers with different defaults therefore see different balances.
    int getCoinNum(int otherwise) { return getIntValue("goldCoinCount", otherwise); }
    void saveCoinNum(int coins) { save("goldCoinCount", coins); }
    int getDiamondNum(int otherwise) { return getIntValue("diamondCount", otherwise); }
    void saveDiamondNum(int diamonds) { save("diamondCount", diamonds); }
    /// The balance that the server last reported.
    int getCoinsThere(int otherwise) { return getIntValue("goldCoinCountThere", otherwise); }
    // Has a key of its own, apart from that of `saveCoinNum`, so saving one balance leaves the
    // other untouched.
    void saveCoinsThere(int coins) { save("goldCoinCountThere", coins); }
    int getDiamondsThere(int otherwise) { return getIntValue("diamondCountThere", otherwise); }
    void saveDiamondsThere(int diamonds) { save("diamondCountThere", diamonds); }
    int getSkinId(int otherwise) { return getIntValue("skinId", otherwise); }
    void saveSkinId(int id) { save("skinId", id); }
    int getResSkinId(int otherwise) { return getIntValue("skinResId", otherwise); }
    // Independent of `saveSkinId`: a caller that changes both ids must make both calls.
    void saveResSkinId(int id) { save("skinResId", id); }
    // The argument is ignored. A missing entry counts as 0, so an installation that has saved
    // nothing belongs to a new user.
    bool getIsNewUser(bool = false) { return getIntValue("guide", 0) == 0; }  // stored as "the tutorial is done"
    // Inverts the flag to fit the stored meaning: `saveNewUser(false)` writes 1, after which
    // `getIsNewUser` returns false.
    void saveNewUser(bool isNew) { save("guide", !isNew); }
    int getBestScore(int otherwise) { return getIntValue("bestScore", otherwise); }
    void saveBestScore(int score) { save("bestScore", score); }
    int getFinalScore() { return getIntValue("finalScore", 0); }
    void setFinalScore(int score) { save("finalScore", score); }
    bool getIsRewardOwed() { return getBoolValue("finalScoreReward", false); }
    void setIsRewardOwed(bool isOwed) { save("finalScoreReward", isOwed); }
    int getPaidRecord() { return getIntValue("paidRecord", 0); }
    void setPaidRecord(int score) { save("paidRecord", score); }
    // The default is an empty JSON list, so the result can be parsed even when nothing was saved.
    std::string getOwedMatches() { return getStringValue("owedMatches", "[]"); }
    void setOwedMatches(std::string_view json) { save("owedMatches", json); }
    int getArenaType(int otherwise) { return getIntValue("arenatype", otherwise); }
    void saveArenaType(int type) { save("arenatype", type); }
    std::string getArenaData(std::string_view otherwise) { return getStringValue("ARENADATA", otherwise); }
    void saveArenaData(std::string_view json) { save("ARENADATA", json); }
    int getOfflineBestScore() { return getIntValue("AIBestScore", 0); }
    void saveOfflineBestScore(int score) { save("AIBestScore", score); }
    int getOnlineBestScore() { return getIntValue("BattleBestScore", 0); }
    void saveOnlineBestScore(int score) { save("BattleBestScore", score); }
    // −1 tells "nothing saved" apart from a saved 0. `getOldUserAcceptAward`, `getNewMoneySystem`
    // and `getAcceptAward` use the same default.
    int getSyncDataSucceed() { return getIntValue("sync_data_succeed", -1); }
    void saveSyncDataSucceed(int state) { save("sync_data_succeed", state); }
    bool getRegisterFlag() { return getBoolValue("register_flag", false); }
    // Takes no argument and can only set the flag; no named accessor here turns it off again.
    void setRegisterFlag() { save("register_flag", true); }
    int getOldUserAcceptAward() { return getIntValue("is_old_user_accept_award", -1); }
    void setOldUserAcceptAward(int state) { save("is_old_user_accept_award", state); }
    int getGoldMarqueeCount() { return getIntValue("gold_marquee_count", 0); }
    void setGoldMarqueeCount(int count) { save("gold_marquee_count", count); }
    int getOldUserGameNum() { return getIntValue("old_user_game_num", 0); }
    void setOldUserGameNum(int count) { save("old_user_game_num", count); }
    int getNewMoneySystem() { return getIntValue("newMoneySystem", -1); }
    void setNewMoneySystem(int state) { save("newMoneySystem", state); }
    int getGameConfigVersion() { return getIntValue("key_game_config_version", 0); }
    // The version and the configuration text are separate entries. Saving one without the other
    // leaves them out of step, with nothing here to notice it.
    void saveGameConfigVersion(int version) { save("key_game_config_version", version); }
    std::string getGameConfig() { return getStringValue("key_game_config", ""); }
    void saveGameConfig(std::string_view json) { save("key_game_config", json); }
    /// The caller builds the key: "skinIdlock" followed by the hero's id.
    bool getSkinUnlock(std::string_view key, bool otherwise) { return getBoolValue(key, otherwise); }
    // Takes the same ready-made key as `getSkinUnlock`, for hero 12 "skinIdlock12". The key is
    // used as it comes, so a misspelt prefix would write an entry that nobody reads.
    void saveSkinState(std::string_view key, bool unlocked) { save(key, unlocked); }

    // Start-up and mode
    bool getOnline() { return getBoolValue("online", false); }
    void setOnline(bool online) { save("online", online); }
    /// Day of the most recent start as yyyyMMdd, 0 before the first.
    int getFistActivateDate() { return getIntValue("FistActivateDate", 0); }
    void setFistActivateDate(int day) { save("FistActivateDate", day); }
    // Starts out true: a device that has saved nothing counts as having this upload still to do.
    bool getIsUploadingFistDayBestScore() { return getBoolValue("isUploadingFistDayBestScore", true); }
    void setIsUploadingFistDayBestScore(bool pending) { save("isUploadingFistDayBestScore", pending); }
    /// The number of days on which the game was started.
    int getTotalStartUpGame() { return getIntValue("totalStartUpgame", 1); }
    // Overwrites the count and does not add to it. As the getter starts from 1, a caller that adds
    // one to what it read saves 2 the first time.
    void settotalStartUpGame(int days) { save("totalStartUpgame", days); }
    int getUmengPlayerGoldTime() { return getIntValue("Player_GoldUpTime", 0); }
    void setUmengPlayerGoldTime(int day) { save("Player_GoldUpTime", day); }
    bool getTesting();

    // Arenas
    bool getArenaUnlockRight(int type) { return getBoolValue("arenaunlockright_" + std::to_string(type), false); }
    // Each type has its own entry: type 3 is kept under "arenaunlockright_3". The getter must
    // build the key in the same way.
    void setNewArenaUnlock(int type) { save("arenaunlockright_" + std::to_string(type), true); }
    // Unlike `getBoolValue`, this takes any number but 0 as true. The bool default becomes 1 or 0
    // on its way in.
    bool getIsNewSkinUnlock(bool otherwise) { return getIntValue("newSkinUnlock", otherwise) != 0; }
    void setIsNewSkinUnlock(bool unlocked) { save("newSkinUnlock", unlocked); }
    // 0 means that no day was saved. `setArena20161115` relies on this to keep the first day it
    // stored.
    int getArena20161115() { return getIntValue("arenanewgamer", 0); }
    /// Saves the day of the first start if it was in the arenas' first week.
    void setArena20161115(int day);
    bool getArena20161115Report(int type) { return getIntValue("arenanewgamerReport" + std::to_string(type), 0) != 0; }
    // Marks one arena type only; the reports of the other types keep their own flags.
    void setArena20161115Report(int type) { save("arenanewgamerReport" + std::to_string(type), true); }

    // Language and names
    /// The code of the chosen language (see `SystemLanguage`); 0 if none was chosen.
    int GetLanguage() { return getIntValue("LANGUAGE", 0); }
    // Saving 0 reads back just like never having chosen a language.
    void SetLanguage(int code) { save("LANGUAGE", code); }
    std::string GetTempNickName() { return getStringValue("tempNickName", ""); }
    void SetTempNickName(std::string_view name) { save("tempNickName", name); }

    // Ads, revives and gift boxes
    int GetLoginVideoCount() { return getIntValue("LoginVideoCount", 5); }
    // Stores the number as given. The getter starts from 5, and counting down from there is left
    // to the caller.
    void SetLoginVideoCount(int left) { save("LoginVideoCount", left); }
    // Until another number is saved, 99999 amounts to no limit in practice.
    int GetInsertScreenCount() { return getIntValue("insertScreenValidNum_AD", 99999); }
    void SetInsertScreenCount(int allowed) { save("insertScreenValidNum_AD", allowed); }
    // This key differs from the one of the allowed number only by its `_NUM` ending. Confusing the
    // two would overwrite the limit with the count, or the count with the limit.
    int GetInsertScreenValidNum() { return getIntValue("insertScreenValidNum_AD_NUM", 0); }
    void SetInsertScreenValidNum(int shown) { save("insertScreenValidNum_AD_NUM", shown); }
    int getFirstReliveByAd() { return getIntValue("KEY_FIRST_AD_RELIVE", 0); }
    // Counts up instead of setting a flag: the first call stores 1, the second 2. It reads and
    // then writes, so two calls running at the same time could lose one step.
    void setFirstReliveByAd() { save("KEY_FIRST_AD_RELIVE", getFirstReliveByAd() + 1); }
    int getOnLineMaxScoreDay() { return getIntValue("KEY_ONLINE_MAXSCORE_DAY", 0); }
    void SetOnLineMaxScoreDay(int score) { save("KEY_ONLINE_MAXSCORE_DAY", score); }
    int getOffLineMaxScoreDay() { return getIntValue("KEY_OFFLINE_MAXSCORE_DAY", 0); }
    void SetOffLineMaxScoreDay(int score) { save("KEY_OFFLINE_MAXSCORE_DAY", score); }
    int gettMaxScoreDate() { return getIntValue("KEY_MAXSCORE_DATE", 0); }
    // Only stores the day. Nothing here compares it with today or clears the online and offline
    // scores of the day, so the caller has to reset them when the day changes.
    void setMaxScoreDate(int day) { save("KEY_MAXSCORE_DATE", day); }
    int GetGiftBoxCountsDay() { return getIntValue("key_get_gift_box_counts_day", 0); }
    // The entry holds a bare count without its day, so starting again from 0 on a new day is up to
    // the caller.
    void SetGiftBoxCountsDay(int count) { save("key_get_gift_box_counts_day", count); }
    int GetGiftBoxCountsVideoDay() { return getIntValue("key_get_gift_box_video_day", 0); }
    void SetGiftBoxCountsVideoDay(int count) { save("key_get_gift_box_video_day", count); }
    int GetGiftBoxLevel() { return getIntValue("key_get_gift_box_level", 0); }
    void SetGiftBoxLevel(int level) { save("key_get_gift_box_level", level); }
    bool GetGiftBoxClick() { return getBoolValue("key_has_click_gift_box", false); }
    void SetGiftBoxClick() { save("key_has_click_gift_box", true); }
    bool GetPurchaseNotEnough() { return getBoolValue("key_purchase_not_enough", false); }
    void SetPurchaseNotEnough(bool notEnough) { save("key_purchase_not_enough", notEnough); }

    // Shop, skins, cards and notices
    bool isShowNewSkinTab(int heroId) { return getIntValue("is_show_new_skin_tab" + std::to_string(heroId), 0) == 0; }
    // Stores 1, and `isShowNewSkinTab` is true only while the entry is 0 or missing. So this call
    // switches the tab off for that hero and leaves the others alone.
    void showNewSkinTabOver(int heroId) { save("is_show_new_skin_tab" + std::to_string(heroId), true); }
    bool getTwoNewHeros145PanelShow() { return getBoolValue("KEY_TWO_NEW_HEROS_146_147_PANEL_SHOW", false); }
    void setTwoNewHeros145PanelShow() { save("KEY_TWO_NEW_HEROS_146_147_PANEL_SHOW", true); }
    int getWeekCardPerpetual() { return getIntValue("KEY_WEEK_CARD_PERPETUAL", 0); }
    void setWeekCardPerpetual(int state) { save("KEY_WEEK_CARD_PERPETUAL", state); }
    int getWeekCardCommon() { return getIntValue("KEY_WEEK_CARD_COMMON", 0); }
    void setWeekCardCommon(int state) { save("KEY_WEEK_CARD_COMMON", state); }
    int getWeekCardCommonRemain() { return getIntValue("KEY_WEEK_CARD_COMMONREMAIN", 0); }
    // Kept apart from the card's state: storing 0 days here does not change what
    // `getWeekCardCommon` returns. The advance card has the same pair of entries.
    void setWeekCardCommonRemain(int days) { save("KEY_WEEK_CARD_COMMONREMAIN", days); }
    int getWeekCardAdvance() { return getIntValue("KEY_WEEK_CARD_ADVANCE", 0); }
    void setWeekCardAdvance(int state) { save("KEY_WEEK_CARD_ADVANCE", state); }
    int getWeekCardAdvanceRemain() { return getIntValue("KEY_WEEK_CARD_ADVANCEREMAIN", 0); }
    void setWeekCardAdvanceRemain(int days) { save("KEY_WEEK_CARD_ADVANCEREMAIN", days); }
    std::string GetNoticeVersion() { return getStringValue("KEY_NOTICE_VERSION", ""); }
    // The version and the notice's JSON are two entries written by two calls; a caller that
    // replaces a notice has to save both.
    void SetNoticeVersion(std::string_view version) { save("KEY_NOTICE_VERSION", version); }
    std::string GetNoticeJsonData() { return getStringValue("KEY_NOTICE_JSONDATA", ""); }
    void SetNoticeJsonData(std::string_view json) { save("KEY_NOTICE_JSONDATA", json); }
    /// The newest version that the player was told of, such as "1.0.56". Older games have saved a number here, which
    /// reads as an empty text.
    std::string GetLatestUpdateTipVersion() { return getStringValue("key_latest_updatetip_version", ""); }
    void SaveLatestUpdateTipVersion(std::string_view version) { save("key_latest_updatetip_version", version); }
    int getInnerPushGameOverCount() { return getIntValue("InnerPushGameOverCount", 0); }
    void setInnerPushGameOverCount(int count) { save("InnerPushGameOverCount", count); }
    int getInnerPushResultShowCount() { return getIntValue("InnerPushResultShowCount", 0); }
    void setInnerPushResultShowCount(int count) { save("InnerPushResultShowCount", count); }
    int getAcceptAward() { return getIntValue("ACCEPT_AWARD", -1); }
    void setAcceptAward(int state) { save("ACCEPT_AWARD", state); }

    // Returning to a running 5v5 match
    std::string get5V5PairData() { return getStringValue("5V5PairData", ""); }
    void set5V5PairData(std::string_view json) { save("5V5PairData", json); }
    // Goes through a text because `save` has no overload for 64-bit numbers and an int ends at
    // 2147483647. `get5V5StartGameTime` turns the text back into a number.
    void set5V5StartGameTime(std::int64_t time) { save("5v5StartTime", std::to_string(time)); }

    // Flags of reports that are sent only once
    bool getUmengBarTouchUpload() { return getBoolValue("umeng_timebartouch", false); }
    // No named accessor clears this flag, so once it is set the report counts as sent for this
    // installation.
    void setUmengBarTouchUpload() { save("umeng_timebartouch", true); }
    std::string getSixVedioUtctime() { return getStringValue("six_vedio_utctime", ""); }
    void saveSixVedioUtctime(std::string_view times) { save("six_vedio_utctime", times); }

    // An A/B test of two bot tunings: each installation is assigned to group 1 or 2 once.
    void setABTest();
    // Calls `setABTest` first, so even this getter can write to the store. Once a group is saved,
    // later calls return the same one.
    int getABTest();
    /// Saves today as the test's first day if it is in the test week.
    void setABTestDate();
    // Falls back to month 00 and day 00, which no real date equals. `setABTestDate` compares the
    // result with its own copy of this text, so the two must stay the same.
    std::string getABTestData() { return getStringValue("KEY_AI_ABTEST_DATE", "20170000"); }
    // Judges the saved first day, not today: a device that joined during the test week still gets
    // true after the week is over.
    bool getCanUploadABTest();
    // The week runs from 20170409 to 20170415, both included. Comparing the plain numbers works
    // because all these days lie in one month.
    bool isInData(std::int64_t day);
    /// Saves the highest level reached since the last report.
    void setABTestOneDayMaxLevel(int level);
    /// The report of an earlier day's highest level, or an empty text. Reading it clears it.
    std::string getABTestOneDayMaxLevel();

    // Kept for others: the game itself calls none of these
    std::string getCheckOutString() { return getStringValue("net_check_out", "1"); }
    void saveCheckOutString(std::string_view value) { save("net_check_out", value); }
    // Once saved, this answer takes precedence over the `isTestPlayer` flag of `GameValues`, which
    // `getTesting` uses only as its default.
    void setTesting(bool testing) { save("test", testing); }
    bool getSkinHaveBuy(int skinId) { return getBoolValue("skinHaveBuy" + std::to_string(skinId), false); }
    void setSkinHaveBuy(int skinId, bool bought) { save("skinHaveBuy" + std::to_string(skinId), bought); }
    int GetLatestNoticeVersion() { return getIntValue("KEY_LATEST_VERSION", 0); }
    void SaveLatestNoticeVersion(int version) { save("KEY_LATEST_VERSION", version); }
    // Gives 50 only while nothing is saved. A saved 0 stays 0, so the default does not refill a
    // score that has been used up.
    int getDoubleEggCurDayActiveScore() { return getIntValue("KEY_DOUBLE_EGG_ACTIVE_CUR_DAY_UP_LIMIT_SCORE", 50); }
    void saveDoubleEggCurDayActiveScore(int left) { save("KEY_DOUBLE_EGG_ACTIVE_CUR_DAY_UP_LIMIT_SCORE", left); }
    int getWeekEndCurDayActiveScore() { return getIntValue("KEY_WEEK_END_ACTIVE_CUR_DAY_UP_LIMIT_SCORE", 50); }
    void saveWeekEndCurDayActiveScore(int left) { save("KEY_WEEK_END_ACTIVE_CUR_DAY_UP_LIMIT_SCORE", left); }
    // Gives 0 when nothing was saved or when the text does not begin with a number.
    std::int64_t get5V5StartGameTime();
    bool getUmengBarUpload() { return getBoolValue("umeng_timebar", false); }
    void setUmengBarUpload() { save("umeng_timebar", true); }
    // Written by earlier versions; players' devices still have these values
    std::string getBattleResultData() { return getStringValue("battleresultdata", ""); }
    void saveBattleResultData(std::string_view data) { save("battleresultdata", data); }
    std::string getDiamondLog() { return getStringValue("diamond_log", ""); }
    void saveDiamondLog(std::string_view log) { save("diamond_log", log); }
    std::string getCoinLog() { return getStringValue("coin_log", ""); }
    void saveCoinLog(std::string_view log) { save("coin_log", log); }
    std::string getLastestUtc() { return getStringValue("lastest_utc", ""); }
    void saveLastestUtc(std::string_view time) { save("lastest_utc", time); }
    std::string getActivityNoticeBoardTime() { return getStringValue("activityNoticeBoardTime", ""); }
    void setActivityNoticeBoardTime(std::string_view time) { save("activityNoticeBoardTime", time); }
    int getBattleRewardNum() { return getIntValue("battle_reward", 0); }
    void saveBattleRewardNum(int count) { save("battle_reward", count); }
    int getBattleNum() { return getIntValue("battle_num", 0); }
    void saveBattleNum(int count) { save("battle_num", count); }
    bool getIsShowGameCenterDialog() { return getBoolValue("KEY_IS_SHOW_LOGIN_GAME_CENTER_DIALOG", true); }
    // Writes false: the entry says whether the dialog may still be shown, and it counts as true
    // until then.
    void setShowGameCenterDialog() { save("KEY_IS_SHOW_LOGIN_GAME_CENTER_DIALOG", false); }
    std::string getGameCenterId() { return getStringValue("KEY_GAME_CENTER_ACCOUNT_ID", ""); }
    void saveGameCenterId(std::string_view id) { save("KEY_GAME_CENTER_ACCOUNT_ID", id); }

private:
    // A saved text such as "20170411:12" taken apart. With nothing saved, the day is 20170000 and
    // the level 0, so every level from 1 up beats it.
    struct LevelRecord {
        // As yyyyMMdd, so the larger number is the later day.
        std::int64_t day;
        int level;
    };
    LevelRecord levelRecord();
    // The first day as a number. With none saved it is 20170000, which lies outside the test week.
    std::int64_t testDay();
    // Looked up again on every access, so no accessor holds on to the store of an earlier game. It
    // needs a current game, so no value can be read or saved without one.
    static Store& store() { return Game::current().part<Store>(); }
};

/// What this device keeps.
inline NativeDataManager& saved() { return *NativeDataManager::Instance(); }

#pragma once
#include <map>
#include <string>

#include "game/core/Singleton.h"

enum KQP_Type { T_NULL, T_INT, T_BOOL };

/// A named counter that starts at 0 each time the app runs.
struct KqProcessItem {
    KQP_Type valueType = T_NULL;
    int TheValue = 0;
    std::string key;

    static KqProcessItem GetIntItem(std::string name) { return {T_INT, 0, std::move(name)}; }
    void addValue() { ++TheValue; }
    bool isZero() const { return TheValue == 0; }
    void clear() { TheValue = 0; }

    // Kept for others: the game itself calls none of these
    static KqProcessItem GetBooltem(std::string name) { return {T_BOOL, 0, std::move(name)}; }
    bool isBigOne() const { return TheValue > 1; }
};

/// Counts things that may happen only a limited number of times while the app runs.
class KqProcessFlag : public Shared<KqProcessFlag> {
public:
    static constexpr const char* KEY_ONLY_ONE_UPDATE_TIPS = "KEY_ONLY_ONE_UPDATE_TIPS";

    KqProcessFlag() { putKqProcessItem(KqProcessItem::GetIntItem(KEY_ONLY_ONE_UPDATE_TIPS)); }

    void putKqProcessItem(KqProcessItem item) { flagMap_.emplace(item.key, item); }
    /// The counter itself. For an unknown key, a temporary one that is not kept.
    KqProcessItem& getKqProcessItemOfKey(const std::string& key);
    void AddValueOfKey(const std::string& key);

    /// The update prompt is shown once per run.
    bool canRunUpdateTips() { return getKqProcessItemOfKey(KEY_ONLY_ONE_UPDATE_TIPS).isZero(); }
    bool canRunReport() const { return FLAG_RUN_REPORT; }

    bool FLAG_RUN_REPORT = false;  ///< measure how long requests take

    /// Set by the profile sync for the pop-ups that follow it.
    bool IS_SHOW_SEVEN_LOGIN_ACTIVITY_DATA = false;

    // Kept for others: the game itself calls none of these
    bool canRunMarquee() const { return false; }

private:
    std::map<std::string, KqProcessItem> flagMap_;
    KqProcessItem unknown_;
};

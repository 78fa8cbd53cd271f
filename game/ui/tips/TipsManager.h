#pragma once
#include <deque>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Routine.h"
#include "game/core/Singleton.h"

class Label;
class Sprite;

/// A toast: one line that floats until it has been read, moves up when a newer one comes, and fades.
class Tips1DestroyBehaviour : public Component {
public:
    bool canMove = false;  ///< moves up

    void onBegin() override;
    void onFrame() override;
    /// Moves up by `height`, which is scaled with the screen like the toast itself.
    void rise(float height);
    void OnFadeOut();
    void OnFinish();

private:
    Routine NormalBehaviour();

    bool isFaded_ = false;
    vec3 startPos_{0};
};

/// A banner across the match, when a skill was learned or somebody was defeated. Only one is shown at a time.
class TipsController : public Component {
public:
    static Fields fields();

    Ref<Label> label;
    Ref<Label> label1;  ///< the second line of a long text
    Ref<Sprite> sprite;
    float addwidth = 220;  ///< how much wider the background is than the text
    bool isNew = false;    ///< it stays until it can be read

    void onCreate() override;
    void onBegin() override;
    void setSkill(int skillId);
    void setDefeated(std::string_view name1, std::string_view name2);
    /// Called when it has been shown long enough.
    void onFinish();

private:
    enum Kind { none, skill, defeat };
    void hide();
    void fitBackground();

    Kind type_ = none;
};

/// Shows short messages above everything else: toasts, at most three at a time, and the banners of a match, one after
/// the other.
class TipsManager : public Singleton<TipsManager> {
public:
    /// The place of the banners. The boot script sets it to fit the screen.
    vec3 tipPosition{0};

    void onCreate() override;
    void OnStart();
    void onDestroy() override;

    /// Shows a toast. "No network" is not shown during a new player's first steps or, unless forced, while there is a
    /// network.
    void showTipOnce(std::string_view text, vec3 position, bool bForceShow = false);
    /// The same at the usual place, in the upper half of the screen.
    void showTipOnce(std::string_view text, bool bForceShow = false);
    void showTipOfTID(TextId tid, bool bForceShow = false);
    /// Shows what a skill does. It is new to the player if it was not on a card.
    void showTips(int skillId, bool isNew = false);
    void showTips(std::string_view name1, std::string_view name2);
    /// Shows a message of the team modes, by its number.
    void showTeamTips(int index);
    bool Remove(Tips1DestroyBehaviour& toast);

    // Kept for others: the game itself calls none of these
    void showTipOnceLong(std::string_view text, vec3 position);
    /// Shows the title for a number of kills in a row, above the hero who made them.
    void showTitle(Object& parent, int index);

private:
    static constexpr std::size_t tipsMaxCount = 3;

    struct TipData {
        int skillId = 0;
        std::string name1, name2;
        bool isNew = false;
    };

    void hear(TextId tid) { showTipOfTID(tid); }
    Object* makeToast(TemplateName path, std::string_view text, vec3 position);
    void Insert(Tips1DestroyBehaviour& toast);
    void showNextBanner();
    void EventHandlerSkill() { advance(); }
    void EventHandlerDefeat() { advance(); }
    void advance();

    std::vector<Ref<Tips1DestroyBehaviour>> tips1List_;  // newest first
    Ref<Object> banner_;                                 // the one on the screen
    std::deque<TipData> tipsSkill_, tipsDefeat_;         // those that wait
};

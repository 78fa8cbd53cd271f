#pragma once
#include <deque>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Routine.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Singleton.h"

class Label;
class Sprite;

/// A toast: one line that floats for a moment, rises when a newer one comes, and fades.
class Tips1DestroyBehaviour : public Component {
public:
    bool canMove = false;  ///< rises

    void onBegin() override;
    void onFrame() override;
    /// By so many units of height, which grow with the screen as the toast does.
    void rise(float height);
    void OnFadeOut();
    void OnFinish();

private:
    Routine NormalBehaviour();

    bool isFaded_ = false;
    vec3 startPos_{0};
};

/// A banner across the match: a skill was learned, or somebody was defeated. One at a time.
class TipsController : public Component {
public:
    static Fields fields();

    Ref<Label> label;
    Ref<Label> label1;  ///< takes what a long text leaves over
    Ref<Sprite> sprite;
    float addwidth = 220;  ///< the background is so much wider than the text

    void onCreate() override;
    void setSkill(int skillId);
    void setDefeated(std::string_view name1, std::string_view name2);
    /// It was shown for as long as it should be.
    void onFinish();

private:
    enum Kind { none, skill, defeat };
    void fitBackground();

    Kind type_ = none;
};

/// Shows short messages over everything else: toasts, of which three stay at most, and the banners of a match, which
/// wait for each other.
class TipsManager : public Singleton<TipsManager> {
public:
    /// Where banners stand; the boot script settles it by the screen.
    vec3 tipPosition{0};

    void onCreate() override;
    void OnStart();
    void onDestroy() override;

    /// Floats a text. The one about a missing network is kept back while there is a network, unless forced, and during
    /// a new player's first steps.
    void showTipOnce(std::string_view text, vec3 position, bool bForceShow = false);
    /// The text of an id, where nearly all toasts stand.
    void showTipOfTID(TextId tid, bool bForceShow = false);
    void showTips(int skillId);
    void showTips(std::string_view name1, std::string_view name2);
    /// A message of the team modes, by its number.
    void showTeamTips(int index);
    void showTipOnceLong(std::string_view text, vec3 position);
    /// What so many kills in a row are called, over whoever made them.
    void showTitle(Object& parent, int index);
    bool Remove(Tips1DestroyBehaviour& toast);

private:
    static constexpr std::size_t tipsMaxCount = 3;

    struct TipData {
        int skillId = 0;
        std::string name1, name2;
        Ref<Object> obj;  // none while it waits
    };
    using Queue = std::deque<TipData>;

    void hear(TextId tid) { showTipOfTID(tid); }
    Object* makeToast(TemplateName path, std::string_view text, vec3 position);
    void Insert(Tips1DestroyBehaviour& toast);
    void add(Queue& queue, TipData tip);
    void show(TipData& tip, bool isSkill);
    void advance(Queue& finished);
    void EventHandlerSkill() { advance(tipsSkill_); }
    void EventHandlerDefeat() { advance(tipsDefeat_); }

    std::vector<Ref<Tips1DestroyBehaviour>> tips1List_;  // the newest first
    Queue tipsSkill_, tipsDefeat_;
};

#pragma once
#include "engine/object/Signal.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/data/heroes/SkinItemConfig.h"

/// A hero that may play the next match, with what it can do: a tap on a skill tells about it for a moment.
class SkillItem final : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{action("choose", &SkillItem::choose), action("explain", &SkillItem::OnSkillNoticeClick)};
    }

    void show(const SkinItemConfig& hero);
    void setSelected(bool isIt) { select_->setActive(isIt); }
    int heroId() const { return heroId_; }
    int art() const { return art_; }
    Signal<SkillItem&> clicked;

private:
    void choose() { clicked(*this); }
    void OnSkillNoticeClick(Object& icon);
    void hideNotice() { notice_->hide(); }

    Ref<Sprite> picture_;
    Ref<Object> select_, skills_, notice_;
    Ref<Label> text_;
    std::vector<int> contents_;  // of the texts, by skill
    int heroId_ = 0, art_ = 0;
};

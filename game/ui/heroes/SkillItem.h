#pragma once
#include "engine/object/Signal.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/layout/Cells.h"
#include "game/data/heroes/SkinItemConfig.h"

/// A hero that can be chosen for the next match, with its skills. A tap on a skill explains it until that can be read.
class SkillItem final : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{action("choose", &SkillItem::choose), action("explain", &SkillItem::OnSkillNoticeClick)};
    }

    void show(const SkinItemConfig& hero);
    void setGround(Colour tint) {
        if (ground_) ground_->setTint(tint);
    }
    void setSelected(bool isIt) { select_->setActive(isIt); }
    int heroId() const { return heroId_; }
    int art() const { return art_; }
    Signal<SkillItem&> clicked;

private:
    void choose() { clicked(*this); }
    void OnSkillNoticeClick(Object& icon);
    void hideNotice() { notice_->hide(); }

    Ref<Sprite> picture_, ground_;
    Ref<Object> select_, skills_, notice_;
    Ref<Label> text_;
    std::vector<TextId> explained_;  // one for each skill
    int heroId_ = 0, art_ = 0;
};

/// Lets the player choose one of their heroes for the match that is about to begin. It is on a scroll area with a
/// `SkillItem` for each hero, which it hides when there is no choice.
class HeroChoice final : public Component {
public:
    static auto fields() { return Fields{child("view/list", &HeroChoice::cells_)}; }
    static std::vector<SkinItemConfig> ownHeroes();

    bool isOver = false;  ///< true when it is too late to choose

    void onCreate() override;

private:
    void choose(SkillItem& item);

    Ref<Cells> cells_;
    Ref<SkillItem> chosen_;
};

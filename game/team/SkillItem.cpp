/*
 * Shows a hero's portrait and skill icons, and explains a skill when its icon is tapped. show()
 * fills the icons and contents_ in step, so that OnSkillNoticeClick() can use the icon's position
 * as an index.
 */
#include "game/team/SkillItem.h"

#include "engine/base/Parse.h"
#include "engine/widget/Grid.h"
#include "game/data/skills/SkillTables.h"
#include "game/ui/LanguageManager.h"

static const Registered<SkillItem> registered{"SkillItem"};

Fields SkillItem::fields() {
    using Me = SkillItem;
    return Fields{child("herosprite", &Me::picture_), child("Select", &Me::select_), child("skills", &Me::skills_),
                  child("notice", &Me::notice_), child("notice/Label", &Me::text_)};
}

void SkillItem::show(const SkinItemConfig& hero) {
    heroId_ = hero.id;
    parse(hero.skinId, art_);
    picture_->setPicture("portrait_{skin.skinId}"_pictures(hero.skinId));
    for (Object* icon : skills_->children()) icon->hide();
    for (const std::string_view word : split(hero.skillIds, ';')) {
        int id = 0;
        const SkillData* skill = parse(word, id) ? SkillTables::shared().find(id) : nullptr;
        // Unknown ids leave no gap, and skills beyond the last icon are dropped: if 7 is unknown
        // in "5;7;9", then 9 takes the second icon.
        if (!skill || contents_.size() == skills_->children().size()) continue;
        Object& icon = *skills_->children()[contents_.size()];
        icon.show();
        icon.get<Sprite>()->setPicture("{skill.icon}"_pictures(skill->icon));
        contents_.push_back(skill->ContentID);
    }
    skills_->get<Grid>()->layOut();
}

void SkillItem::OnSkillNoticeClick(Object& icon) {
    constexpr float enough = 2;
    const auto index = static_cast<std::size_t>(icon.siblingIndex());
    if (index >= contents_.size()) return;
    text_->setText(text("skill_content_des_{skill.ContentID}"_tids(contents_[index])));
    notice_->show();
    // Another tap restarts the two seconds; otherwise the earlier timer would hide the new text
    // too soon.
    cancel(&SkillItem::hideNotice);
    after(enough, &SkillItem::hideNotice);
}

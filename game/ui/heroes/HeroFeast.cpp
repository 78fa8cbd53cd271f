/*
 * Puts up a short celebration of one hero on the tips panel, with a cheer, a name and a jingle. A
 * timer and the "end" action both lead to end, which dismisses it.
 */
#include "game/ui/heroes/HeroFeast.h"

#include "engine/object/Template.h"
#include "engine/widget/Dismiss.h"
#include "game/core/GameValues.h"
#include "game/core/sound/AudioManager.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<HeroFeast> registered{"HeroFeast"};

void HeroFeast::celebrate(int heroId) {
    constexpr float lasts = 2.6f;
    const Ref<Object>& root = GameValues::Instance()->UITipsPanel;
    // Must come before the copy is made, which becomes a child of the same panel. A second call
    // replaces the first feast.
    root->destroyChildren();  // the last feast, and messages that would cover the name
    Object* shown = Game::current().part<Templates>().copy("prefab/heroes/NewHero"_template, root.get());
    HeroFeast* feast = shown ? shown->get<HeroFeast>() : nullptr;
    // Without a feast there is no timer and no jingle either.
    if (!feast) return;
    feast->hero_->show(heroId);
    feast->hero_->cheer();
    feast->name_->setText(text("skin_name_{skin.id}"_tids(heroId)));
    feast->after(lasts, &HeroFeast::end);
    AudioManager::Instance()->playJingle("levelup"_sound);
}

void HeroFeast::end() { dismiss(object()); }

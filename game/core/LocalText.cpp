/*
 * Keeps a label's text in step with the chosen language: creation, a new id and the language event
 * all lead to `refresh`, which looks the text up by id.
 */
#include "game/core/LocalText.h"

#include "engine/widget/Label.h"
#include "game/core/EventDispatcher.h"
#include "game/core/LanguageManager.h"

static const Registered<LocalText> registered{"LocalText"};

void LocalText::onCreate() {
    EventDispatcher::shared().AddEventListener(eEventRefreshLanguage, *this, &LocalText::refresh);
    refresh();
}

void LocalText::setId(std::string_view id) {
    id_ = id;
    refresh();
}

void LocalText::refresh() {
    if (Label* label = object().get<Label>())
        if (!id_.empty()) label->setText(LanguageManager::Instance()->getLanguageByTIDWithLine(id_));
}

/*
 * Writes the text of an id into the label or input on the same object. This happens when the id is
 * set, on creation and at each language event, so the order of the first two does not matter.
 */
#include "game/ui/text/LocalText.h"

#include "engine/widget/Label.h"
#include "engine/widget/controls/TextInput.h"
#include "game/core/EventDispatcher.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<LocalText> registered{"LocalText"};

void LocalText::onCreate() {
    EventDispatcher::shared().AddEventListener(eEventRefreshLanguage, *this, &LocalText::refresh);
    refresh();
}

void LocalText::setId(TextId id) {
    id_ = id;
    refresh();
}

void LocalText::refresh() {
    // Without an id, the text already on the object stays.
    if (id_.empty()) return;
    const std::string text = LanguageManager::Instance()->getLanguageByTIDWithLine(id_);
    if (Label* label = object().get<Label>()) label->setText(text);
    if (TextInput* input = object().get<TextInput>()) input->setPlaceholder(text);
}

/*
 * Edits one line of text at a caret and shows it in a label. `Touches` holds which input has the
 * focus, and this class asks there instead of keeping a flag. Typing, editing keys and
 * `setValue()` all end in `set()`, which stores text and caret together, redraws and reports a new
 * value. `at_` counts bytes, so it has to stay on the border between two letters.
 */
#include "engine/widget/controls/TextInput.h"

#include "engine/base/Letters.h"
#include "engine/object/Game.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/Touches.h"

static const Registered<TextInput> registered{"textInput"};

Fields TextInput::fields() {
    return Fields{TouchArea::fields(), field("value", &TextInput::value_),
                  field("placeholder", &TextInput::placeholder_), field("limit", &TextInput::limit_),
                  field("label", &TextInput::label_)};
}

void TextInput::onCreate() {
    if (!label_) label_ = object().getInChildren<Label>();
    at_ = value_.size();
    if (label_) {
        label_->setCodes(false);
        Object& caret = label_->object().addChild("caret");
        caret_ = caret.add<Sprite>();
        caret_->setPivot({0.5f, 0});
        caret_->setTint(label_->tint());
        caret.hide();
    }
    show();
}

void TextInput::show() {
    if (!label_) return;
    const bool isEmpty = value_.empty();
    label_->setText(isEmpty ? placeholder_ : value_);
    label_->transform().setAlpha(isEmpty ? 0.5f : 1.0f);
    if (!caret_) return;
    // The caret shows in the first half of each second, counted by `blink_`.
    caret_->object().setActive(hasFocus() && blink_ < Game::stepsPerSecond / 2);
    caret_->setSize({3, label_->drawnSize() * 1.2f});
    caret_->transform().setPosition(vec3(label_->caret(at_), 0));
}

void TextInput::set(std::string value, std::size_t caret) {
    const bool isNew = value != value_;
    value_ = std::move(value);
    at_ = caret;
    // Restarts the blinking, so the caret is visible right after a key.
    blink_ = 0;
    show();
    // Moving the caret comes through here with the same text, which is no change to report.
    if (!isNew) return;
    changed(value_);
    act();
}

void TextInput::setValue(std::string_view value) { set(std::string(value), value.size()); }

void TextInput::setPlaceholder(std::string_view text) {
    placeholder_ = text;
    show();
}

bool TextInput::hasFocus() const { return game().part<Touches>().focus() == this; }

void TextInput::setFocus(bool focus) {
    // The comparison matters when letting go: an input without the focus must not take it from
    // another one.
    if (focus != hasFocus()) game().part<Touches>().setFocus(focus ? this : nullptr);
}

void TextInput::onFocus(bool focus) {
    blink_ = 0;
    show();
    // Losing the focus submits the value whatever the cause, even when the input is disabled.
    if (!focus) submitted(value_);
}

void TextInput::type(std::string_view text) {
    std::string value = value_;
    std::size_t at = at_;
    for (std::size_t from = 0, to = 0; from < text.size(); from = to) {
        // Goes letter by letter, since a letter may take several bytes and must not be split.
        to = letterAfter(text, from);
        // The cast keeps the bytes of longer letters, which may be negative as `char`, from
        // passing for control characters.
        const bool isControl = static_cast<unsigned char>(text[from]) < ' ' || text[from] == 127;
        // Counts the growing text: with a limit of 12 and 10 letters present, typing "abcd" adds
        // only "ab".
        if (isControl || (limit_ > 0 && letterCount(value) >= static_cast<std::size_t>(limit_))) continue;
        value.insert(at, text.substr(from, to - from));
        at += to - from;
    }
    set(std::move(value), at);
}

void TextInput::edit(Edit edit) {
    // The borders of the letters on both sides of the caret. In "Bob" with the caret at 3,
    // `before` is 2, so erasing leaves "Bo" and the caret at 2.
    const std::size_t before = letterBefore(value_, at_), after = letterAfter(value_, at_);
    switch (edit) {
        case Edit::erase: return set(value_.substr(0, before) + value_.substr(at_), before);
        case Edit::eraseNext: return set(value_.substr(0, at_) + value_.substr(after), at_);
        case Edit::left: return set(value_, before);
        case Edit::right: return set(value_, after);
        case Edit::begin: return set(value_, 0);
        case Edit::end: return set(value_, value_.size());
        case Edit::submit: return setFocus(false);
    }
}

void TextInput::onFrame() {
    if (!hasFocus()) return;
    blink_ = (blink_ + 1) % Game::stepsPerSecond;
    // The caret changes only at these two points of the second, so other steps need no redraw.
    if (blink_ % (Game::stepsPerSecond / 2) == 0) show();
}

void TextInput::onDisable() {
    setFocus(false);
    TouchArea::onDisable();
}

void TextInput::onRelease(const Touch&, bool tapped) {
    if (tapped) setFocus(true);
}

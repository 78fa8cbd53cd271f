#pragma once
#include "engine/object/Signal.h"
#include "engine/widget/Label.h"
#include "engine/widget/controls/TouchArea.h"

/// A line of text that the player can edit. It has the keyboard from a tap on it until Enter or a tap elsewhere. Its
/// text is shown by the label that it names, or by the first one below it.
/// `<textInput value="Bob" placeholder="Your name" limit="12" label="text"/>`
class TextInput final : public TouchArea {
public:
    static Fields fields();

    const std::string& value() const { return value_; }
    void setValue(std::string_view value);
    /// Shown while there is no value.
    void setPlaceholder(std::string_view text);

    Signal<const std::string&> changed;
    Signal<const std::string&> submitted;  ///< by Enter, or by a tap elsewhere

    bool hasFocus() const;
    /// Gives it the keyboard, or takes the keyboard away.
    void setFocus(bool focus);

    // Called for the input that has the keyboard.
    void type(std::string_view text);
    enum class Edit { erase, eraseNext, left, right, begin, end, submit };
    void edit(Edit edit);

    void onCreate() override;
    void onFrame() override;
    void onDisable() override;
    void onRelease(const Touch& touch, bool tapped) override;

private:
    friend class Touches;
    void onFocus(bool focus);
    void set(std::string value, std::size_t caret);
    void show();

    std::string value_, placeholder_;
    int limit_ = 0;
    Ref<Label> label_;
    Ref<Widget> caret_;
    std::size_t at_ = 0;  // the byte before which the caret stands
    int blink_ = 0;
};

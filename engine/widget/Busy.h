#pragma once
#include "engine/widget/controls/Button.h"

/// Keeps a button grey while the routine that it started waits for an answer, so that an impatient player asks only
/// once:
///
///     Routine MailPanel::fetch() {
///         const Busy asked(*fetchButton_);
///         const auto gift = co_await claim<Gift>(...);
class Busy {
public:
    explicit Busy(Button& button) : button_(button) { button.setEnabled(false); }
    ~Busy() {
        if (button_) button_->setEnabled(true);
    }
    Busy(const Busy&) = delete;
    Busy& operator=(const Busy&) = delete;

private:
    Ref<Button> button_;
};

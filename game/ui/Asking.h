#pragma once
#include "engine/widget/Busy.h"
#include "game/ui/WaitingSign.h"

/// Held by the routine that a button has started, while it waits for the server: the button is grey, and if the answer
/// is not quick, a sign says that the game waits:
///
///     void GiftPanel::tap() { run(take()); }  // the button's action
///     Routine GiftPanel::take() {
///         const Asking asked(*takeButton_);
///         const auto gift = co_await claim<Gift>(...);
class Asking {
public:
    explicit Asking(Button& button) : busy_(button) {}

private:
    Busy busy_;
    WaitingSign sign_;
};

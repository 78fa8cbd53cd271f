/*
 * A form with two inputs and two ways out. sure checks the name and the card number and shows a
 * warning if either is wrong, while pass skips the checks and saves the date. Both ways hide the
 * panel, and neither the name nor the number is saved.
 */
#include "engine/base/Letters.h"
#include "engine/widget/controls/TextInput.h"
#include "game/core/NativeDataManager.h"
#include "game/core/TimeHelper.h"
#include "game/news/IdentityCard.h"

namespace {

/// Where the law requires it, players enter their real name, or skip that for a day. The game only saves that they did.
class ViewRealNamePanel final : public Component {
public:
    static auto fields() {
        using Me = ViewRealNamePanel;
        return Fields{child("frame/realNameInput", &Me::realNameInput),
                      child("frame/peapleNumInput", &Me::peasonNumInput), child("frame/tips", &Me::tipsWrongGo)};
    }
    static auto actions() {
        return Actions{action("sure", &ViewRealNamePanel::sure), action("pass", &ViewRealNamePanel::pass)};
    }

private:
    void sure() {
        constexpr std::size_t shortest = 2, longest = 8;
        // Counted with letterCount and not size(), which in UTF-8 would be 6 for the two
        // characters 姓名.
        const std::size_t letters = letterCount(realNameInput->value());
        // 姓名 is Chinese for "name". It would pass the length check, so it is refused by itself.
        const bool isGood = letters >= shortest && letters <= longest && realNameInput->value() != "姓名" &&
                            IdentityCard::IsIdentityCard(peasonNumInput->value());
        // Set on each attempt, so a good entry also clears the warning of an earlier one.
        tipsWrongGo->setActive(!isGood);
        if (!isGood) return;
        saved().save("realName", 1);
        object().hide();
    }
    void pass() {
        constexpr std::size_t day = 10;  // length of the date in "2026-03-01 12:00"
        // Keeps "2026-03-01" and drops " 12:00", so the saved text is the same at any hour of that
        // day.
        saved().save("realNameTime", TimeHelper::getCurTimeString().substr(0, day));
        object().hide();
    }

    Ref<TextInput> realNameInput, peasonNumInput;
    Ref<Object> tipsWrongGo;
};
const Registered<ViewRealNamePanel> registered{"ViewRealNamePanel"};

}  // namespace

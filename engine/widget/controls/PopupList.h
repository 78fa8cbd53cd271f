#pragma once
#include "engine/object/Signal.h"
#include "engine/widget/controls/TouchArea.h"

class Label;

/// Shows one of several values. A tap opens the list of all values beside it, and a second tap chooses one.
/// `<popupList items="English, Español" value="English" list="prefab/widgets/List" row="prefab/widgets/ListRow"
/// label="text"/>`
class PopupList final : public TouchArea {
public:
    static Fields fields();

    const std::string& value() const { return value_; }
    void setValue(std::string_view value);
    void setItems(std::vector<std::string> items) { items_ = std::move(items); }
    Signal<const std::string&> changed;

    bool isOpen() const { return static_cast<bool>(list_); }
    void open();
    void close();

    void onCreate() override;
    void onDisable() override;
    void onRelease(const Touch& touch, bool tapped) override;

private:
    void fill();
    void choose(const Object& row);

    std::vector<std::string> items_;
    std::string value_;
    // Templates: a panel with a sprite "ground" and a button "elsewhere"; and a row, a button with a label.
    TemplateName listTemplate_, rowTemplate_;
    Ref<Label> label_;  // shows the value; if it is not named, the first label below
    Ref<Object> list_;
};

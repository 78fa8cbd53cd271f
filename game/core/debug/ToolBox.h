#pragma once
#include <set>

#include "engine/object/Component.h"

/// A component with which developers try things out while the game runs. Each of its tools has a checkbox, ticked in a
/// template or by `tick` on the stage. A ticked tool runs in the next frame and unticks itself; a tool that watches
/// something runs until it is unticked.
///
///     struct Ledger final : ToolBox<Ledger> {
///         static std::span<const Tool> tools();
///     };
///     std::span<const Ledger::Tool> Ledger::tools() {
///         static constexpr Tool all[]{{"print", [](Ledger& ledger) { ledger.print(); }}};
///         return all;
///     }
template <class T>
class ToolBox : public Component {
public:
    struct Tool {
        std::string_view name;
        void (*use)(T&);
        bool watches = false;
    };

    /// A checkbox for each tool. A class with more fields lists these first.
    static Fields fields() {
        Fields boxes;
        for (const Tool& tool : T::tools()) {
            const auto give = [&tool](Component& to, const void* ticked) {
                static_cast<ToolBox&>(to).tick(tool.name, *static_cast<const bool*>(ticked));
            };
            boxes.push_back({.name = tool.name,
                             .read = ::fields::readAs<bool>,
                             .give = give,
                             .declared = std::source_location::current()});
        }
        return boxes;
    }

    /// Runs the ticked tools in the order in which the class lists them.
    void onFrame() override {
        for (const Tool& tool : T::tools()) {
            if (!ticked_.contains(tool.name)) continue;
            if (!tool.watches) ticked_.erase(tool.name);
            tool.use(static_cast<T&>(*this));
        }
    }

    void tick(std::string_view tool, bool ticked = true) {
        if (ticked)
            ticked_.insert(tool);
        else
            ticked_.erase(tool);
    }

private:
    std::set<std::string_view> ticked_;
};

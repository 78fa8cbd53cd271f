/*
 * Holds the player's count of each prop and mirrors it to the device as text. The saved text fills
 * the counts at creation; later, lists from the server and single updates change them. Lists of
 * totals overwrite counts, lists of changes are added to them. Coins and diamonds live among the
 * other props in memory but are left out of the saved text.
 */
#include "game/data/props/PropVarDataManger.h"

#include <fmt/format.h>
#include <algorithm>

#include "engine/base/Parse.h"
#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/data/ActivityConstant.h"
#include "game/data/AtSync.h"
#include "game/data/UserDataManager.h"

template class Singleton<PropVarDataManger>;

namespace {

struct PropList {
    std::vector<PropVarDataItem> props;  // up to the first error
    bool isWhole = true;
};

// "401:100,402:5" gives {401, 100} and {402, 5}. A malformed pair ends the parsing, but the pairs
// before it stay in the list; `isWhole` lets the caller decide whether to use them.
PropList parseProps(std::string_view text) {
    PropList list;
    if (text.empty()) return list;
    for (std::string_view pair : split(text, ',')) {
        const auto parts = split(pair, ':');
        PropVarDataItem prop;
        if (parts.size() != 2 || !parse(parts[0], prop.propId) || !parse(parts[1], prop.propNum)) {
            Game::current().log().error("no list of props: " + std::string(text));
            list.isWhole = false;
            return list;
        }
        list.props.push_back(prop);
    }
    return list;
}

}  // namespace

static constexpr std::string_view savedProps = "propAllStr";

static bool isMoney(int prop) {
    return prop == ActivityConstant::PROP_COIN_ID || prop == ActivityConstant::PROP_DIAMOND_ID;
}

// A damaged save still restores the pairs before the damage.
void PropVarDataManger::onCreate() {
    for (const PropVarDataItem& prop : parseProps(saved().getStringValue(savedProps, "")).props) put(prop);
}

/// Saves everything but the money, which the profile keeps.
void PropVarDataManger::keep() const {
    std::string text;
    // The comma depends on what has been written, not on the position, so a skipped coin entry
    // leaves no stray separator.
    for (const auto& [prop, count] : props_.all())
        if (!isMoney(prop)) text += fmt::format("{}{}:{}", text.empty() ? "" : ",", prop, count);
    saved().save(savedProps, text);
}

void PropVarDataManger::put(PropVarDataItem item) {
    // This adds only an unknown id. For a known one the next line sets the count, and the prop
    // keeps its place in the order.
    props_.put(item);
    props_.find(item.propId)->propNum = item.propNum;
}

void PropVarDataManger::PutPropItemData(PropVarDataItem item) {
    put(item);
    if (!isMoney(item.propId)) keep();
}

void PropVarDataManger::RefreshAllPropStr(std::string_view changeStr) {
    using Count = std::numeric_limits<int>;  // an overflow would turn the count negative
    // Ids without an entry are skipped. The sum is formed in 64 bits and then clamped: 2147483600
    // plus 100 becomes 2147483647.
    for (const PropVarDataItem& change : GetPropItemsFromPropStr(changeStr))
        if (PropVarDataItem* held = props_.find(change.propId))
            held->propNum = static_cast<int>(
                std::clamp<std::int64_t>(std::int64_t{held->propNum} + change.propNum, Count::min(), Count::max()));
    keep();
}

std::vector<PropVarDataItem> PropVarDataManger::InitDataFromHttp40(std::optional<std::string_view> propStr) {
    if (!propStr) return {};
    // Only an empty text clears. Any other list sets the props that it names and leaves the rest
    // alone, and one with an error is applied up to that error.
    if (propStr->empty()) props_ = {};
    auto props = parseProps(*propStr).props;
    for (const PropVarDataItem& prop : props) put(prop);
    keep();
    return props;
}

std::vector<PropVarDataItem> PropVarDataManger::GetPropItemsFromPropStr(std::string_view propStr) {
    PropList list = parseProps(propStr);
    return list.isWhole ? std::move(list.props) : std::vector<PropVarDataItem>();
}

void PropVarDataManger::RefreshCoinAndDiamondAndEgg(std::string_view propStr) {
    for (const PropVarDataItem& prop : parseProps(propStr).props) {
        const bool isWanted = isMoney(prop.propId) || prop.propId == ActivityConstant::PROP_ID_EGG_NIU;
        if (PropVarDataItem* held = isWanted ? props_.find(prop.propId) : nullptr) held->propNum = prop.propNum;
    }
    keep();
}

namespace {
struct Inventory {
    std::optional<std::string> propAllStr;
    WIRE(propAllStr)
};

void takeInventory(const Inventory& reply) {
    PropVarDataManger& inventory = *PropVarDataManger::Instance();
    // The list is whole: what it leaves out is gone, though the device has saved it.
    if (reply.propAllStr && !inventory.GetPropItemsFromPropStr(*reply.propAllStr).empty())
        inventory.InitDataFromHttp40("");
    // After a whole list this fills the emptied inventory. A damaged one did not clear it, so its
    // readable pairs are laid over the old counts.
    inventory.InitDataFromHttp40(reply.propAllStr);
    // Has to come last, since clearing the inventory removes the coin and diamond entries too.
    profile().mirrorMoney();
}

const AtSync inventory{SyncStep::inventory, takeInventory};
}  // namespace

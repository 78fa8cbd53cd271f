/*
 * Turns the weapon table into one shared list and picks from it by skill and hero. Each row is
 * taken in two passes: first its key, then the other cells, laid over a copy of the default row or
 * over a fresh weapon. A default row therefore has to stand above the rows for certain heroes. The
 * pointers and references handed out point into that list.
 */
#include "game/data/skills/Weapon.h"

#include <algorithm>

#include "game/core/Singleton.h"
#include "game/core/text/Table.h"
#include "game/platform/channels/KqCdnManager.h"

namespace {

/// Parses a word in a cell, which may be empty.
template <auto field, const auto& words, int first = 0>
bool read(std::string_view text, Weapon& weapon) {
    // An empty cell counts as read and leaves the field alone, so a hero's row keeps the default's
    // value.
    return text.empty() || parseWord(text, weapon.*field, words, first);
}

// The words in these lists follow the order of their enums, so both must change together. Families
// count from eBow = 1: "knife", the third word, is eKnife = 3.
constexpr std::string_view families[]{"bow", "thrown", "knife", "javelin", "shuriken", "gun", "blowpipe"};
constexpr std::string_view uses[]{"muzzles", "blades", "sweep"};
constexpr std::string_view takes[]{"never", "release", "charge", "hold"};
constexpr std::string_view touches[]{"enter", "stay", "both"};
constexpr std::string_view ends[]{"goes", "falls", "bursts"};

constexpr std::tuple columns{
    reader<Weapon>(3, read<&Weapon::family, families, eBow>),
    reader<Weapon>(4, read<&Weapon::use, uses>),
    optional(5, &Weapon::hasBow),
    optional(6, &Weapon::hand),
    optional(7, &Weapon::shot),
    optional(8, &Weapon::flight),
    optional(9, &Weapon::leavesHand),
    optional(10, &Weapon::drawSound),
    optional(11, &Weapon::sound),
    optional(12, &Weapon::volume),
    optional(13, &Weapon::wallSound),
    optional(14, &Weapon::speed),
    optional(15, &Weapon::hit),
    optional(16, &Weapon::range),
    optional(17, &Weapon::guard),
    reader<Weapon>(18, read<&Weapon::touch, touches>),
    optional(19, &Weapon::pierces),
    optional(20, &Weapon::pushes),
    optional(21, &Weapon::isGentle),
    reader<Weapon>(22, read<&Weapon::end, ends>),
    optional(23, &Weapon::burst),
    optional(24, &Weapon::leaves),
    optional(25, &Weapon::isReplaced),
    optional(26, &Weapon::isOnce),
    optional(27, &Weapon::burstHit),
    reader<Weapon>(28, read<&Weapon::take, takes>),
    optional(29, &Weapon::lands),
    optional(30, &Weapon::voice),
    optional(31, &Weapon::arc),
};
constexpr int headerLines = 4;
constexpr std::tuple keys{column(1, &Weapon::type), column(2, &Weapon::heroes)};

class Weapons : public Shared<Weapons> {
public:
    Weapons() {
        for (const Table::Row& row : Table("CSV/weapon", headerLines)) {
            Weapon key;
            if (!row.take(key, keys)) continue;
            // Rows for certain heroes only fill in the cells that differ from the default row.
            const Weapon* usual = key.heroes.empty() ? nullptr : find(key.type, 0);
            Weapon weapon = usual ? *usual : key;
            // The copy also brought the default row's heroes, so the row's own are put back.
            weapon.heroes = key.heroes;
            if (row.take(weapon, columns)) all_.push_back(std::move(weapon));
        }
        // Keeps the list from ever being empty, which Weapon::of relies on when it takes the first
        // entry.
        if (all_.empty()) all_.emplace_back();
    }

    const Weapon* find(ESkillType type, int hero) const {
        // If the remote switch is on, all heroes' crescent blades use the festive sound.
        constexpr int everybody = -1;
        const bool isSwitched =
            type == Change_Crescent && KqCdnManager::Instance()->getCdnData().taidao_all_change_audio;
        const Weapon* usual = nullptr;
        for (const Weapon& weapon : all_) {
            if (weapon.type != type) continue;
            // A row that names the hero wins at once, wherever it stands.
            if (std::ranges::count(weapon.heroes, hero) > 0) return &weapon;
            // The search goes on, so the last match wins. With rows for nobody in particular, for
            // -1 and for 7, hero 7 gets the third; hero 3 gets the second while the switch is on,
            // otherwise the first.
            if (weapon.heroes.empty() || (isSwitched && weapon.heroes.front() == everybody)) usual = &weapon;
        }
        return usual;
    }
    const std::vector<Weapon>& all() const { return all_; }

private:
    std::vector<Weapon> all_;
};

}  // namespace

const Weapon* Weapon::find(ESkillType type, int hero) { return Weapons::shared().find(type, hero); }

const Weapon& Weapon::of(ESkillType type, int hero) {
    const Weapon* weapon = find(type, hero);
    // The fallback is whatever row comes first, so the bow must lead the table.
    return weapon ? *weapon : all().front();
}

const std::vector<Weapon>& Weapon::all() { return Weapons::shared().all(); }

#pragma once
#include <map>
#include <set>

#include "engine/object/Template.h"
#include "tools/check/Sheet.h"

/// Checks the tables of the assets, in themselves and against each other.
class Tables {
public:
    /// Adds what it finds to `problems`.
    Tables(std::filesystem::path assets, std::vector<Problem>& problems);

    void check();
    /// Whether the table of texts has that name. To be asked after `check`.
    bool hasText(std::string_view name) const { return texts_.contains(name); }

private:
    Sheet read(std::string_view name) const;
    void checkKinds(const Sheet& table);
    void checkNumbers(const Sheet& table);
    void checkTexts(const Sheet& table);
    void checkGlyphs(std::string_view text, std::string_view language, const Sheet& table, std::size_t line);
    void checkCounts();
    void checkColumns();
    void checkHeadings(const std::vector<Sheet>& tables, const std::map<int, std::string>& record);
    void checkReferences();
    void checkProps();
    void checkFestivals();
    void checkSkills();
    void checkOffers();
    void tell(const Sheet& table, std::size_t line, std::string message);

    const std::filesystem::path assets_;
    std::vector<Problem>& problems_;
    std::set<std::string, std::less<>> texts_;
};

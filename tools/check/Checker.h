#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Assets.h"
#include "engine/object/Template.h"

/// Reads everything that a designer authored, as the game would, and tells what the game would stumble over: where it
/// stands, and why. Needs a running Game.
class Checker {
public:
    std::vector<Problem> check();

private:
    /// Lines of a table, cut into cells.
    struct Table {
        std::filesystem::path file;
        std::vector<std::vector<std::string>> lines;
        int column(std::string_view name) const;  // −1: none
    };

    using Line = std::vector<const Template::Node*>;  // from the top of a template down to one of its objects

    void readTexts();
    void checkTables();
    void checkKinds(const Table& table);
    void checkTexts(const Table& table);
    void checkGlyphs(std::string_view text, std::string_view language, const Table& table, int line);
    void checkTemplates();
    void checkNode(const Line& line);
    void checkSetting(const Line& line, const Template::Setting& setting);
    void checkClips();
    void checkCode();
    void checkPanels();

    Table read(const std::filesystem::path& file) const;
    void tell(const std::filesystem::path& file, int line, std::string message);

    const std::filesystem::path root_ = Assets().root();
    std::set<std::string, std::less<>> texts_;
    bool isPiece_ = false;
    std::vector<Problem> problems_;
};

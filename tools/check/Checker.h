#pragma once
#include <set>
#include <string>
#include <vector>

#include "engine/base/Assets.h"
#include "engine/object/Template.h"
#include "tools/check/Tables.h"

/// Reads everything that designers made, as the game would, and all the names by which code refers to it. Reports what
/// the game would stumble over: where it is, and why. Needs a running Game.
class Checker {
public:
    std::vector<Problem> check();

private:
    using Line = std::vector<const Template::Node*>;  // from the top of a template down to one of its objects

    void checkTemplates();
    void checkNode(const Line& line);
    void checkSetting(const Line& line, const Template::Setting& setting);
    void checkChild(const Line& line, const Template::ComponentData& data, const Field& child);
    void checkClips();
    void checkCode();
    void checkPanels();
    /// Panels and sounds are found by name in any subfolder, so two of the same name would hide each other.
    void checkRooms();

    /// Whether there is an asset of that name.
    bool isMade(Names kind, const std::string& name) const;
    void tell(const std::filesystem::path& file, int line, std::string message);

    /// The assets of the checkout, to which the data folder of a build only has links.
    const std::filesystem::path root_ = std::filesystem::canonical(Assets().root() / "CSV").parent_path();
    std::set<std::string, std::less<>> clips_;
    std::set<std::string, std::less<>> paths_;  // paths at which some object of a template has a child
    bool isPiece_ = false;
    std::vector<Problem> problems_;
    Tables tables_{root_, problems_};
};

#pragma once
#include "game/core/text/Record.h"

/// A small settings file that developers write and the game can read. Derived classes list their fields with WIRE.
class KqConfigInterface {
public:
    virtual ~KqConfigInterface() = default;

    virtual std::string getMessage() const = 0;
    virtual std::string toJson() const = 0;
    /// Writes the settings into the player's folder. The file is named after their edition.
    bool toFile() const;

    std::string edition_var;

    // Kept for others: the game itself calls none of these
    const std::string& getEditionVar() const { return edition_var; }

protected:
    explicit KqConfigInterface(std::string edition) : edition_var(std::move(edition)) {}
};

/// The number of matches between two ads.
struct KqConfigItem final : KqConfigInterface {
    KqConfigItem() : KqConfigInterface("1.0") {}

    int AD_INSERT_AD_OF_GAME_OVER_COUNT = 3;
    WIRE(edition_var, AD_INSERT_AD_OF_GAME_OVER_COUNT)

    std::string getMessage() const override {
        return "AD_INSERT_AD_OF_GAME_OVER_COUNT" + std::to_string(AD_INSERT_AD_OF_GAME_OVER_COUNT);
    }
    std::string toJson() const override { return record::encode(*this); }
};

/// A sample for testing that JSON can be written and read.
struct TestJsonItem {
    std::string a = "a", kqname = "kq";
    WIRE(a, kqname)

    void printMessage() const;
};

namespace KqConfigManager {
/// Applies the contents of such a file. If it is unreadable, nothing changes.
void Check(std::string_view configData);
}  // namespace KqConfigManager

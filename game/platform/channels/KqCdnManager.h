#pragma once
#include <string>

#include "game/core/Singleton.h"
#include "game/core/text/Record.h"

/// Switches that the maker can change for a single store at any time, without releasing a new version. A store's file
/// is a JSON object with these members; missing ones have the defaults below.
struct KqCdnData {
    std::string mainCdnType, subCdnType;  ///< the store that the file is for
    std::string cdn_version = "1.0";
    int protocol_63_read_type = 2;         ///< when the saved configuration is still current, see KqCdnConfig
    int protocol_63_version = 33;          ///< the minimum version for that
    bool protocol_63_over_send_40 = true;  ///< sync the profile only after the configuration has arrived
    bool taidao_all_change_audio = false;  ///< all crescent blades use their special sound
    bool is_jinli_support_ad = false;
    int inCreaseToutiaoRatio = 2;
    bool show_egg_rate_des = true;  ///< the egg machine shows its odds
    int show_tuia_dobber = 0;
    int innerAdMinTime = 20, innerAdMaxTime = 60, adEffectSession = 2;
    bool isAvoidAdActivityOpen = true;  ///< the ad-free offer is available
    int cnHaveAdReliveTimes = 10;
    bool showMoreBotton = true;
    WIRE(mainCdnType, subCdnType, cdn_version, protocol_63_read_type, protocol_63_version, protocol_63_over_send_40,
         taidao_all_change_audio, is_jinli_support_ad, inCreaseToutiaoRatio, show_egg_rate_des, show_tuia_dobber,
         innerAdMinTime, innerAdMaxTime, adEffectSession, isAvoidAdActivityOpen, cnHaveAdReliveTimes, showMoreBotton)
};

/// Downloads the switch file of the store that the game came from. Until it has been read, the defaults apply.
class KqCdnManager : public Singleton<KqCdnManager> {
public:
    static constexpr const char* CDN_TOUTIAO_STR = "inCreaseToutiaoRatio";

    /// Whether this store has a switch file.
    bool canCdnLofic() const;
    /// Downloads the file, and returns when that has succeeded or failed.
    Routine getWWWCdnData();
    /// The file's URL, different for each call so that no cache answers.
    std::string getCdnFullPath() const;

    const KqCdnData& getCdnData() const { return cdnData_; }
    void setCdnData(KqCdnData record) { cdnData_ = std::move(record); }

    // Kept for others: the game itself calls none of these
    void GetCdnOfWWW() { run(getWWWCdnData()); }

private:
    bool take(const std::string& text);

    KqCdnData cdnData_;
};

namespace KqCdnConfig {
/// When the saved configuration is still current and need not be requested again: never, if it was received today, or
/// if its version is new enough.
constexpr int PROTOCOL_63_READ_TYPE_EVERY = 0, PROTOCOL_63_READ_TYPE_EVERY_DAY_ONE = 1, PROTOCOL_63_READ_TYPE_CDN = 2;

/// Whether to sync the profile only after the configuration has arrived.
bool canProtocol63OverSend40();
}  // namespace KqCdnConfig

#pragma once
#include <string>

#include "game/core/Singleton.h"
#include "game/core/text/Record.h"

/// Switches that the maker can turn for one store at any time, without a new version. The file of a store is a JSON
/// object of these; what it leaves out stays as it is here.
struct KqCdnData {
    std::string mainCdnType, subCdnType;  ///< the store that the file was written for
    std::string cdn_version = "1.0";
    int protocol_63_read_type = 2;         ///< when the saved configuration will do, see KqCdnConfig
    int protocol_63_version = 33;          ///< the version that it then must have
    bool protocol_63_over_send_40 = true;  ///< the profile is synced after the configuration came, not beside it
    bool taidao_all_change_audio = false;  ///< every crescent blade has the sound of its own
    bool is_jinli_support_ad = false;
    int inCreaseToutiaoRatio = 2;
    bool show_egg_rate_des = true;  ///< the egg machine tells its chances
    int show_tuia_dobber = 0;
    int innerAdMinTime = 20, innerAdMaxTime = 60, adEffectSession = 2;
    bool isAvoidAdActivityOpen = true;  ///< the ad-free offer is open
    int cnHaveAdReliveTimes = 10;
    bool showMoreBotton = true;
    WIRE(mainCdnType, subCdnType, cdn_version, protocol_63_read_type, protocol_63_version, protocol_63_over_send_40,
         taidao_all_change_audio, is_jinli_support_ad, inCreaseToutiaoRatio, show_egg_rate_des, show_tuia_dobber,
         innerAdMinTime, innerAdMaxTime, adEffectSession, isAvoidAdActivityOpen, cnHaveAdReliveTimes, showMoreBotton)
};

/// Fetches the switch file of the store that the game came from. Until one was read, the defaults hold.
class KqCdnManager : public Singleton<KqCdnManager> {
public:
    static constexpr const char* CDN_TOUTIAO_STR = "inCreaseToutiaoRatio";

    /// Whether this store has a file.
    bool canCdnLofic() const;
    void GetCdnOfWWW() { run(getWWWCdnData()); }
    /// Fetches it, and goes on when that has ended, however it did.
    Routine getWWWCdnData();
    /// Its address, another one at each call, so that no cache answers.
    std::string getCdnFullPath() const;

    const KqCdnData& getCdnData() const { return cdnData_; }
    void setCdnData(KqCdnData record) { cdnData_ = std::move(record); }

private:
    bool take(const std::string& text);

    KqCdnData cdnData_;
};

namespace KqCdnConfig {
/// When the saved configuration will do, so that it is not asked for again: never, when it came today, when its version
/// is new enough.
constexpr int PROTOCOL_63_READ_TYPE_EVERY = 0, PROTOCOL_63_READ_TYPE_EVERY_DAY_ONE = 1, PROTOCOL_63_READ_TYPE_CDN = 2;

/// Whether the profile is synced only after the configuration came.
bool canProtocol63OverSend40();
}  // namespace KqCdnConfig

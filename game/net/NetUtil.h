#pragma once
#include "engine/base/Maths.h"
#include "engine/object/Clock.h"
#include "game/core/text/Json.h"

struct HerosList;

/// Helpers of the network code: the clock for all time stamps, and functions that clean up texts.
class NetUtil {
public:
    /// Characters that are not allowed in a nickname.
    static constexpr std::string_view OutStr = "{}()[]<>,.?;':~!@#$%^&_=+-/";

    /// Unix time in milliseconds, for all time stamps that are sent to the server or compared with its own. It never
    /// jumps, even if the phone's clock is changed; otherwise a match would freeze until the clock caught up.
    static std::int64_t GetTimeStamp();
    /// The current time on the clock that all players in a room share; 0 until it is known.
    static std::int64_t GetRoomTime();

    /// Cleans up a typed name for use as a nickname.
    static std::string replaceSpecialString(std::string_view name);

    // Kept for others: the game itself calls none of these
    /// The local date and time for a number of seconds since 1970-01-01 UTC.
    static Clock::Moment ConverIntDataTime(double seconds);
    /// Some replies contain their `data` as a text. Replaces it by the object that it contains, for code that needs the
    /// plain reply; records can read either form.
    static Json replaceJsonData(Json jsonData);
    /// `replaceJsonData` for a reply that is still a text. Other texts are returned unchanged.
    static std::string replaceString(std::string_view data);
    /// Removes single quotes around objects.
    static std::string replaceStringSingle(std::string_view data);
    /// The bytes of a text followed by ten zeros.
    static std::vector<char> string2Byte(std::string_view data);
    /// The entity ids of heroes that are missing from the newer list.
    static std::vector<std::int64_t> getDeathHeros(const HerosList& oldList, const HerosList& newList);
    /// The direction from one position to another, in the arena's degrees.
    static float getTargetAngle(vec3 formPos, vec3 targetPos);
    /// The quadrant of that direction, 0 to 3.
    static int getDir(vec3 formPos, vec3 targetPos);
};

#pragma once
#include "engine/base/Maths.h"
#include "engine/object/Clock.h"
#include "game/core/text/Json.h"

struct HerosList;

/// Small helpers of the network code: the clock of all time stamps, and the clean-up of texts that come and go.
class NetUtil {
public:
    /// Characters that a nickname may not hold.
    static constexpr std::string_view OutStr = "{}()[]<>,.?;':~!@#$%^&_=+-/";

    /// Unix milliseconds: the clock of every time stamp that is sent, or compared with the server's. It never jumps,
    /// even if somebody sets the phone's clock: a match would stand still until that has caught up.
    static std::int64_t GetTimeStamp();
    /// Now, by the clock that everybody in the room shares; 0 before it is known.
    static std::int64_t GetRoomTime();
    /// The local date and time at so many seconds after 1970-01-01 UTC.
    static Clock::Moment ConverIntDataTime(double seconds);

    // Some replies carry their `data` as a text. Records read it all the same; who needs the plain reply has these.
    /// The reply with its `data` as what the text holds. What is no JSON stays as it is.
    static std::string replaceString(std::string_view data);
    /// The same for a value that was parsed already.
    static Json replaceJsonData(Json jsonData);
    /// Takes away the single quotes around objects.
    static std::string replaceStringSingle(std::string_view data);

    /// A typed name, cleaned for use as a nickname.
    static std::string replaceSpecialString(std::string_view name);

    /// The bytes of a text with ten zeros after them.
    static std::vector<char> string2Byte(std::string_view data);
    /// The entity ids of those heroes that the newer list lacks.
    static std::vector<std::int64_t> getDeathHeros(const HerosList& oldList, const HerosList& newList);

    /// Degrees from one position to another, as the arena counts them.
    static float getTargetAngle(vec3 formPos, vec3 targetPos);
    /// The quarter of that direction, 0 to 3.
    static int getDir(vec3 formPos, vec3 targetPos);
};

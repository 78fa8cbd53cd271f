/*
 * Supplies the network code with a clock that does not jump, and with small conversions of texts,
 * JSON and positions. `GetTimeStamp` adds the time measured since the start to a wall-clock time
 * read once, and `GetRoomTime` builds on it. The other functions keep no state and return new
 * values instead of changing their arguments.
 */
#include "game/net/NetUtil.h"

#include "engine/base/Parse.h"
#include "game/core/Utils.h"
#include "game/core/debug/Debugger.h"
#include "game/core/text/JsonObject.h"
#include "game/core/text/Record.h"
#include "game/net/online/OneMatch.h"

namespace {
/// White space, including non-breaking and full-width spaces.
constexpr std::array<std::string_view, 8> blanks{" ", "\t", "\n", "\r", "\v", "\f", "\u00a0", "\u3000"};

void trim(std::string& text) {
    // Repeats until a pass removes nothing, because the blanks are tried in a fixed order. In "\n
    // Bob" the space is tried before the line break is gone, so only the second pass removes it.
    for (bool again = true; again;) {
        again = false;
        for (const auto blank : blanks) {
            if (text.starts_with(blank)) text.erase(0, blank.size()), again = true;
            if (text.ends_with(blank)) text.resize(text.size() - blank.size()), again = true;
        }
    }
}

/// Removes characters that take four bytes, such as emoji, because other clients cannot show them.
void removeRareCharacters(std::string& text) {
    std::string kept;
    for (std::size_t at = 0; at < text.size(); ++at) {
        const auto byte = static_cast<unsigned char>(text[at]);
        // In UTF-8, a first byte from 0xf0 on announces four bytes. Skipping three more, plus the
        // loop's own step, turns the bytes 41 F0 9F 98 80 42 into "AB". A character cut off at the
        // end just ends the loop.
        if (byte >= 0xf0)
            at += 3;
        else
            kept += text[at];
    }
    text = std::move(kept);
}
}  // namespace

/// The phone's clock minus the time measured since the game started.
struct RealStart {
    static std::int64_t real() { return static_cast<std::int64_t>(Game::current().clock().real() * 1000); }
    const std::int64_t at = Game::current().clock().unixMilliseconds() - real();
};

// If the phone showed 1,000,000 when 5,000 had been measured, `at` is 995,000; at 8,000 this gives
// 1,003,000, whatever the phone's clock says by then.
std::int64_t NetUtil::GetTimeStamp() { return Game::current().part<RealStart>().at + RealStart::real(); }

std::int64_t NetUtil::GetRoomTime() {
    const OneMatch& match = OneMatch::now();
    // Adds the time since entering to the room's own time of entry: entered at 50,000 here and
    // 90,000 there, the room is at 92,000 when this clock shows 52,000.
    return match.herosList ? GetTimeStamp() - match.enterRoomTime + match.herosList->enterRoomTime : 0;
}

Clock::Moment NetUtil::ConverIntDataTime(double seconds) {
    return Game::current().clock().local(std::llround(seconds * 1000));
}

std::string NetUtil::replaceString(std::string_view data) {
    const auto json = record::parse(data);
    return json ? textOf(replaceJsonData(*json)) : std::string(data);
}

Json NetUtil::replaceJsonData(Json jsonData) {
    const Json* data = record::member(jsonData, "data");
    // Only a text that holds an object is replaced: `{"data":"{\"a\":1}"}` becomes
    // `{"data":{"a":1}}`. Anything else comes back as it was.
    const auto object = data && data->is_string() ? record::objectIn(*data) : nullptr;
    if (object) jsonData["data"] = *object;
    return jsonData;
}

std::string NetUtil::replaceStringSingle(std::string_view data) {
    return replaced(replaced(data, "'{", "{"), "}'", "}");
}

std::string NetUtil::replaceSpecialString(std::string_view name) {
    std::string text(name);
    trim(text);
    removeRareCharacters(text);
    std::erase(text, '"');
    // These are a typed backslash and a letter, not control characters. They need their own step
    // because `OutStr` has no backslash.
    for (const auto* typed : {"\\n", "\\r", "\\t"}) text = replaced(text, typed, "");
    std::erase(text, ' ');
    // Erasing single bytes cannot damage other letters, as UTF-8 uses no ASCII bytes inside longer
    // characters. The result may be empty.
    std::erase_if(text, [](char letter) { return OutStr.find(letter) != std::string_view::npos; });
    return text;
}

std::vector<char> NetUtil::string2Byte(std::string_view data) {
    std::vector<char> bytes(data.begin(), data.end());
    // `resize` fills the new places with zeros: "abc" gives 13 bytes.
    bytes.resize(data.size() + 10);
    return bytes;
}

std::vector<std::int64_t> NetUtil::getDeathHeros(const HerosList& oldList, const HerosList& newList) {
    std::vector<std::int64_t> gone;
    for (const auto& [id, hero] : oldList.heros)
        if (!newList.heros.contains(id)) gone.push_back(id);
    return gone;
}

float NetUtil::getTargetAngle(vec3 formPos, vec3 targetPos) {
    // Height is ignored; only x and z count.
    return Utils::getAngle(targetPos.x - formPos.x, targetPos.z - formPos.z);
}

int NetUtil::getDir(vec3 formPos, vec3 targetPos) {
    const float angle = getTargetAngle(formPos, targetPos);
    Debugger::Log("direction " + std::to_string(angle));
    // Quadrant 0 lies across the zero direction, hence the `||`. Of the others, 100 degrees gives
    // 3, 200 gives 1 and 300 gives 2.
    if (angle >= 315 || angle < 45) return 0;
    return angle < 135 ? 3 : angle < 225 ? 1 : 2;
}

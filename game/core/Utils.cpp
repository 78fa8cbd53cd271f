/*
 * Computes headings, titles and keys from plain values, shortens label texts, and keeps a log file
 * whose lines start with the time and the device. Nothing is remembered between calls except in
 * that file.
 */
#include "game/core/Utils.h"

#include "engine/base/Files.h"
#include "engine/base/Letters.h"
#include "engine/base/Parse.h"
#include "engine/device/DeviceFacts.h"
#include "engine/widget/Label.h"
#include "game/core/Player.h"
#include "game/core/TimeHelper.h"
#include "game/core/debug/Debugger.h"

namespace {

constexpr std::array titles{"First Blood!", "Double kill!!",  "Killing Spree!!!", "Dominating!!!",
                            "Mega-Kill!!!", "Unstoppable!!!", "Wicked Sick!!!",   "M-m-m-m…Monster Kill!!!",
                            "God like!!!",  "Holy Shit!!!"};

constexpr const char* logName = "log.txt";

}  // namespace

float Utils::getAngle(float x, float y) {
    constexpr float degrees = 57.29578f;
    // `atan2` counts from the right, -180 to 180, so adding 270 turns up (90) into 360 and down
    // (-90) into 180. Between up and left, 135 becomes 45 instead of 405, the same direction one
    // turn lower. A zero vector gives 270.
    const float angle = std::atan2(y, x) * degrees;
    return angle > 90 && angle < 180 ? angle - 90 : angle + 270;
}

vec3 Utils::wayOf(float heading) {
    const float angle = glm::radians(heading);
    // Heading 0 points along z, and 90 along x.
    return {std::sin(angle), 0, std::cos(angle)};
}

std::string Utils::getTitle(int index) {
    if (index <= 0) return "";
    // Counts start at 1, and those beyond the list keep the last title.
    return titles[std::min<std::size_t>(index, titles.size()) - 1];
}

std::string Utils::GetHeroIconName(int skinID) { return "char_" + std::to_string(skinID); }
std::string Utils::GetHeroIconName(std::string_view skinID) {
    return GetHeroIconName(std::atoi(std::string(skinID).c_str()));
}

std::string Utils::getBabyId(int id, std::int64_t entityId) {
    return std::to_string(id) + " " + std::to_string(entityId);
}
// `atoi` stops at the space, so the key "12 345" gives 12.
int Utils::getBabyId2(std::string_view key) { return std::atoi(std::string(key).c_str()); }

void Utils::resetLabelText(Label* label) {
    if (!label || label->text().empty()) return;
    const std::string_view text = label->text(), part = label->fitting(text);
    // Text that fits whole stays as it is, and so does text of which nothing fits. Otherwise the
    // fitting part gives up its last letter before the dots are added.
    if (part.size() == text.size() || part.empty()) return;
    label->setText(std::string(part.substr(0, letterBefore(part, part.size()))) + "...");
}

void Utils::saveLog(std::string_view strLog) {
    constexpr std::uintmax_t longest = 5'242'880;
    Files& files = Game::current().part<Files>();
    // Half of the device's number: all of it would give the player's account to whoever is shown this file.
    const std::string number = Game::current().part<DeviceFacts>().uniqueId(), device = Player::deviceId();
    const std::string half = number.substr(0, number.size() / 2), model = device.substr(device.find('_'));
    std::string line = TimeHelper::getCurTimeString() + " : " + half + " " + half + model + " ";
    line.append(strLog).append("\n");
    // The length is checked before writing, so the file may pass the limit by one line; the next
    // call then starts it afresh.
    if (files.length(logName) > longest)
        files.replace(logName, line);
    else
        files.append(logName, line);
}

std::string Utils::getLogFilePath() { return (Game::current().part<Files>().folder() / logName).string(); }

void Utils::readLog() {
    std::string text = Game::current().part<Files>().read(logName).value_or("");
    // Saved lines end in a line break, which would otherwise yield an empty last line.
    if (text.ends_with('\n')) text.pop_back();
    for (std::string_view line : split(text, '\n')) Debugger::Log("log is " + std::string(line));
}

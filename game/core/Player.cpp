/*
 * Builds the device id from the unique id and model, without spaces.
 */
#include "game/core/Player.h"

#include "engine/device/DeviceFacts.h"

std::string Player::deviceId() {
    DeviceFacts& device = Game::current().part<DeviceFacts>();
    std::string id = device.uniqueId() + "_" + device.model();
    std::erase(id, ' ');
    return id;
}

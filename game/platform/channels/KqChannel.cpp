/*
 * Turns the build's group of stores and the phone's name for the installing store into texts for
 * lookups and messages.
 */
#include "game/platform/channels/KqChannel.h"

#include "game/core/SingletonMade.h"
#include "game/platform/DeviceHelper.h"

template class Singleton<KqChannel>;

std::string_view nameOf(ChannelType type) {
    constexpr std::string_view names[]{"Android", "Ios", "GP", "TapTap", "CN"};
    // The enum value is the index, so the names must stay in the order of ChannelType: GP is 2 and
    // gives "GP".
    return names[type];
}

std::string KqChannel::getSubChannel() const { return DeviceHelper::getChannel(); }

std::string KqChannel::getCurChannel() const {
    return getMainChannel() == CN ? getSubChannel() : std::string(nameOf(getMainChannel()));
}

std::string KqChannel::getMessage() const {
    return "main channel " + std::string(nameOf(getMainChannel())) + ", sub channel " + getSubChannel();
}

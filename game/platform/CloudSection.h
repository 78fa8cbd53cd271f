#pragma once
#include "game/core/text/Record.h"
#include "game/platform/DeviceHelper.h"

/// A section of the settings that the maker keeps in the cloud. Empty if there is none, or if it cannot be read.
template <record::Record Section>
std::optional<Section> cloudSection(std::string_view name) {
    return record::decode<Section>(DeviceHelper::getCloudData(2, name));
}

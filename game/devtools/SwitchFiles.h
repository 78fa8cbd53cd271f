#pragma once
#include "game/platform/channels/KqCdnManager.h"
#include "game/platform/channels/KqChannel.h"

/// For whoever publishes the game: writes the switch files of the stores, and says which store uses which. What is
/// written goes into the folder "cdn" of the player's own, from where it is taken to the stores' addresses.
namespace SwitchFiles {
/// The name of a store's file: "cdn/vantra_gp_every_day.txt". Domestic stores have one each.
std::string getWriteFilePath(std::string_view mainChannel, std::string_view subChannel);
/// Writes a record as the file of the store that it names.
bool writeFileLogic(const KqCdnData& record);
/// A file for each line of "CSV/clienyt_channel_cdn_config_data".
void writeCDNOfTable();

/// Writes the switches that hold now.
bool WriteCdnConfigFile();
std::string getChannelPathOfChannel(ChannelType type);

/// Which file a store uses, and where it lies.
std::string checkChannelCdn(std::string_view mainChannel, std::string_view subChannel);
std::string getAllCdnMessage();
/// Fetches every file of the table of stores, and logs which of them are switch files.
void checkWWWCdnMessage();
}  // namespace SwitchFiles

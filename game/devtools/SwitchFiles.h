#pragma once
#include "game/platform/channels/KqCdnManager.h"
#include "game/platform/channels/KqChannel.h"

/// For publishing the game: writes the switch files of the stores and shows which store uses which file. Files are
/// written to the folder "cdn" in the player's folder, and uploaded to the stores' addresses from there.
namespace SwitchFiles {
/// The name of a store's file: "cdn/vantra_gp_every_day.txt". Each domestic store has its own.
std::string getWriteFilePath(std::string_view mainChannel, std::string_view subChannel);
/// Writes a record to the file of the store that it is for.
bool writeFileLogic(const KqCdnData& record);
/// Writes a file for each line of "CSV/clienyt_channel_cdn_config_data".
void writeCDNOfTable();

/// Writes the current switches.
bool WriteCdnConfigFile();
std::string getChannelPathOfChannel(ChannelType type);

/// Tells which file a store uses and where it is.
std::string checkChannelCdn(std::string_view mainChannel, std::string_view subChannel);
std::string getAllCdnMessage();
/// Downloads every file in the table of stores, and logs which of them are valid switch files.
void checkWWWCdnMessage();
}  // namespace SwitchFiles

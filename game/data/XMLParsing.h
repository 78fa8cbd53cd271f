#pragma once
#include <string>

#include "game/core/Singleton.h"

/// Downloads the prices that the maker can change at any time and passes them to the profile. Until they arrive, or if
/// they don't, the profile's defaults apply.
class XMLParsing : public Singleton<XMLParsing> {
public:
    /// Called once at the start. Returns at once, and does nothing if the settings name no price server.
    void Init();
    /// Reads the prices from a document. Later `LINKS` elements override earlier ones; reading stops at the first
    /// missing price.
    void UpdateLinks(const std::string& document);

private:
    Routine XML_DownloadnData(std::string xmlLink);
};

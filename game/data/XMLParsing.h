#pragma once
#include <string>

#include "game/core/Singleton.h"

/// Fetches the prices that the maker can change at any time, and gives them to the profile. Until they come, and when
/// they don't, the profile's own hold.
class XMLParsing : public Singleton<XMLParsing> {
public:
    /// Once at the start. Waits for nothing, and asks nobody when the settings name no price server.
    void Init();
    /// Takes the prices out of a document, each `LINKS` over the one before, up to the first that is missing.
    void UpdateLinks(const std::string& document);

private:
    Routine XML_DownloadnData(std::string xmlLink);
};

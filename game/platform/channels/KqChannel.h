#pragma once
#include <string>
#include <string_view>

#include "game/core/Singleton.h"

/// Groups of stores in which the game is published.
enum ChannelType { Android, Ios, GP, TapTap, CN };
std::string_view nameOf(ChannelType type);

/// The group of stores that this build is made for, and the store that it was installed from.
class KqChannel : public Singleton<KqChannel> {
public:
    ChannelType getMainChannel() const { return Android; }
    /// The phone's name for the store: "gp", "taptap".
    std::string getSubChannel() const;
    std::string getMessage() const;

    bool isEditor() const { return false; }

    // Kept for others: the game itself calls none of these
    std::string getCurChannel() const;
    bool isTaptap() const { return false; }
    bool isCnChannel() const { return false; }
    bool isIOS() const { return false; }
    bool isGP() const { return false; }
};

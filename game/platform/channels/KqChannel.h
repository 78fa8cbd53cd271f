#pragma once
#include <string>
#include <string_view>

#include "game/core/Singleton.h"

/// Families of stores that the game is published in.
enum ChannelType { Android, Ios, GP, TapTap, CN };
std::string_view nameOf(ChannelType type);

/// The store that this build is made for, and the one that it was installed from.
class KqChannel : public Singleton<KqChannel> {
public:
    ChannelType getMainChannel() const { return Android; }
    /// As the phone names it: "gp", "taptap".
    std::string getSubChannel() const;
    std::string getCurChannel() const;
    std::string getMessage() const;

    bool isTaptap() const { return false; }
    bool isCnChannel() const { return false; }
    bool isEditor() const { return false; }
    bool isIOS() const { return false; }
    bool isGP() const { return false; }
};

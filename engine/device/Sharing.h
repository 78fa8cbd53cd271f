#pragma once
#include <string>

/// Hands texts and pictures to other apps of the phone. A desktop has none of them.
class Sharing {
public:
    enum class App { messenger, facebook, twitter, wechat, qq, weibo, instagram, system };
    struct Post {
        std::string text, picture, link;  ///< the picture is a file
        int scene = 1;                    ///< where in the game it comes from
        int audience = 0;                 ///< 0 a friend, 1 everybody
    };

    virtual ~Sharing() = default;

    virtual bool isInstalled(App) { return false; }
    virtual void share(App, const Post&) {}
    /// Sends a text to friends chosen by the player.
    virtual void invite(const std::string& /*text*/) {}
};

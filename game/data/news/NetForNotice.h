#pragma once
#include "game/core/Singleton.h"
#include "game/data/news/NoticeData.h"
#include "game/net/Ask.h"

/// Fetches what the notice board shows, and keeps the last one.
class NetForNotice : public Singleton<NetForNotice> {
public:
    /// The number of the channel through which the game was installed, as the server and the panels know it.
    static int GetChannel();
    /// The spoken language as the server's notices have it; empty for one in which there are none.
    static std::string_view GetLanguageAbbr();

    /// No board has come in this run: the first one shows by itself.
    bool isStart = true;

    enum Board {
        lost,     ///< no answer, or a refusal
        nothing,  ///< nothing that should show by itself
        hasNews
    };
    /// Asks for the board, and keeps what comes, whoever still waits for it.
    Later<Board> LoadNoticeData();
    /// The board that came last, in its order.
    static NoticeData stored();

private:
    Routine load(std::function<void(Board)> tell);
    Board ResponseNotice(const Answer<NoticeData>& reply);
};

#pragma once
#include "game/core/Singleton.h"
#include "game/data/news/NoticeData.h"
#include "game/net/Ask.h"

/// Downloads the notice board and saves the last one.
class NetForNotice : public Singleton<NetForNotice> {
public:
    /// The number by which the server and the panels know the store that the game came from.
    static int GetChannel();
    /// The current language as the notice server spells it; empty if it has no notices in it.
    static std::string_view GetLanguageAbbr();

    /// True until a board has arrived in this run: the first one opens by itself.
    bool isStart = true;
    bool isSeen = false;  ///< the player has opened it, so it need not open by itself

    enum Board {
        lost,     ///< no answer, or refused
        nothing,  ///< nothing to open by itself
        hasNews
    };
    /// Downloads the board. The answer is saved even if the caller no longer waits for it.
    Later<Board> LoadNoticeData();
    /// The last board that arrived, sorted.
    static NoticeData stored();

private:
    Routine load(std::function<void(Board)> tell);
    Board ResponseNotice(const Answer<NoticeData>& reply);
};

/*
 * Derives a request's defaults from its type, and makes changed copies that leave the original as
 * it was, so the calls can be chained.
 */
#include "game/net/HttpTask.h"

#include <algorithm>
#include <array>

#include "game/net/ReportServer.h"

/// What the game sends by itself, in the background.
static constexpr std::array quiet{NetConfig::HttpTaskType_SENDUSER_ALIVE, NetConfig::HttpTaskType_MESSAGE_LIST,
                                  NetConfig::HttpTaskType_Marquee, NetConfig::HttpTaskType_UpdateTips2,
                                  NetConfig::HttpTaskType_Get_New_Email};

// For example, `HttpTaskType_Marquee` is in the list and starts quiet, while `HttpTaskType_PAIR`
// does not.
HttpTask::HttpTask(NetConfig::HttpTaskType what)
    : type(what), kind(ReportServer::kindOf(what)), isQuiet(std::ranges::find(quiet, what) != quiet.end()) {}

HttpTask HttpTask::quietly() const {
    HttpTask task = *this;
    task.isQuiet = true;
    return task;
}

HttpTask HttpTask::repeatedly() const {
    HttpTask task = *this;
    task.isRepeated = true;
    return task;
}

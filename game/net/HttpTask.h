#pragma once
#include <optional>
#include <string>

#include "game/net/NetConfig.h"

enum class ReportHttpTaskType : int;

/// A reply as passed to its handler, once, in the frame after it arrived.
struct NetData {
    bool _isSuccess = false;        ///< a reply arrived, and it is JSON
    std::int64_t _errorCode = 200;  ///< the HTTP status; 0 if no complete reply arrived
    std::string _data;
    std::string _key;        ///< the request's id
    std::int64_t _date = 0;  ///< the server's clock in Unix seconds; 0 if it did not say
};

/// The type of a request, and the name under which its time is measured. Some types share their number, so their
/// callers also give the kind: `{NetConfig::HttpTaskType_KICKOFF, ReportHttpTaskType::HttpTaskType_KICKOFF}`.
struct HttpTask {
    NetConfig::HttpTaskType type;
    std::optional<ReportHttpTaskType> kind;  ///< empty if it is not measured
    bool isQuiet;                            ///< nobody asked for it: the player is not told when it fails
    bool isRepeated = false;

    HttpTask(NetConfig::HttpTaskType what);
    HttpTask(NetConfig::HttpTaskType what, ReportHttpTaskType measuredAs) : HttpTask(what) { kind = measuredAs; }

    HttpTask quietly() const;
    /// The game asks this every few seconds, so it keeps its connection: a new one each time would be most of a
    /// server's work. Only for questions that may reach the server twice.
    HttpTask repeatedly() const;
};

#pragma once
#include <map>
#include <span>

#include "game/core/Singleton.h"

/// What the routines of a host are for.
enum class CoroutineManagerType {
    AUDIO,
    DOPATH_COMPLETE,
    GUIDE_PROMPT,
    DELAY_OPEN_VIEW,
    DELAY_FINISHED_HMOVE,
    SHAREVIEWMODULE,
    UPDATE_TIME_SCALE,
    DESTORY_LINE,
    FEEDBACK,
};

/// Runs the routines of one key, on an object of its own.
class CoroutineScript : public Component {
public:
    int CreateCoroutine(Routine routine) { return run(std::move(routine)); }
    /// Ends all of them with their host.
    void DestroyCoroutine() { object().destroy(); }
};

/// Runs routines for code that is no component, and ends all routines of one key at once.
class CoroutineManager : public Shared<CoroutineManager> {
public:
    int CreateCoroutine(CoroutineManagerType key, Routine routine);
    void DestroyCoroutine(CoroutineManagerType key);
    void DestroyCoroutine(std::span<const CoroutineManagerType> keys);
    void DestroyAllCoroutine();

private:
    Ref<Object> parent_;
    std::map<CoroutineManagerType, Ref<CoroutineScript>> hosts_;
};

#pragma once
#include <map>
#include <span>

#include "game/core/Singleton.h"

/// The purpose of a routine, which is also the key that it runs under.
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

/// Runs the routines of one key on an object of its own.
class CoroutineScript : public Component {
public:
    int CreateCoroutine(Routine routine) { return run(std::move(routine)); }
    /// Destroys the host object, which ends all its routines.
    void DestroyCoroutine() { object().destroy(); }
};

/// Runs routines for code that is not a component, and can end all routines of one key at once.
class CoroutineManager : public Shared<CoroutineManager> {
public:
    int CreateCoroutine(CoroutineManagerType key, Routine routine);
    void DestroyCoroutine(CoroutineManagerType key);
    void DestroyCoroutine(std::span<const CoroutineManagerType> keys);

    // Kept for others: the game itself calls none of these
    void DestroyAllCoroutine();

private:
    Ref<Object> parent_;
    std::map<CoroutineManagerType, Ref<CoroutineScript>> hosts_;
};

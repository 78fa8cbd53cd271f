#pragma once
#include <string>

#include "game/core/mode/ModeManager.h"

class Escape;
class RankManager;
class RoomManager;
class UIRootController;
class UITimeController;

/// The components of a match register here, so that others reach them without a search. A getter returns null once its
/// component is gone.
class GameLogic : public Shared<GameLogic> {
public:
    class RankManager* RankManager() const {
        return rankManager_.get();
    }
    class UIRootController* UIRootController() const {
        return uiRootController_.get();
    }
    class UITimeController* UITimeController() const {
        return uiTimeController_.get();
    }
    class ModeManager* ModeManager() const {
        return ModeManager::current();
    }
    class RoomManager* RoomManager() const {
        return roomManager_.get();
    }
    class Escape* Escape() const {
        return escape_.get();
    }
    /// Where the update prompt leads.
    const std::string& UpdateUrl() const { return updateUrl_; }

    // Templates, because only the caller has to know the class.
    void SetUIRootController(auto* controller) { uiRootController_ = controller; }
    void SetUITimeController(auto* controller) { uiTimeController_ = controller; }
    void SetRoomManager(auto* manager) { roomManager_ = manager; }
    void SetEscape(auto* escape) { escape_ = escape; }
    void SetUpdateUrl(std::string_view url) { updateUrl_ = url; }

    // Kept for others: the game itself calls none of these
    void SetRankManager(auto* manager) { rankManager_ = manager; }
    void SetModeManager(class ModeManager* manager) { ModeManager::setCurrent(manager); }

private:
    Ref<class RankManager> rankManager_;
    Ref<class UIRootController> uiRootController_;
    Ref<class UITimeController> uiTimeController_;
    Ref<class RoomManager> roomManager_;
    Ref<class Escape> escape_;
    std::string updateUrl_;
};

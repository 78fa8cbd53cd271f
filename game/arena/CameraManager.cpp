#include "game/arena/CameraManager.h"

#include "game/net/NetManager.h"

static const Registered<CameraManager> registered{"CameraManager"};

void CameraManager::onBegin() { NetManager::Instance()->onStart(); }
void CameraManager::onFrame() { NetManager::Instance()->onUpdate(); }

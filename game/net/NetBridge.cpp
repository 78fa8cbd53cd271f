/*
 * Sets up the networking library with the app's version and a clock, which is passed as a
 * function, and reads a queue's length.
 */
#include "game/net/NetBridge.h"

#include "game/core/debug/Debugger.h"
#include "game/net/NetUtil.h"

NetBridge::NetBridge()
    : m_NetSdkBridge({.versionName = Debugger::shared().cv,
                      .versionCode = Debugger::shared().cv,
                      .unixTime = NetUtil::GetTimeStamp}) {}

int NetBridge::getHttpSize() const {
    int size = 0;
    m_NetSdkBridge.getTaskLoopQueueSize(NetConfig::HttpName, size);
    return size;
}

/*
 * Gives each key a host object under one common parent, both made when first needed. Ending a key
 * destroys its host and the routines on it.
 */
#include "game/core/CoroutineManager.h"

#include "engine/object/World.h"

int CoroutineManager::CreateCoroutine(CoroutineManagerType key, Routine routine) {
    Ref<CoroutineScript>& host = hosts_[key];
    if (!host) {
        if (!parent_) parent_ = Game::current().world().addObject("Time Parent");
        host = parent_->addChild("Time Script").add<CoroutineScript>();
    }
    return host->CreateCoroutine(std::move(routine));
}

void CoroutineManager::DestroyCoroutine(CoroutineManagerType key) {
    // The entry is emptied first, so the next routine under this key gets a new host. A key
    // without a host is left alone.
    if (const Ref<CoroutineScript> host = std::exchange(hosts_[key], nullptr)) host->DestroyCoroutine();
}

void CoroutineManager::DestroyCoroutine(std::span<const CoroutineManagerType> keys) {
    for (CoroutineManagerType key : keys) DestroyCoroutine(key);
}

void CoroutineManager::DestroyAllCoroutine() {
    for (const auto& [key, host] : std::exchange(hosts_, {}))
        if (host) host->DestroyCoroutine();
}

/*
 * Answers reads from a cache in memory and passes each change to all back ends. The cache has one
 * map per kind of value, chosen by the variant's index, so a getter finds only values of its own
 * kind. Syncing joins the two sides, at the start, at the end and whenever a back end comes or
 * goes.
 */
#include "game/save/storage/PersistencyService.h"

#include "game/save/storage/PlayerPrefsAdapter.h"

PersistencyService::PersistencyService() : adapters{std::make_shared<PlayerPrefsAdapter>()} {}

void PersistencyService::AddDatabase(std::shared_ptr<IDataStoreAdapter> backEnd) {
    if (std::find(adapters.begin(), adapters.end(), backEnd) != adapters.end()) return;
    adapters.push_back(std::move(backEnd));
    SyncDatabases();
}

void PersistencyService::RemoveDatabase(const std::shared_ptr<IDataStoreAdapter>& backEnd) {
    if (std::erase(adapters, backEnd)) SyncDatabases();
}

// What the cache holds wins over the back ends. Among these the earlier one wins: if the first has
// 5 under a key new to the cache and the second 7, Set writes the 5 to both before the second is
// read.
void PersistencyService::SyncDatabases() {
    for (auto& adapter : adapters) {
        for (const auto& ofKind : localCache)
            for (const auto& [key, value] : ofKind) adapter->Set(key, value);
        adapter->PersistData();
    }
    // Goes over a copy, because Set calls listeners, and one that adds or removes a back end would
    // invalidate the iteration.
    for (auto& adapter : std::vector(adapters))
        for (const std::string& key : adapter->GetKeys())
            if (std::optional<PersistentValue> value = adapter->Get(key)) Set(key, *value, false);
}

void PersistencyService::Set(const std::string& key, const PersistentValue& value, bool flush) {
    // Touches the map of this kind only; a value of another kind under the same key stays in the
    // cache.
    localCache[value.index()].insert_or_assign(key, value);
    for (auto& adapter : adapters) adapter->Set(key, value);
    if (flush) PersistData();
    Broadcaster.FireListeners(key, value);
}

void PersistencyService::Remove(const std::string& key) {
    for (auto& ofKind : localCache) ofKind.erase(key);
    for (auto& adapter : adapters) adapter->Remove(key);
}

void PersistencyService::DeleteAll() {
    for (auto& ofKind : localCache) ofKind.clear();
    for (auto& adapter : adapters) adapter->DeleteAll();
}

// A key held under two kinds is listed twice.
std::vector<std::string> PersistencyService::GetKeys() const {
    std::vector<std::string> keys;
    for (const auto& ofKind : localCache)
        for (const auto& [key, value] : ofKind) keys.push_back(key);
    return keys;
}

void PersistencyService::PersistData() {
    for (auto& adapter : adapters) adapter->PersistData();
}

bool PersistencyService::HasKey(std::string_view key) const {
    return std::any_of(localCache.begin(), localCache.end(), [&](const auto& ofKind) { return ofKind.contains(key); });
}

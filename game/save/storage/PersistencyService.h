// Keeps small settings and counters by key and kind of value: all in memory for reading, each change stored at once by
// the back ends, from which they come back at the next start.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <variant>

#include "game/core/framework/EventDispatcher.h"
#include "game/core/framework/ServiceLocator.h"
#include "game/save/storage/IPersistencyService.h"

using PersistentValue = std::variant<int, int64_t, float, std::string, bool>;

// A place that keeps the values for the next run.
class IDataStoreAdapter {
public:
    virtual ~IDataStoreAdapter() = default;
    virtual void Set(const std::string& key, const PersistentValue& value) = 0;
    virtual std::optional<PersistentValue> Get(const std::string& key) const = 0;
    virtual void Remove(const std::string& key) = 0;
    virtual void DeleteAll() = 0;
    virtual std::vector<std::string> GetKeys() const = 0;
    virtual void PersistData() {}  // what was set outlives a power failure, too
};

class PersistencyService : public AbstractService, public IPersistencyService {
public:
    PersistencyService();  // over the preferences of this device
    explicit PersistencyService(std::vector<std::shared_ptr<IDataStoreAdapter>> backEndDBs)
        : adapters(std::move(backEndDBs)) {}

    void Awake() override { SyncDatabases(); }
    void Destroy() override { SyncDatabases(); }
    void AddDatabase(std::shared_ptr<IDataStoreAdapter> backEnd);
    void RemoveDatabase(const std::shared_ptr<IDataStoreAdapter>& backEnd);
    // Everything held here goes to the back ends, then what they have comes here.
    void SyncDatabases();

    void SetFloat(const std::string& key, float value, bool flush) override { Set(key, value, flush); }
    void SetLong(const std::string& key, int64_t value, bool flush) override { Set(key, value, flush); }
    void SetInt(const std::string& key, int value, bool flush) override { Set(key, value, flush); }
    void SetString(const std::string& key, const std::string& value, bool flush) override { Set(key, value, flush); }
    void SetBool(const std::string& key, bool value, bool flush) override { Set(key, value, flush); }
    void Remove(const std::string& key) override;
    void DeleteAll() override;  // all preferences of this device, those that others stored too
    std::vector<std::string> GetKeys() const override;
    void PersistData() override;

    bool HasKey(std::string_view key) const override;
    float GetFloat(std::string_view key, float missing) const override { return Get(key, missing); }
    int64_t GetLong(std::string_view key, int64_t missing) const override { return Get(key, missing); }
    int GetInt(std::string_view key, int missing) const override { return Get(key, missing); }
    std::string GetString(std::string_view key, std::string_view missing) const override {
        return Get(key, std::string(missing));
    }
    bool GetBool(std::string_view key, bool missing) const override { return Get(key, missing); }

    // Told of each change of their key.
    EventBroadcaster<std::string, PersistentValue> Broadcaster;

private:
    void Set(const std::string& key, const PersistentValue& value, bool flush);
    template <class T>
    T Get(std::string_view key, T missing) const {
        const auto& ofKind = localCache[PersistentValue(missing).index()];
        auto found = ofKind.find(key);
        return found == ofKind.end() ? missing : std::get<T>(found->second);
    }

    std::array<std::map<std::string, PersistentValue, std::less<>>, std::variant_size_v<PersistentValue>> localCache;
    std::vector<std::shared_ptr<IDataStoreAdapter>> adapters;
};

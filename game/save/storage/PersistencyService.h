// Keeps small settings and counters by key and kind of value.
#pragma once

#include <any>
#include <map>

#include "engine/host/Log.h"
#include "game/core/ServiceLocator.h"
#include "game/save/storage/IPersistencyService.h"

class PersistencyService : public AbstractService, public IPersistencyService {
public:
    void Start() override { UNBUILT("small settings are forgotten when the program ends"); }

    void SetFloat(const std::string& key, float value, bool) override { values[key] = value; }
    void SetLong(const std::string& key, int64_t value, bool) override { values[key] = value; }
    void SetInt(const std::string& key, int value, bool) override { values[key] = value; }
    void SetString(const std::string& key, const std::string& value, bool) override { values[key] = value; }
    void SetBool(const std::string& key, bool value, bool) override { values[key] = value; }
    void Remove(const std::string& key) override { values.erase(key); }
    void DeleteAll() override { values.clear(); }
    std::vector<std::string> GetKeys() const override {
        std::vector<std::string> keys;
        for (const auto& [key, value] : values) keys.push_back(key);
        return keys;
    }
    void PersistData() override {}

    bool HasKey(std::string_view key) const override { return values.find(key) != values.end(); }
    float GetFloat(std::string_view key, float missing) const override { return Get(key, missing); }
    int64_t GetLong(std::string_view key, int64_t missing) const override { return Get(key, missing); }
    int GetInt(std::string_view key, int missing) const override { return Get(key, missing); }
    std::string GetString(std::string_view key, std::string_view missing) const override {
        return Get(key, std::string(missing));
    }
    bool GetBool(std::string_view key, bool missing) const override { return Get(key, missing); }

private:
    template <class T> T Get(std::string_view key, T missing) const {
        auto found = values.find(key);
        const T* value = found == values.end() ? nullptr : std::any_cast<T>(&found->second);
        return value ? *value : missing;
    }
    std::map<std::string, std::any, std::less<>> values;
};

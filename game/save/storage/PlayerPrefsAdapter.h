// Keeps the values of the persistency service in the preferences of this device, with lists of the keys that are its
// own, one for each kind of value.
#pragma once

#include "game/save/storage/PersistencyService.h"

class PlayerPrefsAdapter : public IDataStoreAdapter {
public:
    PlayerPrefsAdapter();

    void Set(const std::string& key, const PersistentValue& value) override;
    std::optional<PersistentValue> Get(const std::string& key) const override;
    void Remove(const std::string& key) override;
    void DeleteAll() override;
    std::vector<std::string> GetKeys() const override;
    void PersistData() override;

private:
    struct Key {
        std::string text;
        size_t kind;  // of the value, as the variant counts them
    };
    void SetValue(const std::string& key, const PersistentValue& value);
    void ReadKeys();
    void WriteKeys(size_t kind) const;

    std::vector<Key> keys;  // as they first came
};

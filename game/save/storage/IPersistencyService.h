// Small settings and counters outside the save files, by key and kind of value. Reached as TvServices::GetDB().
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

class IPersistencyService {
public:
    virtual ~IPersistencyService() = default;

    // With `flush`, the value is on the disk when the call ends.
    virtual void SetFloat(const std::string& key, float value, bool flush) = 0;
    virtual void SetLong(const std::string& key, int64_t value, bool flush) = 0;
    virtual void SetInt(const std::string& key, int value, bool flush) = 0;
    virtual void SetString(const std::string& key, const std::string& value, bool flush) = 0;
    virtual void SetBool(const std::string& key, bool value, bool flush) = 0;
    virtual void Remove(const std::string& key) = 0;
    virtual void DeleteAll() = 0;
    virtual std::vector<std::string> GetKeys() const = 0;
    virtual void PersistData() = 0;

    virtual bool HasKey(std::string_view key) const = 0;  // of whichever kind
    // A key that holds another kind of value is missing.
    virtual float GetFloat(std::string_view key, float missing) const = 0;
    virtual int64_t GetLong(std::string_view key, int64_t missing) const = 0;
    virtual int GetInt(std::string_view key, int missing) const = 0;
    virtual std::string GetString(std::string_view key, std::string_view missing) const = 0;
    virtual bool GetBool(std::string_view key, bool missing) const = 0;
};

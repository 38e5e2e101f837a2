// Named groups of settings, filled at the start. The game reads "kssettingsctx", mostly through KessaryAppConfig.
#pragma once

#include <any>
#include <map>
#include <string>
#include <string_view>

class Context {
public:
    static Context* GetInstance();
    static void Destroy();  // the next use starts an empty one

    // Keeps what a context of that name holds, unless it is to be overridden.
    void CreateContext(const std::string& name, bool forceOverride = false);
    bool HasContext(std::string_view name) const { return contexts.find(name) != contexts.end(); }

    // Never creates a context; a present value is replaced only when asked to.
    void PutData(std::string_view name, const std::string& key, std::any value, bool updateIfExists);
    void RemoveData(std::string_view name, std::string_view key);
    bool ContainsData(std::string_view name, std::string_view key) const { return Find(name, key) != nullptr; }
    // The default when there is no such value, or one of another kind.
    template <class T>
    T GetData(std::string_view name, std::string_view key, T missing = {}) const {
        const std::any* value = Find(name, key);
        const T* typed = value ? std::any_cast<T>(value) : nullptr;
        return typed ? *typed : missing;
    }

private:
    using Values = std::map<std::string, std::any, std::less<>>;
    const std::any* Find(std::string_view name, std::string_view key) const;

    std::map<std::string, Values, std::less<>> contexts;
};

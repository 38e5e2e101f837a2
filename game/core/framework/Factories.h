// Things by key, and factories of them by name.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

// Keeps shared objects by key in factories, and the factories by name in one container for the
// whole program. A factory must be initialized before it takes objects; SingletonFactory does this
// and fills itself from its source in one call. Objects and factories are held by shared pointers,
// so whoever got one can keep it after its removal.
class IFactory {
public:
    virtual ~IFactory() = default;
    virtual bool Init(bool storeAsSingleton) = 0;
    virtual bool Destroy() = 0;
    virtual bool IsInitialized() const = 0;
};

// The first thing that is added under a key stays. Before Init it holds nothing.
template <class K, class V>
class AbstractFactory : public IFactory {
public:
    // Also empties a factory that was in use, so a second Init starts over.
    bool Init(bool) override {
        factoryDataMap.clear();
        return initialized = true;
    }
    bool Destroy() override { return true; }
    bool IsInitialized() const override { return initialized; }

    // Before Init the object is dropped without a word. Under a key already taken, emplace changes
    // nothing.
    void Add(const K& key, std::shared_ptr<V> object) {
        if (initialized) factoryDataMap.emplace(key, std::move(object));
    }
    // Null when the key is unknown.
    std::shared_ptr<V> Get(const K& key) const {
        auto found = factoryDataMap.find(key);
        return found == factoryDataMap.end() ? nullptr : found->second;
    }
    void Remove(const K& key) { factoryDataMap.erase(key); }
    bool Contains(const K& key) const { return factoryDataMap.contains(key); }
    int Count() const { return int(factoryDataMap.size()); }

private:
    std::map<K, std::shared_ptr<V>> factoryDataMap;
    bool initialized = false;
};

// Something that knows the key under which SingletonFactory files it.
class ISingletonInstance {
public:
    virtual ~ISingletonInstance() = default;
    virtual std::string GetSingletonKey() const = 0;
};

template <class V>
class IFactoryInitalizer {
public:
    virtual ~IFactoryInitalizer() = default;
    virtual void Init() = 0;
    virtual std::vector<std::shared_ptr<V>> GetAllData() = 0;
};

// Begins with all that its source has.
class SingletonFactory : public AbstractFactory<std::string, ISingletonInstance> {
public:
    using Source = IFactoryInitalizer<ISingletonInstance>;
    // The source must not be null, as InitFromSource uses it unchecked.
    explicit SingletonFactory(std::shared_ptr<Source> source) : initializer(std::move(source)) {}
    bool InitFromSource(bool storeAsSingleton) {
        // Has to come before the loop: Add ignores everything until then, and a later Init would
        // clear what was added. If two objects share a key, the first in the source's list stays.
        Init(storeAsSingleton);
        for (auto& each : initializer->GetAllData()) Add(each->GetSingletonKey(), each);
        return true;
    }

private:
    std::shared_ptr<Source> initializer;
};

class FactoryContainer {
public:
    static bool Register(const std::string& key, std::shared_ptr<IFactory> factory, bool replaces = true) {
        // False means that nothing changed: no name, no factory, or a name already taken that may
        // not be replaced. By default the newer factory wins, and the older one is released
        // without its Destroy being called.
        if (key.empty() || !factory || (!replaces && factoryMap.contains(key))) return false;
        factoryMap[key] = std::move(factory);
        return true;
    }
    static std::shared_ptr<IFactory> Get(const std::string& key) {
        auto found = factoryMap.find(key);
        return found == factoryMap.end() ? nullptr : found->second;
    }
    static std::shared_ptr<IFactory> Remove(const std::string& key, bool destroys = false) {
        // Held here so that it outlives its entry and can be handed to the caller; null when there
        // was none.
        std::shared_ptr<IFactory> removed = Get(key);
        if (removed && destroys) removed->Destroy();
        factoryMap.erase(key);
        return removed;
    }
    // Releases the factories without calling Destroy on them.
    static void Clear() { factoryMap.clear(); }
    static int Size() { return int(factoryMap.size()); }

private:
    static inline std::map<std::string, std::shared_ptr<IFactory>> factoryMap;
};

// The game's dictionary. A missing key reads as the default value, and the entries keep a fixed order: that in which
// they came, where a new entry takes the place that was freed last. Weighted picks and screens rely on this order.
//
//     UberDictionary<std::string, std::unique_ptr<LootTable>> tables("tables", "LootTable");
//     if (LootTable* table = tables["Chest"]) …       // owned records and references read as plain pointers
//     for (auto [name, table] : tables) …
//
// Values keep their addresses while they are held. Walk a copy of the keys when the loop changes the dictionary.
#pragma once

#include <deque>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/scene/Enumeration.h"
#include "engine/scene/Ref.h"
#include "game/core/DebugTool.h"
#include "game/devtools/DEBUG.h"

template <class Key>
struct DictionaryHash : std::hash<Key> {};
template <class T>
struct DictionaryHash<Ref<T>> {
    size_t operator()(const Ref<T>& key) const { return key.Hash(); }
};
template <>
struct DictionaryHash<std::string> {
    using is_transparent = void;
    size_t operator()(std::string_view key) const { return std::hash<std::string_view>()(key); }
};

// What reading a value gives: owned records and references as pointers, small values by copy.
template <class V>
struct DictionaryRead {
    using Type = std::conditional_t<std::is_trivially_copyable_v<V>, V, const V&>;
    static Type From(const V& value) { return value; }
};
template <class T>
struct DictionaryRead<std::unique_ptr<T>> {
    using Type = T*;
    static Type From(const std::unique_ptr<T>& value) { return value.get(); }
};
template <class T>
struct DictionaryRead<Ref<T>> {
    using Type = T*;
    static Type From(const Ref<T>& value) { return value.Get(); }
};

template <class Key, class Value>
class UberDictionary {
    using Entry = std::optional<std::pair<const Key, Value>>;
    using Sought = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, const Key&>;

    template <class Entries, class V>
    class Walk {
    public:
        Walk(Entries& entries, size_t at) : entries(&entries), at(at) { SkipFreed(); }
        std::pair<const Key&, V&> operator*() const { return {(*entries)[at]->first, (*entries)[at]->second}; }
        Walk& operator++() {
            ++at;
            SkipFreed();
            return *this;
        }
        bool operator!=(std::default_sentinel_t) const { return at < entries->size(); }

    private:
        void SkipFreed() {
            while (at < entries->size() && !(*entries)[at]) ++at;
        }
        Entries* entries;
        size_t at;
    };

public:
    // Both texts appear only in the message about a repeated key.
    explicit UberDictionary(std::string nameForDebugging = {}, std::string locationForDebugging = {})
        : name(std::move(nameForDebugging)), location(std::move(locationForDebugging)) {}

    typename DictionaryRead<Value>::Type operator[](Sought key) const {
        static const Value missing{};
        const Value* found = Find(key);
        return DictionaryRead<Value>::From(found ? *found : missing);
    }
    bool ContainsKey(Sought key) const { return places.find(key) != places.end(); }
    // The held value itself, to change it; none when the key is missing.
    Value* Find(Sought key) {
        auto found = places.find(key);
        return found == places.end() ? nullptr : &entries[found->second]->second;
    }
    const Value* Find(Sought key) const { return const_cast<UberDictionary*>(this)->Find(key); }

    // Throws when the key is there already, and changes nothing then.
    void Add(Key key, Value value) {
        if (ContainsKey(key)) {
            if (!DEBUG::CheckForMissingOrDupedKeys)
                throw std::invalid_argument("this key is in the dictionary already: " + TextOf(key));
            DebugTool::LogError("Trying to add Duplicate Key: {0} In dictionary: {1} [{2}]", TextOf(key), name,
                                location);
            return;
        }
        Insert(std::move(key), std::move(value));
    }
    // Replaces the value of a present key, which keeps its place.
    void Set(Key key, Value value) {
        if (Value* held = Find(key))
            *held = std::move(value);
        else
            Insert(std::move(key), std::move(value));
    }
    // The held value, first made as its default when the key is missing.
    Value& GetOrAdd(const Key& key) {
        if (Value* held = Find(key)) return *held;
        return Insert(key, Value{});
    }
    bool Remove(Sought key) {
        auto found = places.find(key);
        if (found == places.end()) return false;
        uint32_t place = found->second;
        places.erase(found);
        freed.push_back(place);
        entries[place].reset();
        return true;
    }
    void Clear() {
        places.clear();
        freed.clear();
        entries.clear();
    }

    int Count() const { return int(places.size()); }
    std::vector<Key> Keys() const {
        std::vector<Key> keys;
        for (auto [key, value] : *this) keys.push_back(key);
        return keys;
    }
    auto Values() const {
        std::vector<std::decay_t<typename DictionaryRead<Value>::Type>> values;
        for (auto [key, value] : *this) values.push_back(DictionaryRead<Value>::From(value));
        return values;
    }
    std::vector<std::string> GetKeysAsStrings() const {
        std::vector<std::string> texts;
        for (auto [key, value] : *this) texts.push_back(TextOf(key));
        return texts;
    }

    auto begin() { return Walk<std::deque<Entry>, Value>(entries, 0); }
    auto begin() const { return Walk<const std::deque<Entry>, const Value>(entries, 0); }
    std::default_sentinel_t end() const { return {}; }

private:
    Value& Insert(Key key, Value value) {
        uint32_t place = uint32_t(entries.size());
        if (freed.empty())
            entries.emplace_back();
        else {
            place = freed.back();
            freed.pop_back();
        }
        places.emplace(key, place);
        return entries[place].emplace(std::move(key), std::move(value)).second;
    }
    static std::string TextOf(const Key& key) {
        if constexpr (Enumeration<Key>)
            return ToText(key);
        else if constexpr (fmt::is_formattable<Key>::value && !std::is_pointer_v<Key>)
            return fmt::format("{}", key);
        else
            return "(object)";
    }

    std::string name, location;
    std::deque<Entry> entries;    // holes where one was removed
    std::vector<uint32_t> freed;  // the last one is taken first
    std::unordered_map<Key, uint32_t, DictionaryHash<Key>, std::equal_to<>> places;
};

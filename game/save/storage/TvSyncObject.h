// The keyed save dictionary: text keys to plain values and nested dictionaries, in the order in which the keys first
// came. Each save file is one, stored as its JSON text; each save record has a form made of them.
//
//     TvSyncObject file;
//     file.SetValue(0, 3);            // a number as key stands for its decimal text
//     file.SetValue("name", "Fern");
//     int count = file.GetInt(0);     // a missing key gives 0, false, "" or an empty dictionary
//
// Values are ints, floats, bools, texts, dictionaries, and lists where a text from outside holds some. Whole numbers of
// 64 bits are kept as their decimal text. Copying copies all that is nested; GetSyncObjectReference shares it.
#pragma once

#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/scene/Enumeration.h"

// A stored value is of a kind that can't be what was asked for.
class SyncConversionError : public std::runtime_error {
    using runtime_error::runtime_error;
};

class SyncMap;
struct SyncList;
using SyncValue =
    std::variant<std::nullptr_t, int, float, bool, std::string, std::shared_ptr<SyncMap>, std::shared_ptr<SyncList>>;

// What the dictionary is made of: entries in order, found by their keys. None is ever removed alone.
class SyncMap {
public:
    struct Entry {
        std::string key;
        SyncValue value;
    };
    const SyncValue* Find(std::string_view key) const;
    void Set(std::string_view key, SyncValue value);  // a present key keeps its place
    void Add(std::string_view key, SyncValue value) { entries.push_back({std::string(key), std::move(value)}); }
    void Reserve(size_t count) { entries.reserve(count); }
    const std::vector<Entry>& Entries() const { return entries; }
    std::shared_ptr<SyncMap> Copy() const;  // with all that is nested

private:
    uint32_t& PlaceOf(std::string_view key) const;  // in `places`: the entry's, or a free one
    void Index() const;

    std::vector<Entry> entries;
    // Finds them by the keys' hashes once there are many: 0 is free, else the entry's number + 1. Made when it is
    // needed.
    mutable std::vector<uint32_t> places;
    mutable uint32_t indexed = 0;
};

struct SyncList : std::vector<SyncValue> {};

// A key given as a text or a number.
class SyncKey {
public:
    SyncKey(int number);
    template <class E>
    requires std::is_enum_v<E> SyncKey(E key) : SyncKey(int(key)) {}
    SyncKey(std::string_view text) : text(text) {}
    SyncKey(const std::string& text) : text(text) {}
    SyncKey(const char* text) : text(text) {}
    SyncKey(const SyncKey&) = delete;
    operator std::string_view() const { return text; }

private:
    char digits[12];
    std::string_view text;
};

class TvSyncObject {
public:
    TvSyncObject() : data(std::make_shared<SyncMap>()) {}
    explicit TvSyncObject(std::string_view json) : TvSyncObject() { ReadFromJson(json); }
    TvSyncObject(const TvSyncObject& other) : data(other.data->Copy()) {}
    TvSyncObject(TvSyncObject&&) noexcept = default;
    TvSyncObject& operator=(TvSyncObject other) noexcept {
        data = std::move(other.data);
        return *this;
    }
    void Copy(const TvSyncObject& from) { *this = from; }

    // ---- the whole ----

    // Empty afterwards, and false, when the text is no JSON object.
    bool ReadFromJson(std::string_view json);
    std::string WriteToJson() const;
    // Merges the other into this one: nested dictionaries entry by entry, an empty one empties what it meets.
    void ApplyPatch(const TvSyncObject& patch);
    std::vector<std::string> GetKeys() const;
    std::vector<std::string> GetStrings() const;  // each value as text
    const std::vector<SyncMap::Entry>& Entries() const { return data->Entries(); }
    int GetCount() const { return int(data->Entries().size()); }
    bool IsEmpty() const { return data->Entries().empty(); }
    void Clear() { data = std::make_shared<SyncMap>(); }
    void Reserve(size_t count) { data->Reserve(count); }

    // ---- reading; a missing key gives the default, a wrong kind throws SyncConversionError ----

    bool ContainsKey(const SyncKey& key) const { return data->Find(key); }
    const SyncValue* Find(const SyncKey& key) const { return data->Find(key); }
    // Exactly that kind; an enumeration also as a number or the name of a member.
    template <class T>
    T GetValue(const SyncKey& key) const;
    int GetInt(const SyncKey& key) const;      // also from a float, halves to the even one, a bool or a decimal text
    float GetFloat(const SyncKey& key) const;  // likewise
    bool GetBool(const SyncKey& key) const { return GetValue<bool>(key); }
    // These never throw: what isn't such a number gives 0, and every value has a text.
    int64_t GetLong(const SyncKey& key) const;
    uint64_t GetULong(const SyncKey& key) const;
    std::string GetString(const SyncKey& key) const;

    // ---- nested dictionaries; a value of another kind is logged and reads as an empty one ----

    TvSyncObject GetSyncObject(const SyncKey& key) const { return TvSyncObject(Nested(key)->Copy()); }
    // Writing through it changes this one, unless the key was missing.
    TvSyncObject GetSyncObjectReference(const SyncKey& key) const { return TvSyncObject(Nested(key)); }
    // The nested dictionaries among the entries, shared and in order.
    std::vector<TvSyncObject> GetUnorderedList() const;

    // ---- writing ----

    void SetValue(const SyncKey& key, SyncValue value) { data->Set(key, std::move(value)); }
    template <class Text>
    requires std::convertible_to<const Text&, std::string_view>
    void SetValue(const SyncKey& key, const Text& value) { data->Set(key, std::string(std::string_view(value))); }
    template <Enumeration E>
    void SetValue(const SyncKey& key, E value) {
        data->Set(key, ToText(value));
    }
    // For a key that isn't there yet: spares the look.
    template <class Value>
    void AddValue(const SyncKey& key, Value&& value) {
        data->Add(key, std::forward<Value>(value));
    }
    void AddValue(const SyncKey& key, TvSyncObject&& value) { data->Add(key, std::move(value.data)); }
    // Its entries are copied, what is nested in them is shared.
    void SetValue(const SyncKey& key, const TvSyncObject& value) {
        data->Set(key, std::make_shared<SyncMap>(*value.data));
    }
    void SetValue(const SyncKey& key, TvSyncObject&& value);
    // At a path of number keys; what is missing on the way is made.
    void InsertValue(SyncValue value, const std::vector<int>& path);
    void InsertValue(TvSyncObject value, const std::vector<int>& path) { InsertValue(std::move(value.data), path); }

private:
    explicit TvSyncObject(std::shared_ptr<SyncMap> data) : data(std::move(data)) {}
    std::shared_ptr<SyncMap> Nested(const SyncKey& key) const;
    [[noreturn]] static void Mismatch(std::string_view key, const SyncValue& value, std::string_view wanted);

    std::shared_ptr<SyncMap> data;
};

template <class T>
T TvSyncObject::GetValue(const SyncKey& key) const {
    const SyncValue* value = data->Find(key);
    if (!value || std::holds_alternative<std::nullptr_t>(*value)) return T{};
    if constexpr (Enumeration<T>) {
        if (const int* number = std::get_if<int>(value)) return T(*number);
        const std::string* name = std::get_if<std::string>(value);
        if (std::optional<int> member = name ? NamesOf(T{}).Parse(*name) : std::nullopt) return T(*member);
        Mismatch(key, *value, "a member of the enumeration");
    } else {
        if (const T* held = std::get_if<T>(value)) return *held;
        Mismatch(key, *value, std::is_same_v<T, bool> ? "true or false" : "of the wanted kind");
    }
}

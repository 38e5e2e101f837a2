// Save records hold what a feature keeps of its state. Each lists once how its fields stand in the save, and the list
// serves both ways:
//
//     struct SaveData_Goal {                                   // in the header
//         std::string m_localID;
//         int m_timesDoneSoFar = 0;
//         std::optional<SaveData_Timer> m_timer;
//         static const SaveFields<SaveData_Goal> fields;
//     };
//
//     SAVE_FIELDS(SaveData_Goal,                               // in the source
//                 Key(0, &R::m_localID), Key(1, &R::m_timesDoneSoFar), Key(4, &R::m_timer))
//
//     TvSyncObject stored = SaveData_Goal::fields.Export(goal);
//     SaveData_Goal::fields.Import(goal, stored);
//
// A record that is a save file of its own derives from SaveFile<SaveData_X>, so that the save facade can take it.
//
// What a record doesn't know comes back as it was where it has a place for it, `TvSyncObject others`: the keys of later
// versions, and those that features keep there (Shares.h).
//
// What a field's type makes of it:
//
//     type                              is stored as                     without its key reads as
//     int, float, bool, text            itself                           0, false, ""
//     int64_t, uint64_t                 decimal text                     0
//     enumeration                       number (ByName: name)            member 0
//     Vec3                              dictionary "x", "y", "z"         the zero vector
//     record                            dictionary                       a new record
//     TimeStamp, Timer, RangeF          their records                    as constructed
//     optional or shared_ptr of these   left out when absent             what it was constructed as
//     vector of these                   dictionary "0", "1", …           an empty list
//     UberDictionary by text            dictionary                       an empty one
//
// Enumerations inside lists are stored by name. An empty dictionary counts as an absent record. A stored value of the
// wrong kind throws SyncConversionError with the path of keys to it; whoever reads the file catches it.
#pragma once

#include <functional>
#include <initializer_list>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/scene/Vector.h"
#include "game/save/storage/TvSyncObject.h"

template <class R>
class SaveFields;

template <class V>
concept SaveRecord = requires {
    { V::fields } -> std::same_as<const SaveFields<V>&>;
};

namespace SaveForm {

template <class V>
struct ListOf {
    using Element = void;
};
template <class E>
struct ListOf<std::vector<E>> {
    using Element = E;
};
template <class V>
constexpr bool isList = !std::is_void_v<typename ListOf<V>::Element>;

template <class V>
struct Maybe {
    using Held = void;
};
template <class T>
struct Maybe<std::optional<T>> {
    using Held = T;
};
template <class T>
struct Maybe<std::shared_ptr<T>> {
    using Held = T;
};
template <class V>
constexpr bool isMaybe = !std::is_void_v<typename Maybe<V>::Held>;

template <class V>
concept Dictionary = requires(V& value) {
    value.GetKeysAsStrings();
};

// A live value that has a record, such as TimeStamp.
template <class V>
concept Recorded = requires(const V& value) {
    V(value.GetSaveDataObject());
};

template <class E>
const auto& RecordIn(const E& element) {
    if constexpr (isMaybe<E>)
        return *element;
    else
        return element;
}

inline bool Has(const TvSyncObject& from, const SyncKey& key) {
    const SyncValue* value = from.Find(key);
    return value && !std::holds_alternative<std::nullptr_t>(*value);
}
// Reads what is nested under a key, so that an error tells the way to it.
template <class Read>
void Inside(const TvSyncObject& from, const SyncKey& key, Read&& read) {
    TvSyncObject nested = from.GetSyncObjectReference(key);
    try {
        read(nested);
    } catch (const SyncConversionError& error) {
        throw SyncConversionError(fmt::format("{}/{}", std::string_view(key), error.what()));
    }
}

template <class V>
void Put(TvSyncObject& to, const SyncKey& key, const V& value);
template <class V>
void Take(const TvSyncObject& from, const SyncKey& key, V& value);

template <class E>
void PutElement(TvSyncObject& to, const SyncKey& key, const E& element) {
    if constexpr (Enumeration<E>)
        to.SetValue(key, element);
    else
        Put(to, key, element);
}

template <class V>
void Put(TvSyncObject& to, const SyncKey& key, const V& value) {
    if constexpr (SaveRecord<V>) {
        to.AddValue(key, V::fields.Export(value));
    } else if constexpr (Recorded<V>) {
        Put(to, key, value.GetSaveDataObject());
    } else if constexpr (isMaybe<V>) {
        if (value) Put(to, key, *value);
    } else if constexpr (isList<V>) {
        TvSyncObject list;
        list.Reserve(value.size());
        int index = 0;
        for (const typename ListOf<V>::Element& element : value) PutElement(list, index++, element);
        to.AddValue(key, std::move(list));
    } else if constexpr (Dictionary<V>) {
        TvSyncObject entries;
        for (const auto& [name, entry] : value) Put(entries, name, entry);
        to.AddValue(key, std::move(entries));
    } else if constexpr (std::is_same_v<V, Vec3>) {
        TvSyncObject vector;
        vector.Reserve(3);
        vector.AddValue("x", value.x);
        vector.AddValue("y", value.y);
        vector.AddValue("z", value.z);
        to.AddValue(key, std::move(vector));
    } else if constexpr (std::is_same_v<V, int64_t> || std::is_same_v<V, uint64_t>) {
        to.AddValue(key, std::to_string(value));
    } else if constexpr (Enumeration<V>) {
        to.AddValue(key, int(value));
    } else {
        to.AddValue(key, value);
    }
}

// The key is there, or counts as an empty dictionary.
template <class V>
void Take(const TvSyncObject& from, const SyncKey& key, V& value) {
    if constexpr (SaveRecord<V>) {
        value = V{};
        Inside(from, key, [&](const TvSyncObject& nested) { V::fields.Import(value, nested); });
    } else if constexpr (Recorded<V>) {
        decltype(value.GetSaveDataObject()) record;
        Take(from, key, record);
        value = V(record);
    } else if constexpr (isMaybe<V>) {
        using Held = typename Maybe<V>::Held;
        value.reset();
        if constexpr (SaveRecord<Held> || Recorded<Held>)
            if (from.GetSyncObjectReference(key).IsEmpty()) return;
        if constexpr (std::is_same_v<V, std::shared_ptr<Held>>)
            value = std::make_shared<Held>();
        else
            value.emplace();
        Take(from, key, *value);
    } else if constexpr (isList<V>) {
        using Element = typename ListOf<V>::Element;
        value.clear();
        Inside(from, key, [&](const TvSyncObject& list) {
            value.reserve(list.GetCount());
            for (int i = 0; i < list.GetCount(); ++i) {
                Element element{};
                if (Has(list, i)) Take(list, i, element);
                value.push_back(std::move(element));
            }
        });
    } else if constexpr (Dictionary<V>) {
        value.Clear();
        Inside(from, key, [&](const TvSyncObject& entries) {
            for (const std::string& name : entries.GetKeys()) Take(entries, name, value.GetOrAdd(name));
        });
    } else if constexpr (std::is_same_v<V, Vec3>) {
        Inside(from, key, [&](const TvSyncObject& vector) {
            value = {vector.GetFloat("x"), vector.GetFloat("y"), vector.GetFloat("z")};
        });
    } else if constexpr (std::is_same_v<V, int64_t>)
        value = from.GetLong(key);
    else if constexpr (std::is_same_v<V, uint64_t>)
        value = from.GetULong(key);
    else if constexpr (std::is_same_v<V, int>)
        value = from.GetInt(key);
    else if constexpr (std::is_same_v<V, float>)
        value = from.GetFloat(key);
    else if constexpr (std::is_same_v<V, std::string>)
        value = from.GetString(key);
    else
        value = from.GetValue<V>(key);
}

}  // namespace SaveForm

// One field under its key, with what is special about it:
//
//     Key(6, &R::m_enemyDirector).When(&R::m_enemyDirector_exists)
template <class R, class V>
class SaveField {
public:
    SaveField(std::string key, V R::*member) : key(std::move(key)), member(member) {}

    // Stored only when the flag is set; reading sets the flag by whether the key is there.
    SaveField&& When(bool R::*flag) && { return when = flag, std::move(*this); }
    // Stored, and read, only when the flag is set, which another field before it has read.
    SaveField&& While(bool R::*flag) && { return only = flag, std::move(*this); }
    // What a missing key reads as.
    SaveField&& Missing(V value) && { return missing = std::move(value), std::move(*this); }
    // An empty list is left out.
    SaveField&& IfAny() && { return ifAny = true, std::move(*this); }
    // An absent record is stored as an empty dictionary.
    SaveField&& Always() && { return always = true, std::move(*this); }
    // An enumeration by the name of its member.
    SaveField&& ByName() && {
        put = [](TvSyncObject& to, const SyncKey& key, const V& value) { to.SetValue(key, ToText(value)); };
        return std::move(*this);
    }
    // A number as its decimal text.
    SaveField&& AsText() && {
        put = [](TvSyncObject& to, const SyncKey& key, const V& value) { to.SetValue(key, std::to_string(value)); };
        return std::move(*this);
    }
    // A list of records under keys of their own: a member of the record, or a function that makes the key of one. One
    // with an empty text as key is left out; of equal keys the last record stays. They are read in the stored order.
    template <class Id>
    SaveField&& KeyedBy(Id id) &&;

private:
    template <class>
    friend class SaveFields;

    void Export(const R& record, TvSyncObject& to) const {
        const V& value = record.*member;
        if ((when && !(record.*when)) || (only && !(record.*only))) return;
        if constexpr (SaveForm::isList<V>)
            if (ifAny && value.empty()) return;
        if constexpr (SaveForm::isMaybe<V>)
            if (!value) {
                if (always) to.SetValue(key, TvSyncObject());
                return;
            }
        put(to, key, value);
    }
    void Import(R& record, const TvSyncObject& from) const {
        if (only && !(record.*only)) return;
        bool there = SaveForm::Has(from, key);
        if (there)
            take(from, key, record.*member);
        else if (missing)
            record.*member = V(*missing);
        else if constexpr (!SaveForm::isMaybe<V>)
            record.*member = V{};
        if constexpr (SaveForm::isMaybe<V>) there = there && record.*member;
        if (when) record.*when = there;
    }

    std::string key;
    V R::*member;
    bool R::*when = nullptr, R::*only = nullptr;
    std::optional<V> missing;
    bool ifAny = false, always = false;
    std::function<void(TvSyncObject&, const SyncKey&, const V&)> put = SaveForm::Put<V>;
    std::function<void(const TvSyncObject&, const SyncKey&, V&)> take = SaveForm::Take<V>;
};

template <class R, class V>
SaveField<R, V> Key(int key, V R::*member) {
    return {std::to_string(key), member};
}
template <class R, class V>
SaveField<R, V> Key(const char* key, V R::*member) {
    return {key, member};
}

// A number that only marks the form and isn't read.
struct Constant {
    int key, value;
};

// Something of its own, at its place among the fields: two functions, each may be none, and the key that they use.
template <class R>
struct Custom {
    std::function<void(const R&, TvSyncObject&)> write;
    std::function<void(R&, const TvSyncObject&)> read;
    std::string key{};
};

// What a component gives and takes by two operations:
//
//     Key(10, &R::GetSaveDataObject, &R::InitFromSaveData)
template <class R, class Get, class V>
Custom<R> Key(int key, Get R::*get, void (R::*set)(const V& saved)) {
    return {[=](const R& part, TvSyncObject& to) { SaveForm::Put(to, key, (part.*get)()); },
            [=](R& part, const TvSyncObject& from) {
                V saved{};
                if (SaveForm::Has(from, key)) SaveForm::Take(from, key, saved);
                (part.*set)(saved);
            },
            std::to_string(key)};
}

// A record that keeps what it doesn't know.
template <class R>
concept KeepsOthers = requires(R record) {
    { record.others } -> std::same_as<TvSyncObject&>;
};

class SaveKeys {
public:
    bool Knows(std::string_view key) const { return keys.contains(key); }
    // What isn't known of a stored record.
    void CarryOthers(const TvSyncObject& from, TvSyncObject& to) const {
        for (const auto& [key, value] : from.Entries())
            if (!Knows(key)) to.SetValue(key, value);
    }

protected:
    std::set<std::string, std::less<>> keys;
};

template <class R>
class SaveFields : public SaveKeys {
public:
    class Entry {
    public:
        template <class V>
        Entry(SaveField<R, V> field) {
            key = field.key;
            auto shared = std::make_shared<const SaveField<R, V>>(std::move(field));
            write = [shared](const R& record, TvSyncObject& to) { shared->Export(record, to); };
            read = [shared](R& record, const TvSyncObject& from) { shared->Import(record, from); };
        }
        Entry(Constant mark)
            : key(std::to_string(mark.key)),
              write([mark](const R&, TvSyncObject& to) { to.SetValue(mark.key, mark.value); }) {}
        Entry(Custom<R> custom)
            : key(std::move(custom.key)), write(std::move(custom.write)), read(std::move(custom.read)) {}

    private:
        friend class SaveFields;
        std::string key;
        std::function<void(const R&, TvSyncObject&)> write;
        std::function<void(R&, const TvSyncObject&)> read;
    };
    SaveFields(std::initializer_list<Entry> entries) : entries(entries) {
        for (const Entry& entry : entries) keys.insert(entry.key);
    }

    // In the order of the list, both of them.
    TvSyncObject Export(const R& record) const {
        TvSyncObject data;
        data.Reserve(entries.size());
        for (const Entry& entry : entries)
            if (entry.write) entry.write(record, data);
        if constexpr (KeepsOthers<R>)
            for (const auto& [key, value] : record.others.Entries()) data.AddValue(key, value);
        return data;
    }
    void Import(R& record, const TvSyncObject& data) const {
        for (const Entry& entry : entries)
            if (entry.read) entry.read(record, data);
        if constexpr (KeepsOthers<R>) CarryOthers(data, record.others = {});
    }

private:
    std::vector<Entry> entries;
};

template <class R, class V>
template <class Id>
SaveField<R, V>&& SaveField<R, V>::KeyedBy(Id id) && {
    using Element = typename SaveForm::ListOf<V>::Element;
    put = [id](TvSyncObject& to, const SyncKey& key, const V& list) {
        TvSyncObject entries;
        entries.Reserve(list.size());
        for (const Element& element : list) {
            const auto& record = SaveForm::RecordIn(element);
            const auto& name = std::invoke(id, record);
            if constexpr (std::is_convertible_v<decltype(name), std::string_view>)
                if (std::string_view(name).empty()) continue;
            entries.SetValue(name, std::decay_t<decltype(record)>::fields.Export(record));
        }
        to.SetValue(key, std::move(entries));
    };
    take = [](const TvSyncObject& from, const SyncKey& key, V& list) {
        list.clear();
        SaveForm::Inside(from, key, [&](const TvSyncObject& entries) {
            list.reserve(entries.GetCount());
            for (const std::string& name : entries.GetKeys())
                if (!entries.GetSyncObjectReference(name).IsEmpty()) SaveForm::Take(entries, name, list.emplace_back());
        });
    };
    return std::move(*this);
}

#define SAVE_FIELDS(Record, ...)                   \
    const SaveFields<Record> Record::fields = [] { \
        using R = Record;                          \
        return SaveFields<R>{__VA_ARGS__};         \
    }();

// What the save facade takes and gives: a record that can be turned into its stored form and back.
class ISyncObject {
public:
    virtual ~ISyncObject() = default;
    virtual TvSyncObject Export() const = 0;
    virtual void Import(const TvSyncObject& syncData) = 0;
    // Nothing that the player could miss.
    virtual bool IsEmpty() const { return false; }
    // Adds what a later version stored in the same file, unless the record has it already.
    virtual void CarryOthers(const TvSyncObject& /*from*/, TvSyncObject& /*to*/) const {}
};

template <class R>
class SaveFile : public ISyncObject {
public:
    TvSyncObject Export() const override { return R::fields.Export(static_cast<const R&>(*this)); }
    void Import(const TvSyncObject& syncData) override { R::fields.Import(static_cast<R&>(*this), syncData); }
    void CarryOthers(const TvSyncObject& from, TvSyncObject& to) const override {
        if constexpr (!KeepsOthers<R>) R::fields.CarryOthers(from, to);
    }
};

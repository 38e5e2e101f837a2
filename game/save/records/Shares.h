// What features keep in a record that several share. Each joins in its own source, under a key of its own:
//
//     static const bool kept = PlayerShares::Keep<SaveData_DailyTask>(66, "daily tasks",
//         [] { return Tasks()->GetSaveDataObject(); },               // may be optional: none has no key
//         [](const SaveData_DailyTask& saved) { Tasks()->Init(saved); });
//     static const bool kept = PlayerShares::Keep(87, "head", &HeadUtils::heads.selected);  // just a value
//
// Without a saved value, as for a new player, `restore` is given a new one. Whatever a save field can be may be kept:
// records, numbers, texts, lists (SaveFields.h).
//
// A feature that fails to build its value keeps the one it saved last. One that fails to restore it begins anew, and
// what it couldn't read stays beside the new value, under "66 damaged". Keys that nobody claims come back as they were.
//
// There is one for each shared record:
//
//     PlayerShares     the player, all islands alike             "_playerData"
//     LevelShares      one island; its functions take the Level  the island's own file
//     TravelShares     journeys, races, passes, head icons       "_TravelData"
//     CollectShares    ingredients, fish                         "_CollectData"
#pragma once

#include "engine/host/Log.h"
#include "game/save/records/SaveFields.h"

class Level;

template <class Record, class... Whose>
class RecordShares {
public:
    template <class V, class Build, class Restore>
    static bool Keep(int key, const char* feature, Build build, Restore restore) {
        auto save = [key, build](TvSyncObject& to, const Whose&... whose) {
            auto value = build(whose...);
            if constexpr (SaveForm::isMaybe<decltype(value)>)
                SaveForm::Put(to, key, value);
            else
                SaveForm::Put(to, key, V(std::move(value)));
        };
        auto load = [key, restore](const TvSyncObject* from, Whose&... whose) {
            V value{};
            if (from && SaveForm::Has(*from, key)) SaveForm::Take(*from, key, value);
            restore(whose..., std::as_const(value));
        };
        const SaveKeys* known = nullptr;
        if constexpr (SaveRecord<V> && !KeepsOthers<V>) known = &V::fields;
        return Add({key, feature, std::move(save), std::move(load), known});
    }
    template <class V>
    static bool Keep(int key, const char* feature, V* value) {
        return Keep<V>(
            key, feature, [value](const Whose&...) { return *value; },
            [value](Whose&..., const V& saved) { *value = saved; });
    }
    // For the core, which fills fields of the record itself. A new player's aren't loaded.
    static bool Join(const char* part, void (*save)(Record&, const Whose&...), void (*load)(const Record&, Whose&...)) {
        Parts().push_back({part, save, load});
        return true;
    }

    // Over what was saved last.
    static void Save(Record& record, const Whose&... whose) {
        for (const Part& part : Parts()) Guard(part.name, [&] { part.save(record, whose...); });
        const TvSyncObject last = std::exchange(record.others, {});
        TvSyncObject& built = record.others;
        for (const auto& [key, value] : last.Entries())
            if (!Claims(key)) built.AddValue(key, value);
        for (Share& share : Shares()) {
            const std::string key = std::to_string(share.key);
            const SyncValue* old = last.Find(key);
            TvSyncObject made;
            if (!Guard(share.feature, [&] { share.save(made, whose...); })) {
                if (old) built.SetValue(key, *old);
                continue;
            }
            if (old && std::exchange(share.isUnread, false)) built.SetValue(key + " damaged", *old);
            for (const auto& entry : made.Entries()) built.SetValue(entry.key, entry.value);
            if (share.record && old && built.ContainsKey(key)) {
                TvSyncObject nested = built.GetSyncObjectReference(key);
                share.record->CarryOthers(last.GetSyncObjectReference(key), nested);
            }
        }
    }
    // None for a new player, or an island that is entered for the first time.
    static void Load(const Record* record, Whose&... whose) {
        if (record)
            for (const Part& part : Parts()) Guard(part.name, [&] { part.load(*record, whose...); });
        for (Share& share : Shares()) {
            const TvSyncObject* saved = record ? &record->others : nullptr;
            share.isUnread = !Guard(share.feature, [&] { share.load(saved, whose...); });
            if (share.isUnread) Guard(share.feature, [&] { share.load(nullptr, whose...); });
        }
    }

    // Only those under some keys, as they are now, and back again: what belongs to something that may return.
    static TvSyncObject Copy(const std::vector<int>& keys, const Whose&... whose) {
        TvSyncObject copy;
        for (const Share& share : Shares())
            if (std::ranges::count(keys, share.key)) Guard(share.feature, [&] { share.save(copy, whose...); });
        return copy;
    }
    static void PutBack(const std::vector<int>& keys, const TvSyncObject& copy, Whose&... whose) {
        for (const Share& share : Shares())
            if (std::ranges::count(keys, share.key) && SaveForm::Has(copy, share.key))
                Guard(share.feature, [&] { share.load(&copy, whose...); });
    }

private:
    struct Part {
        const char* name;
        void (*save)(Record&, const Whose&...);
        void (*load)(const Record&, Whose&...);
    };
    struct Share {
        int key;
        const char* feature;
        std::function<void(TvSyncObject&, const Whose&...)> save;
        std::function<void(const TvSyncObject*, Whose&...)> load;
        const SaveKeys* record = nullptr;  // of a nested record
        bool isUnread = false;
    };
    static std::vector<Part>& Parts() {
        static std::vector<Part> parts;
        return parts;
    }
    // By their keys.
    static std::vector<Share>& Shares() {
        static std::vector<Share> shares;
        return shares;
    }
    static bool Add(Share share) {
        auto& shares = Shares();
        auto place = std::find_if(shares.begin(), shares.end(), [&](auto& each) { return each.key >= share.key; });
        if (place != shares.end() && place->key == share.key)
            throw std::logic_error(
                fmt::format("{} and {} both save under {}", place->feature, share.feature, share.key));
        shares.insert(place, std::move(share));
        return true;
    }
    static bool Claims(std::string_view key) {
        return std::any_of(Shares().begin(), Shares().end(), [&](auto& each) { return SyncKey(each.key) == key; });
    }
};

// A file that is all shares.
template <class Record>
struct SharedFile : SaveFile<Record> {
    TvSyncObject others;
};
struct SaveData_ActivityLevel : SharedFile<SaveData_ActivityLevel> {
    static const SaveFields<SaveData_ActivityLevel> fields;
};
struct SaveData_Collect : SharedFile<SaveData_Collect> {
    static const SaveFields<SaveData_Collect> fields;
};

using PlayerShares = RecordShares<struct SaveData_PlayerData>;
using LevelShares = RecordShares<struct SaveData_Level, Level>;
using TravelShares = RecordShares<SaveData_ActivityLevel>;
using CollectShares = RecordShares<SaveData_Collect>;

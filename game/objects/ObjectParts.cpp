/*
 * Keeps the list of parts that features have joined, and adds, saves and restores them for single
 * board objects. Each entry holds plain functions, so nothing here needs to know a part's class.
 * Restoring answers the values that no part has read; the object keeps these and hands them in
 * again when it is saved.
 */
#include "game/objects/ObjectParts.h"

#include <unordered_map>

#include "engine/host/Log.h"
#include "engine/text/Numbers.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

std::vector<ObjectParts::Entry>& ObjectParts::Entries() {
    // Inside the function, the list is made at the first call, so parts can join from static
    // initialisers in whatever order those run.
    static std::vector<Entry> parts;
    return parts;
}

bool ObjectParts::Join(Entry part) {
    Entries().push_back(part);
    return true;
}

void ObjectParts::AddTo(DrawnObject& object) {
    // The object's definition must be set by now. A part that is there already isn't added twice.
    for (const Entry& part : Entries())
        if (part.which(*object.Definition) && !part.find(object.Object())) part.add(object.Object());
}

// Which parts an object has follows from the classes of its components. Thousands are saved at once, so each mixture of
// classes is looked through only once.
const std::vector<const ObjectParts::Entry*>& ObjectParts::In(const SceneObject& object) {
    using Classes = std::vector<const Description*>;
    struct Hash {
        size_t operator()(const Classes& classes) const {
            size_t hash = 0;
            for (const Description* each : classes) hash = hash * 31 + std::hash<const void*>()(each);
            return hash;
        }
    };
    // The answers point into the list of entries, so all parts must have joined before the first
    // object is saved.
    static std::unordered_map<Classes, std::vector<const Entry*>, Hash> known;
    // Shared between calls to spare an allocation for each object, so only one thread may save at
    // a time.
    static Classes classes;
    classes.clear();
    for (const Component* each : object.Components())
        if (!each->IsDoomed()) classes.push_back(&each->Type());
    auto [place, isNew] = known.try_emplace(classes);
    if (isNew)
        for (const Entry& part : Entries())
            if (part.find(object)) place->second.push_back(&part);
    return place->second;
}

void ObjectParts::Save(const DrawnObject& object, TvSyncObject& to) {
    for (const Entry* part : In(object.Object()))
        Guard(part->name, [&] {
            const TvSyncObject saved = part->save(*part->find(object.Object()));
            // What it couldn't read is still there, and stays.
            for (const auto& [key, value] : saved.Entries())
                if (!to.ContainsKey(key)) to.AddValue(key, value);
        });
}

// Older saves have each of the keys up to 49 on each object, mostly without anything in it.
static bool IsLeftover(const SyncMap::Entry& entry) {
    // A key that isn't a number counts as 50 and is therefore kept.
    if (Numbers::ParseInt(entry.key).value_or(50) > 49) return false;
    if (const auto* map = std::get_if<std::shared_ptr<SyncMap>>(&entry.value)) return (*map)->Entries().empty();
    const SyncValue& value = entry.value;
    return value == SyncValue(0) || value == SyncValue(false) || value == SyncValue(std::string()) ||
           value == SyncValue(nullptr);
}

TvSyncObject ObjectParts::Restore(DrawnObject& object, const TvSyncObject& from) {
    // Only parts whose restoring succeeded count; the keys of one that failed stay among the
    // others.
    std::vector<const SaveKeys*> read;
    for (const Entry& part : Entries())
        if (Component* found = part.find(object.Object()))
            if (Guard(part.name, [&] { part.restore(*found, from); })) read.push_back(part.keys);

    TvSyncObject others;
    for (const SyncMap::Entry& entry : from.Entries()) {
        bool isRead = std::any_of(read.begin(), read.end(), [&](auto* keys) { return keys->Knows(entry.key); });
        if (!isRead && !IsLeftover(entry)) others.AddValue(entry.key, entry.value);
    }
    return others;
}

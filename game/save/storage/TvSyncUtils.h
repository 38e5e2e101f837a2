// Lists inside a save dictionary: a nested dictionary with the entries "0", "1", and so on.
#pragma once

#include "game/save/storage/TvSyncObject.h"

namespace TvSyncUtils {

// Ints, bools, texts, or enumerations, whose names are kept.
template <class T>
TvSyncObject SerializeList(const std::vector<T>& list) {
    TvSyncObject data;
    data.Reserve(list.size());
    int index = 0;
    for (const T& element : list) data.SetValue(index++, element);
    return data;
}

// As many elements as there are entries; one whose number is missing gets its default. Empty when the key is missing.
template <class T>
std::vector<T> TryDeserializeList(const TvSyncObject& syncData, const SyncKey& key) {
    std::vector<T> list;
    if (!syncData.ContainsKey(key)) return list;
    TvSyncObject entries = syncData.GetSyncObjectReference(key);
    for (int i = 0; i < entries.GetCount(); ++i) list.push_back(entries.GetValue<T>(i));
    return list;
}

}  // namespace TvSyncUtils

/*
 * Keeps save entries in their order, converts values on reading and merges one dictionary into
 * another. Reads go through SyncMap::Find and are then converted by the kind the value holds;
 * writes go through Set, which replaces in place or appends. Nested dictionaries are held by
 * shared pointers, so it matters at each step whether a map is copied or shared: a write to a
 * shared one shows in every holder. SyncJson turns the whole into text and back.
 */
#include "game/save/storage/TvSyncObject.h"

#include <bit>
#include <charconv>

#include "engine/host/Log.h"
#include "engine/text/Numbers.h"
#include "game/save/storage/SyncJson.h"

namespace {

constexpr size_t fewEntries = 12;  // up to here a plain search is as fast

// The names are picked by the variant's index, so their order must match the alternatives of
// SyncValue.
const char* KindOf(const SyncValue& value) {
    constexpr const char* kinds[] = {"nothing", "int", "float", "bool", "text", "dictionary", "list"};
    return kinds[value.index()];
}

std::string TextOf(const SyncValue& value) {
    if (std::holds_alternative<std::nullptr_t>(value)) return "";
    if (const auto* text = std::get_if<std::string>(&value)) return *text;
    if (const bool* flag = std::get_if<bool>(&value)) return *flag ? "True" : "False";
    return SyncJson::Write(value);
}

std::shared_ptr<SyncMap> MapIn(const SyncValue& value) {
    const auto* map = std::get_if<std::shared_ptr<SyncMap>>(&value);
    return map ? *map : nullptr;
}

}  // namespace

// ---- entries ----

const SyncValue* SyncMap::Find(std::string_view key) const {
    // Small maps never touch the hash index, so most of the work of building it is spared for
    // short records.
    if (entries.size() <= fewEntries) {
        for (const Entry& entry : entries)
            if (entry.key == key) return &entry.value;
        return nullptr;
    }
    // Add only appends, so the index may lag behind the entries. It catches up here, which means
    // that a lookup can change the mutable fields although it is const.
    if (indexed < entries.size()) Index();
    uint32_t number = PlaceOf(key);
    return number ? &entries[number - 1].value : nullptr;
}

void SyncMap::Set(std::string_view key, SyncValue value) {
    // The cast is allowed because the entry belongs to this map, which isn't const here. Writing
    // in place keeps the entry's number, so the index stays right.
    if (const SyncValue* present = Find(key))
        const_cast<SyncValue&>(*present) = std::move(value);
    else
        Add(key, std::move(value));
}

// Probes from the hash slot onward until it meets the key or a free slot. The mask works only
// because the table's size is a power of two, and the loop ends only because Index leaves free
// slots; the table must not be empty.
uint32_t& SyncMap::PlaceOf(std::string_view key) const {
    uint32_t last = uint32_t(places.size() - 1), place = uint32_t(std::hash<std::string_view>()(key)) & last;
    while (places[place] && entries[places[place] - 1].key != key) place = (place + 1) & last;
    return places[place];
}

// Takes in the entries that came since.
void SyncMap::Index() const {
    // Keeps the table at most half full. The 13th entry makes 64 slots, bit_ceil(52); the 33rd, as
    // 66 > 64, makes 256. New slots are all free, so every entry must be numbered again from 0.
    if (entries.size() * 2 > places.size()) {
        places.assign(std::bit_ceil(entries.size() * 4), 0);
        indexed = 0;
    }
    for (; indexed < entries.size(); ++indexed) PlaceOf(entries[indexed].key) = indexed + 1;
}

std::shared_ptr<SyncMap> SyncMap::Copy() const {
    // This copies the entries and the index, which stays valid since keys and order are the same.
    // Nested maps are still shared until the loop replaces each by its own copy; lists stay
    // shared.
    auto copy = std::make_shared<SyncMap>(*this);
    for (Entry& entry : copy->entries)
        if (auto nested = MapIn(entry.value)) entry.value = nested->Copy();
    return copy;
}

// The longest int, -2147483648, takes 11 characters, and no terminator is needed. The text points
// into this object's own digits, which is why a key can't be copied.
SyncKey::SyncKey(int number) {
    text = {digits, size_t(std::to_chars(digits, digits + sizeof digits, number).ptr - digits)};
}

// ---- reading ----

void TvSyncObject::Mismatch(std::string_view key, const SyncValue& value, std::string_view wanted) {
    throw SyncConversionError(
        fmt::format("{}: the {} \"{}\" isn't {}", key, KindOf(value), TextOf(value).substr(0, 40), wanted));
}

int TvSyncObject::GetInt(const SyncKey& key) const {
    const SyncValue* value = Find(key);
    if (!value || std::holds_alternative<std::nullptr_t>(*value)) return 0;
    if (const int* number = std::get_if<int>(value)) return *number;
    if (const bool* flag = std::get_if<bool>(value)) return *flag;
    // The bound keeps the cast within int. A float beyond it, or NaN, which fails the comparison,
    // ends in Mismatch.
    if (const float* number = std::get_if<float>(value); number && std::abs(*number) < 0x1p31f)
        return int(Numbers::Round(*number));
    const auto* text = std::get_if<std::string>(value);
    if (auto number = text ? Numbers::ParseInt(*text) : std::nullopt) return *number;
    Mismatch(key, *value, "a whole number");
}

float TvSyncObject::GetFloat(const SyncKey& key) const {
    const SyncValue* value = Find(key);
    if (!value || std::holds_alternative<std::nullptr_t>(*value)) return 0;
    if (const float* number = std::get_if<float>(value)) return *number;
    // Beyond 2^24 a float can't hold each whole number: 16777217 reads as 16777216.
    if (const int* number = std::get_if<int>(value)) return float(*number);
    if (const bool* flag = std::get_if<bool>(value)) return *flag;
    const auto* text = std::get_if<std::string>(value);
    if (auto number = text ? Numbers::ParseFloat(*text) : std::nullopt) return *number;
    Mismatch(key, *value, "a number");
}

// Goes by way of the text because 64-bit numbers are stored as texts; a plain int is written out
// and parsed again.
int64_t TvSyncObject::GetLong(const SyncKey& key) const { return Numbers::ParseLong(GetString(key)).value_or(0); }
uint64_t TvSyncObject::GetULong(const SyncKey& key) const { return Numbers::ParseULong(GetString(key)).value_or(0); }

std::string TvSyncObject::GetString(const SyncKey& key) const {
    const SyncValue* value = Find(key);
    return value ? TextOf(*value) : "";
}

// Never gives null. The empty map for a missing or unfit value isn't attached to this dictionary,
// so a write to it is lost unless the caller stores it, as InsertValue does.
std::shared_ptr<SyncMap> TvSyncObject::Nested(const SyncKey& key) const {
    const SyncValue* value = Find(key);
    if (!value) return std::make_shared<SyncMap>();
    if (auto map = MapIn(*value)) return map;
    Log::Error("TvSyncObject tried to get an invalid nested object! key={} type={} value={}", std::string_view(key),
               KindOf(*value), TextOf(*value));
    return std::make_shared<SyncMap>();
}

std::vector<TvSyncObject> TvSyncObject::GetUnorderedList() const {
    std::vector<TvSyncObject> list;
    list.reserve(data->Entries().size());
    for (const auto& [key, value] : data->Entries()) {
        // Other values are skipped, so the list can be shorter than the entries and its positions
        // need not match them.
        if (auto map = MapIn(value))
            list.push_back(TvSyncObject(map));
        else
            Log::Error("TvSyncObject tried to get an invalid nested object!");
    }
    return list;
}

std::vector<std::string> TvSyncObject::GetKeys() const {
    std::vector<std::string> keys;
    for (const auto& entry : data->Entries()) keys.push_back(entry.key);
    return keys;
}

std::vector<std::string> TvSyncObject::GetStrings() const {
    std::vector<std::string> texts;
    for (const auto& entry : data->Entries()) texts.push_back(TextOf(entry.value));
    return texts;
}

// ---- writing ----

void TvSyncObject::SetValue(const SyncKey& key, TvSyncObject&& value) {
    // One that nobody else holds can be taken as it is.
    if (value.data.use_count() == 1)
        data->Set(key, std::move(value.data));
    else
        SetValue(key, std::as_const(value));
}

void TvSyncObject::InsertValue(SyncValue value, const std::vector<int>& path) {
    if (path.empty()) return;
    // This constructor shares the map where the public one would copy it, so the steps below
    // change this dictionary itself.
    TvSyncObject at(data);
    for (size_t i = 0; i + 1 < path.size(); ++i) {
        TvSyncObject next = at.GetSyncObjectReference(path[i]);
        // Attaches the map in case it was newly made; one already there is just set again. A plain
        // value on the way is replaced by a dictionary.
        at.data->Set(SyncKey(path[i]), next.data);
        at = std::move(next);
    }
    at.data->Set(SyncKey(path.back()), std::move(value));
}

void TvSyncObject::ApplyPatch(const TvSyncObject& patch) {
    // Holds at each depth: a patch {"a": {}} empties "a" and leaves the other keys. Patching {"a":
    // {"x": 1, "y": 3}} with {"a": {"x": 2}} gives x = 2 and keeps y.
    if (patch.IsEmpty()) return Clear();
    for (const auto& [key, value] : patch.data->Entries()) {
        auto changes = MapIn(value);
        if (!changes) {
            data->Set(key, value);
        } else if (ContainsKey(key)) {
            // Works on a copy, which then replaces the old value. If that was no dictionary, the
            // merge starts from an empty one.
            TvSyncObject merged = GetSyncObject(key);
            merged.ApplyPatch(TvSyncObject(changes));
            SetValue(key, std::move(merged));
        } else {
            // Copied so that later writes here don't reach into the patch.
            data->Set(key, changes->Copy());
        }
    }
}

bool TvSyncObject::ReadFromJson(std::string_view json) {
    data = SyncJson::Read(json);
    if (data) return true;
    // Read left a null pointer, and the other methods use data without a check.
    Clear();
    return false;
}

std::string TvSyncObject::WriteToJson() const { return SyncJson::Write(data); }

// How a save record lay in its file before there was a database: items in their order, each with the key that it has in
// the save today. So a file is read into the stored dictionary, and no record has to know of it:
//
//     static const BinaryForm goal{2, {Text(0), Int(1), Flag(2), Flag(3).From(2)}};
//     const BinaryForm* form = BinaryForm::Of("Level_Home");   // made of such forms, in BinaryForms.cpp
//     TvSyncObject level = form->Read("Level_Home", bytes).data;   // throws when the file is damaged
//
// The 2 is the latest format. The number stands in front, and what joined later is only read from its format on. The
// same list writes, in any format, what tests need.
#pragma once

#include <climits>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "game/core/Globals.h"
#include "game/save/records/SaveFields.h"
#include "game/save/records/TvBinaryStreams.h"
#include "game/save/storage/SyncJson.h"

// A way through a file, reading or writing.
class BinaryWay {
public:
    BinaryWay(std::string file, std::string bytes) : file(std::move(file)), reader(std::move(bytes)) {}
    explicit BinaryWay(int format) : format(format) {}
    bool Writes() const { return !reader; }
    template <class V>
    void Pass(V& value) {
        if (reader)
            value = reader->Read<V>();
        else
            writer.Write(value);
    }
    void PassCount(int& count) {
        if (reader)
            count = reader->ReadCount();
        else
            writer.Write(count);
    }

    // For as long as the way leads through something nested.
    class Deeper {
    public:
        explicit Deeper(BinaryWay& way) : way(way) {
            if (++way.depth > deepest) throw std::runtime_error("its things lie too deeply in each other");
        }
        ~Deeper() { --way.depth; }
        Deeper(const Deeper&) = delete;

    private:
        static constexpr int deepest = SyncJson::deepest - 10;  // a thing's own parts go a little deeper
        BinaryWay& way;
    };

    std::string file;
    std::optional<TvBinaryReader> reader;
    TvBinaryWriter writer;
    int format = INT_MAX;   // at most, when it writes
    bool brokeOff = false;  // what lies behind a damaged part was given up

private:
    int depth = 0;
};

// What is passed lies in the dictionary under that key.
using PassAt = std::function<void(BinaryWay&, TvSyncObject&, const SyncKey&)>;

struct BinaryItem {
    int key;
    PassAt pass;
    int first = 0, last = INT_MAX;  // formats that have it
    std::function<void(TvSyncObject&)> missing{};
    bool endsQuietly = false;

    // The key is left out when an older format is read, or has that value.
    BinaryItem From(int format) && { return first = format, std::move(*this); }
    template <class V>
    BinaryItem From(int format, V value) && {
        missing = [key = key, value](TvSyncObject& data) { SaveForm::Put(data, key, value); };
        return std::move(*this).From(format);
    }
    BinaryItem Until(int format) && { return last = format, std::move(*this); }
    // When it is damaged, it and all behind it count as missing.
    BinaryItem OrNothing() && { return endsQuietly = true, std::move(*this); }
};
using BinaryItems = std::vector<BinaryItem>;

class BinaryForm {
public:
    // Files without a number in front have the format 0.
    BinaryForm(int format, BinaryItems items, int earliest = 1)
        : format(format), earliest(std::min(earliest, format)), items(std::move(items)) {}
    // What the record holds when it is damaged, be it by its end.
    BinaryForm&& Or(std::function<void(TvSyncObject&)> fill) && { return instead = std::move(fill), std::move(*this); }

    // Of a save file; none when nobody knows its name.
    static const BinaryForm* Of(std::string_view file);

    struct Content {
        TvSyncObject data;
        bool isWhole;  // or a last part was given up
    };
    Content Read(const std::string& file, std::string bytes) const;
    std::string Write(const TvSyncObject& data, int format = INT_MAX) const;

    void Pass(BinaryWay& way, TvSyncObject& data) const;

private:
    void PassItems(BinaryWay& way, TvSyncObject& data) const;

    int format, earliest;
    BinaryItems items;
    std::function<void(TvSyncObject&)> instead;
};

// ---- the kinds of items ----

namespace BinaryItemKinds {

template <class V>
void PassValue(BinaryWay& way, TvSyncObject& data, const SyncKey& key) {
    V value{};
    if (way.Writes()) SaveForm::Take(data, key, value);
    way.Pass(value);
    if constexpr (std::is_same_v<V, Vec3>) value = Globals::InfinityAndNaNCheck(value);
    if (!way.Writes()) SaveForm::Put(data, key, value);
}
template <class V>
BinaryItem Value(int key) {
    return {key, PassValue<V>};
}
constexpr auto Int = Value<int>, Float = Value<float>, Flag = Value<bool>, Text = Value<std::string>,
               Long = Value<int64_t>, Id = Value<uint64_t>, Place = Value<Vec3>;

// An enumeration by name, which the save has as a number.
template <Enumeration E>
BinaryItem Name(int key) {
    return {key, [](BinaryWay& way, TvSyncObject& data, const SyncKey& at) {
                std::string name = ToText(data.GetValue<E>(at));
                way.Pass(name);
                if (way.Writes()) return;
                std::optional<int> member = NamesOf(E{}).Parse(name);
                if (!member) Log::Error("{} names something unknown: {}", way.file, name);
                data.SetValue(at, member.value_or(0));
            }};
}

// Lists have their number of elements in front.
BinaryItem List(int key, PassAt element);
inline BinaryItem Ints(int key) { return List(key, PassValue<int>); }
inline BinaryItem Texts(int key) { return List(key, PassValue<std::string>); }
BinaryItem MarkedTexts(int key);  // with one more number in front
BinaryItem Counts(int key);       // texts with a number each

BinaryItem Record(int key, const BinaryForm& form);
BinaryItem Records(int key, const BinaryForm& form);

// A flag in front tells whether these are there; the save tells it by the key.
BinaryItem Maybe(int key, BinaryItems items);
// Likewise, and the save has the flag under the key.
BinaryItem If(int key, BinaryItems items);
// Only with a number above 0 under the key.
BinaryItem IfAny(int key, BinaryItems items);

// Lies in old files, and nothing needs it any more.
BinaryItem Dropped(BinaryItems items);
// Lies only in the save.
BinaryItem Mark(int key, int value);
// The rest of the file, which says nothing.
BinaryItem Rest();
// Takes a last look at what was read.
BinaryItem Then(void (*change)(TvSyncObject& data));

}  // namespace BinaryItemKinds

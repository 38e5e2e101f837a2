/*
 * Reads and writes save records as a walk over a list of items, the same list for both ways. Read
 * starts a way over the bytes and Write one that collects them; Pass leads it through a form,
 * PassItems settles the format and calls the items in turn, and these call back into Pass for
 * nested forms. The order of the items is the order of the bytes, so one moved or left out shifts
 * what lies behind it. Damage travels as an exception up to the first form or item that has an
 * answer to it, or out of Read.
 */
#include "features/oldsaves/BinaryForm.h"

#include "engine/host/Log.h"

// ---- a form ----

void BinaryForm::Pass(BinaryWay& way, TvSyncObject& data) const {
    // Outside the try below, so that too deep a nesting isn't answered with this form's own
    // defaults.
    BinaryWay::Deeper deeper(way);
    if (!instead || way.Writes()) return PassItems(way, data);
    try {
        PassItems(way, data);
    } catch (const std::exception& error) {
        Log::Error("{}\nFailed to load a part of {}. Filling with defaults.", error.what(), way.file);
        // What was read before the damage is wiped first, so that the defaults don't mix with half
        // a record.
        instead(data = {});
    }
}

void BinaryForm::PassItems(BinaryWay& way, TvSyncObject& data) const {
    // Reading starts with INT_MAX, clamped to the latest format, and the file's own number then
    // replaces it. Writing at 3 with formats 1 to 5 gives 3, at 9 gives 5. With format 0 no number
    // lies in the file.
    int version = std::clamp(way.format, earliest, format);
    if (format > 0) way.Pass(version);
    if (version < earliest || version > format)
        throw std::runtime_error(fmt::format("Unsupported save format ({}) when loading: {}", version, way.file));
    bool isOver = false;
    for (const BinaryItem& item : items) {
        if (!isOver && version >= item.first && version <= item.last) {
            try {
                item.pass(way, data, item.key);
                continue;
            } catch (const std::exception& error) {
                if (!item.endsQuietly || way.Writes()) throw;
                Log::Error("{} is damaged behind its things, the rest keeps its defaults: {}", way.file, error.what());
                isOver = way.brokeOff = true;
            }
        }
        // Reached by items outside the format, by the damaged one and by those behind it; the
        // continue above spares what was read.
        if (!way.Writes() && item.missing) item.missing(data);
    }
}

BinaryForm::Content BinaryForm::Read(const std::string& file, std::string bytes) const {
    BinaryWay way(file, std::move(bytes));
    Content content;
    Pass(way, content.data);
    content.isWhole = !way.brokeOff;
    // Bytes left over mean that the form doesn't fit the file. After a break they are to be
    // expected, so then only isWhole tells of it.
    if (content.isWhole && !way.reader->IsOver()) throw std::runtime_error(file + " is longer than what it holds");
    return content;
}

std::string BinaryForm::Write(const TvSyncObject& data, int latest) const {
    BinaryWay way(latest);
    TvSyncObject copy = data;
    Pass(way, copy);
    return way.writer.Bytes();
}

// ---- items ----

namespace BinaryItemKinds {

static bool Has(const TvSyncObject& data, const SyncKey& key) {
    const SyncValue* value = data.Find(key);
    auto* nested = value ? std::get_if<std::shared_ptr<SyncMap>>(value) : nullptr;
    // A null or an empty dictionary counts as absent, so Maybe writes false for it.
    return value && !std::holds_alternative<std::nullptr_t>(*value) && !(nested && (*nested)->Entries().empty());
}

static void PassAll(const BinaryItems& items, BinaryWay& way, TvSyncObject& data) {
    for (const BinaryItem& item : items) item.pass(way, data, item.key);
}

BinaryItem List(int key, PassAt element) {
    return {key, [element = std::move(element)](BinaryWay& way, TvSyncObject& data, const SyncKey& at) {
                BinaryWay::Deeper deeper(way);
                TvSyncObject list = way.Writes() ? data.GetSyncObjectReference(at) : TvSyncObject();
                int count = list.GetCount();
                way.PassCount(count);
                if (way.Writes()) {
                    for (const auto& entry : list.Entries()) element(way, list, entry.key);
                    return;
                }
                // Those before a damaged one stay.
                std::exception_ptr damage;
                for (int i = 0; i < count && !damage; ++i) try {
                        element(way, list, i);
                    } catch (...) {
                        damage = std::current_exception();
                    }
                // The list is stored before the damage goes on: if the third of five breaks, an
                // item that ends quietly still keeps the first two.
                data.AddValue(at, std::move(list));
                if (damage) std::rethrow_exception(damage);
            }};
}

BinaryItem MarkedTexts(int key) {
    return {key, [texts = Texts(key).pass](BinaryWay& way, TvSyncObject& data, const SyncKey& at) {
                int mark = 0;
                way.Pass(mark);
                texts(way, data, at);
            }};
}

BinaryItem Counts(int key) {
    return {key, [](BinaryWay& way, TvSyncObject& data, const SyncKey& at) {
                TvSyncObject counts = way.Writes() ? data.GetSyncObjectReference(at) : TvSyncObject();
                int size = counts.GetCount();
                way.PassCount(size);
                const std::vector<std::string> names = counts.GetKeys();
                for (int i = 0; i < size; ++i) {
                    std::string name = way.Writes() ? names[size_t(i)] : "";
                    way.Pass(name);
                    PassValue<int>(way, counts, name);
                }
                if (!way.Writes()) data.AddValue(at, std::move(counts));
            }};
}

static PassAt PassForm(const BinaryForm& form) {
    // Keeps a reference, so the form must live as long as the item.
    return [&form](BinaryWay& way, TvSyncObject& data, const SyncKey& at) {
        TvSyncObject record = way.Writes() ? data.GetSyncObjectReference(at) : TvSyncObject();
        form.Pass(way, record);
        if (!way.Writes()) data.AddValue(at, std::move(record));
    };
}
BinaryItem Record(int key, const BinaryForm& form) { return {key, PassForm(form)}; }
BinaryItem Records(int key, const BinaryForm& form) { return List(key, PassForm(form)); }

BinaryItem Maybe(int key, BinaryItems items) {
    return {key, [items = std::move(items)](BinaryWay& way, TvSyncObject& data, const SyncKey& at) {
                bool isThere = Has(data, at);
                way.Pass(isThere);
                if (isThere) PassAll(items, way, data);
            }};
}
BinaryItem If(int key, BinaryItems items) {
    return {key, [items = std::move(items)](BinaryWay& way, TvSyncObject& data, const SyncKey& at) {
                PassValue<bool>(way, data, at);
                if (data.GetBool(at)) PassAll(items, way, data);
            }};
}
BinaryItem IfAny(int key, BinaryItems items) {
    return {key, [items = std::move(items)](BinaryWay& way, TvSyncObject& data, const SyncKey& at) {
                // Has no bytes of its own: the item that passes this key must stand earlier in the
                // list.
                if (data.GetInt(at) > 0) PassAll(items, way, data);
            }};
}

BinaryItem Dropped(BinaryItems items) {
    return {0, [items = std::move(items)](BinaryWay& way, TvSyncObject&, const SyncKey&) {
                // The items still take their bytes, or write their defaults, so that what follows
                // lies in the right place.
                TvSyncObject nothing;
                PassAll(items, way, nothing);
            }};
}
BinaryItem Mark(int key, int value) {
    return {key, [value](BinaryWay& way, TvSyncObject& data, const SyncKey& at) {
                if (!way.Writes()) data.SetValue(at, value);
            }};
}
BinaryItem Rest() {
    return {0, [](BinaryWay& way, TvSyncObject&, const SyncKey&) {
                // Leaves nothing over for the check at the end of Read.
                if (way.reader) way.reader->SkipRest();
            }};
}
BinaryItem Then(void (*change)(TvSyncObject&)) {
    return {0, [change](BinaryWay& way, TvSyncObject& data, const SyncKey&) {
                // Sees only what the items before it have read, so it belongs behind them.
                if (!way.Writes()) change(data);
            }};
}

}  // namespace BinaryItemKinds

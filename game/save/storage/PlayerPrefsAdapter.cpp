/*
 * Stores typed values in the device's preferences, which can't list their own keys or tell their
 * kinds. So the keys are kept in memory with their kinds and, for the next start, in one joined
 * text per kind, itself a preference. Set and Remove change a value and its list together; the
 * constructor reads the lists back.
 */
#include "game/save/storage/PlayerPrefsAdapter.h"

#include "engine/io/Preferences.h"
#include "engine/text/Text.h"

namespace {

// The order has to match the variant's, since its index is used as a Kind and picks the entry in
// `lists`.
enum Kind : size_t { Int, Long, Float, String, Bool };  // as in PersistentValue

// Long has no list of its own: its keys stand among those of the strings, and ListOf leads there.
constexpr const char* lists[] = {"database_int_Keys", nullptr, "database_float_Keys", "database_string_Keys",
                                 "database_bool_Keys"};
// A key must not contain this, or it is read back in pieces.
constexpr const char* delimeter = "||";
// The preferences have no whole numbers of 64 bits: they are texts that tell their type.
constexpr std::string_view longMark = "#T#int64#T#kessary";

size_t ListOf(size_t kind) { return kind == Long ? size_t(String) : kind; }

}  // namespace

PlayerPrefsAdapter::PlayerPrefsAdapter() { ReadKeys(); }

// The value and the list that names its key are stored in one step.
void PlayerPrefsAdapter::Set(const std::string& key, const PersistentValue& value) {
    // If only one of them were stored, the next start would miss a value whose key isn't listed,
    // or read it as its former kind.
    Preferences::Together([&] { SetValue(key, value); });
}

void PlayerPrefsAdapter::SetValue(const std::string& key, const PersistentValue& value) {
    switch (value.index()) {
        case Int:
            Preferences::SetInt(key, std::get<int>(value));
            break;
        case Long:
            Preferences::SetText(key, std::to_string(std::get<int64_t>(value)).append(longMark));
            break;
        case Float:
            Preferences::SetFloat(key, std::get<float>(value));
            break;
        case String:
            Preferences::SetText(key, std::get<std::string>(value));
            break;
        case Bool:
            Preferences::SetInt(key, std::get<bool>(value));
            break;
    }
    auto known = std::find_if(keys.begin(), keys.end(), [&](const Key& each) { return each.text == key; });
    // A new key starts with no kind, so it differs from any real one below and gets its list
    // written.
    if (known == keys.end()) known = keys.insert(keys.end(), {key, std::variant_npos});
    size_t before = std::exchange(known->kind, value.index());
    // The lists hold keys, not values, so a new value of the same kind leaves them alone.
    if (before == value.index()) return;
    WriteKeys(value.index());
    // When a key goes from Int to Bool, the bool list gains it above and the int list loses it
    // here.
    if (before != std::variant_npos) WriteKeys(before);
}

std::optional<PersistentValue> PlayerPrefsAdapter::Get(const std::string& key) const {
    auto known = std::find_if(keys.begin(), keys.end(), [&](const Key& each) { return each.text == key; });
    if (known == keys.end() || !Preferences::Has(key)) return std::nullopt;
    // Long and String fall through to the text below. After a restart a Long key is known as
    // String, so the mark at the end of the text decides, not the kind.
    switch (known->kind) {
        case Int:
            return Preferences::GetInt(key);
        case Float:
            return Preferences::GetFloat(key);
        case Bool:
            return Preferences::GetInt(key) == 1;
    }
    std::string text = Preferences::GetText(key);
    // 42 is stored as "42" with the mark behind it, and the number is what stands before. If that
    // can't be parsed, the whole text is returned as a string.
    if (text.ends_with(longMark))
        if (auto number = Numbers::ParseLong(text.substr(0, text.size() - longMark.size()))) return *number;
    return text;
}

void PlayerPrefsAdapter::Remove(const std::string& key) {
    Preferences::Together([&] {
        Preferences::Delete(key);
        auto known = std::find_if(keys.begin(), keys.end(), [&](const Key& each) { return each.text == key; });
        if (known == keys.end()) return;
        // Taken before the erase, which invalidates `known`.
        size_t kind = known->kind;
        keys.erase(known);
        WriteKeys(kind);
    });
}

void PlayerPrefsAdapter::PersistData() { Preferences::Flush(); }

void PlayerPrefsAdapter::DeleteAll() {
    // The stored lists are preferences themselves and go with the rest.
    keys.clear();
    Preferences::DeleteAll();
}

std::vector<std::string> PlayerPrefsAdapter::GetKeys() const {
    std::vector<std::string> texts;
    for (const Key& key : keys) texts.push_back(key.text);
    return texts;
}

// Skips empty pieces, as from a list that doesn't exist yet, and keys whose value is gone.
void PlayerPrefsAdapter::ReadKeys() {
    for (size_t kind : {Float, Int, String, Bool})
        for (std::string& text : Text::Split(Preferences::GetText(lists[kind]), delimeter))
            if (!text.empty() && Preferences::Has(text)) keys.push_back({std::move(text), kind});
}

// Rewrites the whole list this kind belongs to. Comparing through ListOf keeps Long and String
// keys together; by kind alone, writing one would drop the other's keys from the list they share.
void PlayerPrefsAdapter::WriteKeys(size_t kind) const {
    std::vector<std::string> ofKind;
    for (const Key& key : keys)
        if (ListOf(key.kind) == ListOf(kind)) ofKind.push_back(key.text);
    const char* list = lists[ListOf(kind)];
    if (ofKind.empty())
        Preferences::Delete(list);
    else
        Preferences::SetText(list, Text::Join(ofKind, delimeter));
}

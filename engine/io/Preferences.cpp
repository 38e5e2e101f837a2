/*
 * Holds settings in a map and mirrors them in one JSON file. The first use loads the file through
 * All, and each access goes through there. A change alters the map, then Store writes the whole
 * file, or only notes the change while a group is open. No lock guards this state, so calls must
 * not overlap between threads.
 */
#include "engine/io/Preferences.h"

#include "engine/host/Log.h"
#include "engine/io/Files.h"
#include "engine/io/Json.h"

namespace {

using Value = std::variant<int, float, std::string>;
// None means not loaded yet, unlike an empty map. std::less<> allows a search by string_view
// without building a string.
std::optional<std::map<std::string, Value, std::less<>>> values;

Files::Path File() { return Files::DataFolder() / "Preferences.json"; }

auto& All() {
    if (values) return *values;
    // Set before reading, so that a missing or unreadable file counts as loaded and empty.
    values.emplace();
    if (!Files::Exists(File())) return *values;
    Json stored = JsonHelper::ParseToJson(Files::Read(File()).value_or(""));
    // The next Store replaces the file, so the unreadable content is copied first. The loop below
    // finds no items in a null.
    if (stored.is_null()) {
        Log::Error("{} can't be read; a copy stays beside it", File().string());
        Files::Copy(File(), File().concat(".broken"));
    }
    for (auto& [key, value] : stored.items()) {
        // Whole numbers are asked for first, since is_number holds for them too. Other kinds, such
        // as true or a list, are left out and vanish with the next Store.
        if (value.is_number_integer())
            (*values)[key] = value.get<int>();
        else if (value.is_number())
            (*values)[key] = value.get<float>();
        else if (value.is_string())
            (*values)[key] = value.get<std::string>();
    }
    return *values;
}

int groups = 0;
bool isChanged = false;  // within the groups

void Store(Files::Care care = Files::Quickly) {
    if (groups) {
        isChanged = true;
        return;
    }
    Json stored = Json::object();
    // A float goes in directly, not through JsonHelper::Number: 3.0 is written as 3.0 and comes
    // back as a float, while a plain 3 would come back as an int and read as missing to GetFloat.
    for (auto& [key, value] : All()) std::visit([&](auto& each) { stored[key] = each; }, value);
    Files::Write(File(), stored.dump(1, ' ', false, Json::error_handler_t::replace), care);
}

template <class V>
V Get(std::string_view key, V missing) {
    auto found = All().find(key);
    // Gives null when the key holds another kind, which then reads as missing.
    const V* value = found == All().end() ? nullptr : std::get_if<V>(&found->second);
    return value ? *value : missing;
}

void Set(std::string_view key, Value value) {
    auto [place, isNew] = All().try_emplace(std::string(key));
    // A new key starts out as the int 0, so isNew is needed for SetInt(key, 0) to be stored. An
    // equal value of the same kind writes nothing.
    if (!isNew && place->second == value) return;
    place->second = std::move(value);
    Store();
}

}  // namespace

int Preferences::GetInt(std::string_view key, int missing) { return Get(key, missing); }
float Preferences::GetFloat(std::string_view key, float missing) { return Get(key, missing); }
std::string Preferences::GetText(std::string_view key, std::string_view missing) {
    return Get(key, std::string(missing));
}

void Preferences::SetInt(std::string_view key, int value) { Set(key, value); }
void Preferences::SetFloat(std::string_view key, float value) { Set(key, value); }
void Preferences::SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }

void Preferences::Together(const std::function<void()>& change) {
    ++groups;
    Guard("preferences", change);
    // Only the outermost group stores, and only when something changed; an inner one leaves the
    // note standing.
    if (!--groups && std::exchange(isChanged, false)) Store();
}
void Preferences::Flush() { Store(Files::Surely); }

bool Preferences::Has(std::string_view key) { return All().contains(key); }

void Preferences::Delete(std::string_view key) {
    auto found = All().find(key);
    if (found == All().end()) return;
    All().erase(found);
    Store();
}

void Preferences::DeleteAll() {
    All().clear();
    Store();
}

void Preferences::Reload() { values.reset(); }

// Keeps whole values among the preferences of this device, as JSON. A type says how it is written and read as the JSON
// library asks: `to_json` and `from_json`.
#pragma once

#include "engine/host/Log.h"
#include "engine/io/Json.h"
#include "engine/io/Preferences.h"

class TvPersistance {
public:
    static void Delete(const std::string& key) { Preferences::Delete(key); }
    static bool Has(const std::string& key) { return Preferences::Has(key); }
    template <class T>
    static void SetObject(const std::string& key, const T& object) {
        Preferences::SetText(key, JsonHelper::ToText(Json(object)));
    }
    // None when nothing such is stored.
    template <class T>
    static std::optional<T> GetObject(const std::string& key) {
        std::optional<T> object;
        Guard("the preference " + key, [&] { object = Json::parse(Preferences::GetText(key)).template get<T>(); });
        return object;
    }
};

// Texts by the keys of their terms, in the player's language. The game tells where they come from; whatever shows a
// term asks again when the language changes.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/scene/Event.h"

class Terms {
public:
    // The key itself while nobody knows it.
    static std::string Get(std::string_view key) { return find ? find(key) : std::string(key); }
    static void SetSource(std::function<std::string(std::string_view key)> source) { find = std::move(source); }
    static inline Event<> OnChange;

private:
    static inline std::function<std::string(std::string_view)> find;
};

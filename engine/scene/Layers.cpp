/*
 * Numbers layer names in the order they are first asked for: Default is 0, the last possible one
 * 31.
 */
#include "engine/scene/Layers.h"

namespace {
std::vector<std::string> names{"Default"};
}

int Layers::Number(std::string_view name) {
    auto found = std::find(names.begin(), names.end(), name);
    if (found != names.end()) return int(found - names.begin());
    if (names.size() == limit) throw std::logic_error("too many layers");
    names.emplace_back(name);
    return int(names.size()) - 1;
}

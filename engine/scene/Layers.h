// Names for the layers of scene objects: a camera sees some and not others. Numbered as they are first named.
#pragma once

#include <string_view>

namespace Layers {

constexpr int limit = 32;

int Number(std::string_view name);

}  // namespace Layers

// Values that all screens share and call by name, such as the sizes of letters and the colours of states. The game's
// looks list them; templates write `size="Small"` and `color="TooDear"`.
#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Vector.h"

namespace Style {

void Define(std::string name, std::string value);
// What a template's value stands for: itself, unless it is a name.
std::string_view ValueOf(std::string_view text);

// For the code; one that isn't defined is logged.
Color ColorOf(std::string_view name);
float SizeOf(std::string_view name);

}  // namespace Style

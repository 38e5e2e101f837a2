// The text of a save dictionary. Stored and uploaded saves depend on its exact form: no blanks, letters beyond ASCII as
// \u escapes, floats with as many digits as bring them back, and numbers without a point read as ints.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "game/save/storage/TvSyncObject.h"

namespace SyncJson {

// Deeper nesting is refused both ways: it comes only from a hostile text or an endless loop.
constexpr int deepest = 400;

// Throws when it is nested too deeply.
std::string Write(const SyncValue& value);
// None when the text is no object. A float that isn't finite is written as 0, with a message.
std::shared_ptr<SyncMap> Read(std::string_view text);

}  // namespace SyncJson

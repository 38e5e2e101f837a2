#include "game/text/ScriptLocalization.h"

#include "engine/host/Log.h"

std::string ScriptLocalization::Get(std::string_view term) {
    UNBUILT("localised texts");
    return std::string(term);
}

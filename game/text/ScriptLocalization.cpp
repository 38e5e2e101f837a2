/*
 * Passes look-ups on, so features needn't include Localization.h.
 */
#include "game/text/ScriptLocalization.h"

#include "game/text/Localization.h"

std::string ScriptLocalization::Get(std::string_view term) { return Localization::Get(term); }

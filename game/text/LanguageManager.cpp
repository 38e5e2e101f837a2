#include "game/text/LanguageManager.h"

#include "engine/host/Log.h"

std::string LanguageManager::CurrentLangaugeCode() {
    UNBUILT("the choice of a language");
    return "en";
}

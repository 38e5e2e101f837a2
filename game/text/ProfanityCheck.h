// Which names are refused: those that hold an offensive word, also when it hides behind digits and marks. The words lie
// in "Words/BadNames", and harmless names with such a word inside in "Words/SafeNames".
#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Event.h"

namespace ProfanityCheck {

bool IsProfane(std::string_view input);
// Small letters, blanks and hyphens only.
std::string GetReducedInput(std::string_view input);
void ShowNameNotAllowedModal(const std::string& input);
void ShowNameNotAllowedModal(const std::string& input, Callback<> callback);

}  // namespace ProfanityCheck

/*
 * Decides whether a name is refused and shows the refusal. IsProfane reduces the name to plain
 * small letters, lets short and listed harmless names through, then looks for listed words
 * anywhere inside. The two dialogs share their body through Refusal and are stacked on what is
 * already open.
 */
#include "game/text/ProfanityCheck.h"

#include "game/text/ScriptLocalization.h"
#include "game/text/WordList.h"
#include "game/ui/dialogs/GenericDialogs.h"

std::string ProfanityCheck::GetReducedInput(std::string_view input) {
    // The two strings are read in parallel, so they must stay equally long: "3" stands sixth in
    // `hidden`, and the sixth letter of `meant` is "e". "H3llo_W0rld" becomes "helloworld"; the
    // underscore has no counterpart and drops out.
    static constexpr std::string_view hidden = "!@0123456789", meant = "iaoizeasgtbg";
    std::string reduced;
    for (char letter : input) {
        if (letter >= 'A' && letter <= 'Z') letter = char(letter - 'A' + 'a');
        if (size_t place = hidden.find(letter); place != std::string_view::npos) letter = meant[place];
        if ((letter >= 'a' && letter <= 'z') || letter == ' ' || letter == '-') reduced += letter;
    }
    return reduced;
}

bool ProfanityCheck::IsProfane(std::string_view input) {
    // Read once, at the first check, and kept.
    static const WordList::Words K_BAD_NAMES = WordList::Read("Words/BadNames"),
                                 K_SAFE_NAMES = WordList::Read("Words/SafeNames");
    std::string name = GetReducedInput(input);
    // The harmless list is asked for the whole reduced name, not for parts of it, and before the
    // search, which would otherwise refuse such names.
    if (name.size() < 3 || K_SAFE_NAMES.contains(name)) return false;
    // Tries each piece of two letters or more. A name of four letters has 3 + 2 + 1 = 6 of them.
    // Blanks and hyphens count as letters here, so a word broken by one is a different piece.
    for (size_t start = 0; start + 1 < name.size(); ++start)
        for (size_t length = 2; start + length <= name.size(); ++length)
            if (K_BAD_NAMES.contains(std::string_view(name).substr(start, length))) return true;
    return false;
}

// ---- the refusal ----

static std::string Refusal(const std::string& input) {
    return input + "\n\n" + ScriptLocalization::Get("Script/Dialog_ProfaneName_Body");
}

void ProfanityCheck::ShowNameNotAllowedModal(const std::string& input) {
    PopupManager::Show(ModalGeneric1ButtonDefinition::Simple1Button(
                           ScriptLocalization::Get("Script/Dialog_ProfaneName_Header"), Refusal(input)),
                       PopupAdditionMode::STACK);
}
void ProfanityCheck::ShowNameNotAllowedModal(const std::string& input, Callback<> callback) {
    // This form names its button itself because the callback comes after the button's text in the
    // argument list.
    PopupManager::Show(ModalGeneric1ButtonDefinition::Simple1Button(
                           ScriptLocalization::Get("Script/Dialog_ProfaneName_Header"), Refusal(input),
                           ScriptLocalization::Get("Script/Button_Okay"), true, std::move(callback)),
                       PopupAdditionMode::STACK);
}

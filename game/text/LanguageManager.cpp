/*
 * Keeps the list of languages a player can choose from and translates between their shown names,
 * their codes and the texts in Localization. The current language itself is held by Localization;
 * this class only asks for it and sets it. A choice by the player is matched by name, set as a
 * code, and then passed on to the tools that place objects by language.
 */
#include "game/text/LanguageManager.h"

#include "engine/text/Text.h"
#include "game/core/DebugTool.h"
#include "game/core/VersionCtrl.h"
#include "game/text/LanguageAdapterDefinitionManager.h"
#include "game/text/Localization.h"

static constexpr std::string_view droppedDownWithoutChoice = "...";

const std::vector<LanguageManager::Choice>& LanguageManager::Choices() {
    // The name serves twice: PlayerSelectedNewLanguage compares it with the text that was chosen,
    // and GetCurrentLanguageName looks it up as a key in Localization. A changed name has to fit
    // both.
    static const std::vector<Choice> choices{
        {"English", ENLANGUAGECODE},          {"中文", CHINESESIMLANGUAGECODE},
        {"繁體中文", CHINESETRALANGUAGECODE}, {"Deutsch", GERMANLANGUAGECODE},
        {"Français", FRENCHLANGUAGECODE},     {"한국어", KOREANLANGUAGECODE},
        {"日本語", JAPANESELANGUAGECODE},     {"Português", PORTUGUESELANGUAGECODE},
        {"Türkçe", TURKISHLANGUAGECODE},      {"Español", SPANISHLANGUAGECODE},
        {"Italiano", ITALIANLANGUAGECODE},    {"IndonesiaName", INDONESIANLANGUAGECODE},
        {"Русский язык", RUSSIALANGUAGECODE}};
    return choices;
}

bool LanguageManager::HasTexts(std::string_view code) {
    // The index i counts within one source and is used only there, as each source has its own list
    // of languages. A language counts as present once any source has a text for "Dialogs/Language"
    // in it.
    for (const LanguageSource* source : Localization::Sources())
        for (size_t i = 0; source && i < source->languages.size(); ++i)
            if (source->languages[i].code == code && !source->Translation("Dialogs/Language", int(i)).empty())
                return true;
    return false;
}

void LanguageManager::Initialize() { Localization::Initialize(); }

std::string LanguageManager::CurrentLangaugeCode() {
    // With isCnPack the answer is fixed, whatever Localization holds. The two tests below ask
    // Localization directly.
    return VersionCtrl::isCnPack ? std::string(CHINESESIMLANGUAGECODE) : Localization::Code();
}
void LanguageManager::SetCurrentLangaugeCode(std::string_view code) { Localization::SetCode(code); }
bool LanguageManager::CurrentLanguageIsEnglish() { return Localization::Code() == ENLANGUAGECODE; }
// Matches "zh-CN" and "zh-TW" alike.
bool LanguageManager::IsChaineseLanguage() { return Localization::Code().find("zh") != std::string::npos; }

std::string LanguageManager::GetCurrentLanguageName() {
    std::string code = CurrentLangaugeCode();
    for (const Choice& choice : Choices())
        if (choice.code == code) return Localization::Get(choice.name);
    // The bare code is returned then, so the caller still has something to show.
    DebugTool::LogError(
        "Could not find current language in LocalizedLanguageNameToCode dictionary for language code: {}", code);
    return code;
}

void LanguageManager::PlayerSelectedNewLanguage(std::string_view chosenLanguageWithLocalizedName) {
    if (chosenLanguageWithLocalizedName == droppedDownWithoutChoice) return;
    // A carriage return may cling to the chosen entry: "Deutsch\r" has to match "Deutsch".
    std::string name = Text::Replace(chosenLanguageWithLocalizedName, "\r", "");
    auto choice =
        std::find_if(Choices().begin(), Choices().end(), [&](const Choice& each) { return each.name == name; });
    // An unknown name is logged and leaves the language as it was.
    if (choice == Choices().end()) {
        Log::Error(
            "Player was able to choose language: {} but it isn't in the LocalizedLanguageNameToCode dictionary in cs.",
            name);
        return;
    }
    // Choosing the current language again moves no objects and logs nothing.
    if (choice->code == CurrentLangaugeCode()) return;
    SetCurrentLangaugeCode(choice->code);
    // Must follow the new code, because the tools look up their positions by the current language.
    LanguageAdapterDefinitionManager::Instance()->AdapterAllTool();
    DebugTool::Log("Language changed to: {} ({})", name, choice->code);
}

std::string LanguageManager::GetEnglish(std::string_view localizationKey) {
    if (localizationKey.empty()) {
        Log::Error("Trying to get English for an empty localization key in cs::GetEnglish()");
        return "";
    }
    // The first source that has the key answers, even if its English text is empty; later ones
    // aren't asked.
    for (const LanguageSource* source : Localization::Sources())
        if (source && source->Has(localizationKey))
            return source->Translation(localizationKey, GetLanguageIndex("English"));
    // A visible marker for an unknown key, unlike the empty string for an empty one.
    return "KEY NOT FOUND";
}

int LanguageManager::GetLanguageIndex(std::string_view language) {
    auto& sources = Localization::Sources();
    // The index is that of the first source, and -1 when there is none or it is null.
    return sources.empty() || !sources.front() ? -1 : sources.front()->FindLanguage(language);
}

// The language of the game, which the player may choose among thirteen.
#pragma once

#include <string>
#include <string_view>
#include <vector>

class LanguageManager {
public:
    static constexpr std::string_view ENLANGUAGECODE = "en", CHINESESIMLANGUAGECODE = "zh-CN",
                                      CHINESETRALANGUAGECODE = "zh-TW", GERMANLANGUAGECODE = "deu",
                                      FRENCHLANGUAGECODE = "fran", KOREANLANGUAGECODE = "kor",
                                      JAPANESELANGUAGECODE = "jap", PORTUGUESELANGUAGECODE = "portu",
                                      TURKISHLANGUAGECODE = "turk", SPANISHLANGUAGECODE = "span",
                                      ITALIANLANGUAGECODE = "ital", INDONESIANLANGUAGECODE = "indo",
                                      RUSSIALANGUAGECODE = "rus";

    // As the players of each language call it, in the order in which they are offered.
    struct Choice {
        std::string_view name, code;
    };
    static const std::vector<Choice>& Choices();
    static bool HasTexts(std::string_view code);  // it has a word for "language"; otherwise players would read English

    // Reads the language tables and finds the player's language. Until then every text is its term's key.
    static void Initialize();

    static std::string CurrentLangaugeCode();
    static void SetCurrentLangaugeCode(std::string_view code);
    static bool CurrentLanguageIsEnglish();
    static bool IsChaineseLanguage();
    static std::string GetCurrentLanguageName();
    static void PlayerSelectedNewLanguage(std::string_view chosenLanguageWithLocalizedName);

    // The English text of a term in any language: some tables know things by it.
    static std::string GetEnglish(std::string_view localizationKey);
    static int GetLanguageIndex(std::string_view language);  // in the first language table; -1 when it isn't there
};

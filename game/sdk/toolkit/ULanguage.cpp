/*
 * Fills one table of texts from a language's resource and answers lookups by key from it.
 * SetLanguage replaces the whole table and passes each line to AddString. SystemLanguageToCode
 * stands apart: it turns a language's name into a code and touches no table.
 */
#include "game/sdk/toolkit/ULanguage.h"

#include "engine/host/Log.h"
#include "engine/resources/Resources.h"
#include "engine/text/Text.h"

void ULanguageManager::SetLanguage(const std::string& code) {
    languageCode = code;
    // The old texts go before the new resource is looked for, so a missing one leaves the table
    // empty while GetLang already gives the new code.
    lanDic.clear();
    auto table = Resources::Text("Language/" + code);
    if (!table) return Log::Error("Resources/Language/{}配置文件加载失败！", code);
    // A "\r\n" becomes two breaks, and the empty line between them is skipped for want of a "=".
    // The first "=" splits, so "a=b=c" is key "a" with text "b=c".
    for (const std::string& line : Text::Split(Text::Replace(*table, "\r", "\n"), "\n"))
        if (size_t middle = line.find('='); middle != std::string::npos)
            AddString(std::string(Text::Trim(line.substr(0, middle))),
                      std::string(Text::Trim(Text::Replace(line.substr(middle + 1), "/n", "\n"))));
}

void ULanguageManager::AddString(const std::string& key, const std::string& text) {
    // emplace leaves an existing key alone, and its false result reveals the duplicate.
    if (!lanDic.emplace(key, text).second) Log::Error("字段重复:{}", key);
}

std::string ULanguageManager::GetString(const std::string& key) {
    auto found = lanDic.find(key);
    return found == lanDic.end() ? "" : found->second;
}

std::string ULanguageManager::SystemLanguageToCode(std::string_view language) {
    static const std::map<std::string_view, const char*> codes{
        {"Afrikaans", "af"},  {"Arabic", "ar"},    {"Basque", "eu"},        {"Belarusian", "be"},
        {"Bulgarian", "bg"},  {"Catalan", "ca"},   {"Czech", "cs"},         {"Danish", "da"},
        {"Dutch", "nl"},      {"English", "en"},   {"Estonian", "et"},      {"Faroese", "fo"},
        {"Finnish", "fu"},    {"French", "fr"},    {"German", "de"},        {"Greek", "el"},
        {"Hebrew", "he"},     {"Hungarian", "hu"}, {"Icelandic", "is"},     {"Indonesian", "id"},
        {"Italian", "it"},    {"Japanese", "ja"},  {"Korean", "ko"},        {"Latvian", "lv"},
        {"Lithuanian", "lt"}, {"Norwegian", "nn"}, {"Polish", "pl"},        {"Portuguese", "pt"},
        {"Romanian", "ro"},   {"Russian", "ru"},   {"SerboCroatian", "sr"}, {"Slovak", "sk"},
        {"Slovenian", "sl"},  {"Spanish", "es"},   {"Swedish", "sv"},       {"Thai", "th"},
        {"Turkish", "tr"},    {"Ukrainian", "uk"}, {"Vietnamese", "vi"},    {"ChineseTraditional", "zh_Hant"}};
    auto found = codes.find(language);
    return found == codes.end() ? "zh_Hans" : found->second;
}

#include "engine/host/System.h"

#include <spawn.h>
#include <sys/wait.h>

#include "engine/host/Log.h"

extern char** environ;

namespace {

// Such as "de_DE.UTF-8".
std::string Locale() {
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(name); value && *value) return value;
    return "";
}

}  // namespace

std::string System::LanguageCode() {
    std::string locale = Locale();
    return locale.substr(0, locale.find_first_of("_.@"));
}

std::string System::CountryCode() {
    std::string locale = Locale();
    size_t country = locale.find('_');
    return country == std::string::npos ? ""
                                        : locale.substr(country + 1, locale.find_first_of(".@", country) - country - 1);
}

std::string System::Language() {
    static const std::map<std::string, std::string, std::less<>> names{
        {"af", "Afrikaans"}, {"ar", "Arabic"},     {"eu", "Basque"},    {"be", "Belarusian"}, {"bg", "Bulgarian"},
        {"ca", "Catalan"},   {"cs", "Czech"},      {"da", "Danish"},    {"nl", "Dutch"},      {"en", "English"},
        {"et", "Estonian"},  {"fo", "Faroese"},    {"fi", "Finnish"},   {"fr", "French"},     {"de", "German"},
        {"el", "Greek"},     {"he", "Hebrew"},     {"hu", "Hungarian"}, {"is", "Icelandic"},  {"id", "Indonesian"},
        {"it", "Italian"},   {"ja", "Japanese"},   {"ko", "Korean"},    {"lv", "Latvian"},    {"lt", "Lithuanian"},
        {"no", "Norwegian"}, {"nb", "Norwegian"},  {"nn", "Norwegian"}, {"pl", "Polish"},     {"pt", "Portuguese"},
        {"ro", "Romanian"},  {"ru", "Russian"},    {"sk", "Slovak"},    {"sl", "Slovenian"},  {"es", "Spanish"},
        {"sv", "Swedish"},   {"th", "Thai"},       {"tr", "Turkish"},   {"uk", "Ukrainian"},  {"vi", "Vietnamese"},
        {"C", "English"},    {"POSIX", "English"}, {"", "English"}};
    std::string code = LanguageCode();
    if (code == "zh") {
        std::string country = CountryCode();
        bool traditional = country == "TW" || country == "HK" || country == "MO";
        return traditional ? "ChineseTraditional" : "ChineseSimplified";
    }
    auto name = names.find(code);
    return name == names.end() ? "Unknown" : name->second;
}

void System::OpenUrl(const std::string& url) {
    Log::Info("opens {}", url);
    if (!opensUrls) return;
    std::string program = "xdg-open", address = url;
    char* arguments[] = {program.data(), address.data(), nullptr};
    pid_t child;
    if (int error = posix_spawnp(&child, program.c_str(), nullptr, nullptr, arguments, environ))
        Log::Warning("can't open {}: {}", url, std::strerror(error));
}

bool System::Run(std::vector<std::string> command) {
    std::string all;
    std::vector<char*> arguments;
    for (std::string& each : command) {
        all += each + " ";
        arguments.push_back(each.data());
    }
    arguments.push_back(nullptr);
    Log::Info("runs {}", all);
    if (!opensUrls) return true;
    pid_t child;
    int status = 0;
    return !posix_spawnp(&child, arguments[0], nullptr, nullptr, arguments.data(), environ) &&
           waitpid(child, &status, 0) == child && WIFEXITED(status) && WEXITSTATUS(status) == 0;
}

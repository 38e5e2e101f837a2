/*
 * Tells the player's language from the session's environment and starts other programs. The three
 * language functions all build on Locale(): the code is cut from it, the English name is looked up
 * by that code, and for Chinese the country decides as well. OpenUrl and Run share Start and
 * differ in who waits for the process to end: a detached thread or the caller. Both log first and
 * go no further while opensUrls is false.
 */
#include "engine/host/System.h"

#include <spawn.h>
#include <sys/wait.h>

#include <thread>

#include "engine/host/Log.h"

extern char** environ;

namespace {

// Such as "de_DE.UTF-8".
std::string Locale() {
    // The first one set wins, in the order of precedence that POSIX gives them; one that is set
    // but empty counts as unset.
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(name); value && *value) return value;
    return "";
}

}  // namespace

std::string System::LanguageCode() {
    std::string locale = Locale();
    // "de_DE.UTF-8" is cut at 2, which leaves "de". Without any of the marks the whole text stays,
    // such as "C".
    return locale.substr(0, locale.find_first_of("_.@"));
}

std::string System::CountryCode() {
    std::string locale = Locale();
    size_t country = locale.find('_');
    // In "de_DE.UTF-8" the marks are at 2 and 5, so 5 - 2 - 1 = 2 letters from 3 on: "DE". Without
    // a second mark the count is huge and substr stops at the end.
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
        // Chinese isn't in the table, as its script hangs on the country; no country at all gives
        // the simplified one.
        std::string country = CountryCode();
        bool traditional = country == "TW" || country == "HK" || country == "MO";
        return traditional ? "ChineseTraditional" : "ChineseSimplified";
    }
    auto name = names.find(code);
    return name == names.end() ? "Unknown" : name->second;
}

// Starts a program and tells its process; none when it can't be started.
static std::optional<pid_t> Start(std::vector<std::string> command) {
    std::vector<char*> arguments;
    // The pointers lead into the strings of command, which must stay untouched until the process
    // is started.
    for (std::string& each : command) arguments.push_back(each.data());
    arguments.push_back(nullptr);
    pid_t child;
    // Looks the program up in PATH, with no shell between. It returns the error itself, so errno
    // isn't asked.
    int error = posix_spawnp(&child, arguments[0], nullptr, nullptr, arguments.data(), environ);
    if (!error) return child;
    Log::Warning("can't start {}: {}", command[0], std::strerror(error));
    return {};
}

void System::OpenUrl(const std::string& url) {
    Log::Info("opens {}", url);
    if (!opensUrls) return;
    // It may run for as long as the browser that it opens; somebody has to take note of its end.
    if (std::optional<pid_t> child = Start({"xdg-open", url}))
        std::thread([child = *child] { waitpid(child, nullptr, 0); }).detach();
}

bool System::Run(std::vector<std::string> command) {
    Log::Info("runs {}", fmt::join(command, " "));
    if (!opensUrls) return true;
    std::optional<pid_t> child = Start(std::move(command));
    int status = 0;
    // A program ended by a signal has no exit code and counts as failed.
    return child && waitpid(*child, &status, 0) == *child && WIFEXITED(status) && WEXITSTATUS(status) == 0;
}

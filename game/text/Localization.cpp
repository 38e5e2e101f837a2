/*
 * Turns the key of a term into a text in the current language. Initialize hands Get to Terms,
 * reads tables and templates into one shared list of sources, then picks a first language from the
 * stored choice, the device or English, in that order. Get asks the sources in the order of the
 * list, and the first with an answer wins. A source finds the column of the language by its name
 * and cuts that field out of the term's line. Changes of language go through SetLanguage, which
 * tells listeners by Terms::OnChange.
 */
#include "game/text/Localization.h"

#include "engine/host/System.h"
#include "engine/io/Preferences.h"
#include "engine/resources/Templates.h"
#include "engine/text/Fonts.h"
#include "engine/text/Terms.h"
#include "engine/text/Text.h"
#include "game/core/DebugTool.h"
#include "game/core/tables/TextResource.h"
#include "game/devtools/CheatManager.h"

DESCRIBE(LanguageData, name, code, isDisabled)
DESCRIBE(LanguageSource, languages, onMissingTranslation, caseInsensitiveTerms, table)

namespace {

constexpr std::string_view languagePreference = "Language";

bool initialized = false;
// Sources look a language up by its name; the code is kept beside it for callers. Both are empty
// until a language is chosen.
std::string language, code;
// An entry can turn null, so loops over the list test it and UpdateSources drops it.
std::vector<Ref<LanguageSource>> sources;
std::set<std::string> namesRead;  // of tables and templates

// "Chinese (Simplified)" gives "Chinese" and "Simplified". The list starts with one empty word so
// that back() is valid from the first letter on; the empty words that neighbouring separators
// leave are erased at the end.
std::vector<std::string> Words(std::string_view name) {
    std::vector<std::string> words{""};
    for (char c : name)
        if (std::string_view("() -/\\").find(c) != std::string_view::npos)
            words.emplace_back();
        else
            words.back() += c;
    std::erase(words, "");
    return words;
}

// Counts words of `a` that occur in `b`, with regard to case. The count depends on the direction,
// so FindLanguage adds both.
int SharedWords(const std::vector<std::string>& a, const std::vector<std::string>& b) {
    return int(
        std::count_if(a.begin(), a.end(), [&](auto& word) { return std::find(b.begin(), b.end(), word) != b.end(); }));
}

// Keys are stored without what the tools that wrote them may have added.
std::string_view StoredKey(char* begin, char* end) {
    // Works inside the table's own text, so the returned view needs no copy:
    // "Default\Script\Paused" becomes "Script/Paused". The slashes must be turned first, or the
    // prefix would not be recognised.
    std::replace(begin, end, '\\', '/');
    std::string_view key = Text::Trim({begin, size_t(end - begin)});
    if (key.starts_with("Default/")) key.remove_prefix(8);
    return key;
}

// Counts from 0 and answers "" past the last field: in "Yes\tJa", index 1 gives "Ja" and index 2
// gives "".
std::string_view NthField(std::string_view line, int index) {
    for (; index > 0; --index) {
        size_t tab = line.find('\t');
        if (tab == std::string_view::npos) return "";
        line.remove_prefix(tab + 1);
    }
    return line.substr(0, line.find('\t'));
}

void AddSource(LanguageSource& source) {
    // Look-ups go on after a change of scene, so the object that holds the source has to stay.
    source.Object().SurviveScenes();
    sources.push_back(source);
}

void ReadTable(const std::string& name) {
    std::optional<std::string> text = namesRead.contains(name) ? std::nullopt : LoadTextResource(name);
    if (!text || text->empty()) return;
    // Noted only once there is a text, so a table that isn't there yet is tried again at the next
    // UpdateSources.
    namesRead.insert(name);
    LanguageSource& source = SceneObject::Create("Language_" + name).Add<LanguageSource>();
    // Set before Read, whose error message names the table.
    source.table = name;
    source.Read(std::move(*text));
    AddSource(source);
}

void ReadTemplate(const std::string& name) {
    const SceneObject* found = namesRead.contains(name) ? nullptr : Templates::Find(name);
    if (!found || !found->Get<LanguageSource>()) return;
    namesRead.insert(name);
    LanguageSource& source = *Templates::Make(name)->Get<LanguageSource>();
    // The table's name comes from the template's own source. If its text can't be loaded, the
    // source is still added, with no terms.
    source.Read(LoadTextResource(source.table).value_or(""));
    AddSource(source);
}

struct Match {
    std::string name, code;
};
// Answers with the name and code as the source writes them, so "german" comes back as "German".
std::optional<Match> FindInSources(std::string_view name, bool sameWords) {
    for (LanguageSource* source : sources) {
        int index = source ? source->FindLanguage(name, sameWords) : -1;
        if (index >= 0) return Match{source->languages[index].name, source->languages[index].code};
    }
    return {};
}

void ChooseFirstLanguage() {
    std::string stored = Preferences::GetText(languagePreference), device = System::Language();
    // Without this, "ChineseSimplified" would be a single word that shares nothing with "Chinese
    // (Simplified)", and the choice would fall through to English.
    auto properName = [](const std::string& name) {
        return name == "ChineseSimplified"    ? "Chinese (Simplified)"
               : name == "ChineseTraditional" ? "Chinese (Traditional)"
                                              : name;
    };
    DebugTool::Log("存档 {} |系统 {}", stored, properName(device));
    if (auto match = FindInSources(stored, true)) {
        DebugTool::Log("设置语言1-拥有 {}", stored);
        return Localization::SetLanguage(match->name, match->code, true);
    }
    SystemLanguage test = CheatManager::Instance()->m_LanguageCode;
    device = test != SystemLanguage::Unknown ? ToText(test) : device;
    // Two rounds over the sources, so that a full match in a later source beats a mere likeness of
    // words in an earlier one.
    auto match = FindInSources(properName(device), false);
    if (!match) match = FindInSources(properName(device), true);
    if (match) {
        DebugTool::Log("设置语言2-系统判断 {}", properName(device));
        // Not remembered, so the next start asks the device again. The English fallback below is
        // stored and will count as the player's choice.
        Localization::SetLanguage(match->name, match->code, false);
    } else {
        DebugTool::Log("设置语言3—默认英语");
        Localization::SetLanguage("English", "en", true);
    }
}

}  // namespace

LanguageSource::LanguageSource()
    : languages{{"English", "en"},
                {"Chinese (Simplified)", "zh-CN"},
                {"Chinese (Traditional)", "zh-TW"},
                {"German", "deu"},
                {"French", "fran"},
                {"Korean", "kor"},
                {"Japanese", "jap"},
                {"Portuguese", "portu"},
                {"Turkish", "turk"},
                {"Spanish", "span"},
                {"Italian", "ital"},
                {"Indonesian", "indo"},
                {"Russian", "rus"}} {}

// Old terms point into the old text, so they are dropped before the new lines are walked. When a
// key occurs twice, the later line's translations win.
void LanguageSource::Read(std::string newText) {
    text = std::move(newText);
    terms.clear();
    for (size_t from = 0; from < text.size();) {
        // Only CR LF ends a line, so a lone LF stays part of a translation. The last line may lack
        // the ending.
        size_t end = std::min(text.find("\r\n", from), text.size());
        std::string_view line = std::string_view(text).substr(from, end - from);
        auto fields = std::count(line.begin(), line.end(), '\t') + 1;
        size_t keyEnd = std::min(line.find('\t'), line.size());
        std::string_view key = StoredKey(text.data() + from, text.data() + from + keyEnd);
        // The key counts as a field: a line with two tabs has three and is reported, but its term
        // is kept.
        if (fields < 4) Log::Error("语言表 {} 的词条 {} 只有 {} 列，请补全", table, key, fields);
        // The key is cut off here, so field 0 is the translation for languages[0]. A line without
        // a tab gets an empty view.
        terms[key] = line.substr(std::min(keyEnd + 1, line.size()));
        from = end + 2;
    }
    if (!caseInsensitiveTerms) return;
    // Looked up by lower-case keys, which overwrite the written ones in the text.
    auto written = std::exchange(terms, {});
    // Writing into the text changes the keys of `written` beneath their hashes. That works because
    // it is only walked here, not searched, and `terms` hashes the key after the lower-case
    // letters are in place.
    for (auto& [key, translations] : written) {
        std::string lower = Text::ToLower(key);
        std::copy(lower.begin(), lower.end(), text.begin() + (key.data() - text.data()));
        terms[key] = translations;
    }
}

// A full match, ignoring case, comes first. Otherwise the most shared words win, and the earlier
// language on a tie: "Chinese Traditional" scores 1 + 1 with "Chinese (Simplified)" but 2 + 2 with
// "Chinese (Traditional)". A name without words shares none and gives -1.
int LanguageSource::FindLanguage(std::string_view name, bool sameWords) const {
    for (size_t i = 0; i < languages.size(); ++i)
        if (Text::EqualIgnoringCase(languages[i].name, name)) return int(i);
    if (!sameWords) return -1;
    std::vector<std::string> words = Words(name);
    int best = -1, most = 0;
    for (size_t i = 0; i < languages.size(); ++i) {
        std::vector<std::string> others = Words(languages[i].name);
        int shared = SharedWords(words, others) + SharedWords(others, words);
        if (shared > most) most = shared, best = int(i);
    }
    return best;
}

const std::string_view* LanguageSource::Translations(std::string_view key) const {
    // The lower-case copy lives until the end of this statement, long enough for the search.
    auto term = terms.find(caseInsensitiveTerms ? Text::ToLower(key) : key);
    return term == terms.end() ? nullptr : &term->second;
}

// Neither falls back nor warns, unlike Find: an unknown key, a negative index and an empty field
// all give "".
std::string LanguageSource::Translation(std::string_view key, int language) const {
    const std::string_view* translations = language >= 0 ? Translations(key) : nullptr;
    return translations ? std::string(NthField(*translations, language)) : "";
}

std::optional<std::string> LanguageSource::Find(std::string_view key, const std::string& language) const {
    // Matching names is too slow for each text, so the last result is kept, -1 included. It is
    // tied to the name alone: changing `languages` afterwards does not renew it.
    if (foundFor != language) {
        foundFor = language;
        found = FindLanguage(language);
    }
    if (found < 0 || languages[found].isDisabled) return {};
    const std::string_view* translations = Translations(key);
    if (!translations) return {};
    std::string_view wanted = NthField(*translations, found);
    if (wanted.empty() && onMissingTranslation == MissingTranslation::ShowWarning)
        return fmt::format("<!-Missing Translation [{}]-!>", key);
    // Takes the first translation that isn't empty, in the order of the languages. If there is
    // none, the answer is an empty text, which still keeps later sources from being asked.
    if (onMissingTranslation == MissingTranslation::Fallback)
        for (size_t i = 0; wanted.empty() && i < languages.size(); ++i) wanted = NthField(*translations, int(i));
    return std::string(wanted);
}

// The flag comes first because UpdateSources returns without it. The language comes last: it is
// matched against the sources, and its change event makes listeners read texts.
void Localization::Initialize() {
    initialized = true;
    Terms::SetSource(Get);
    UpdateSources();
    ChooseFirstLanguage();
}

void Localization::UpdateSources() {
    if (!initialized) return;
    std::erase_if(sources, [](const Ref<LanguageSource>& source) { return !source; });
    // The loops walk copies, so a name added to the lists while a source is being made can't
    // invalidate them. No change event follows; new terms show at the next look-up.
    for (const std::string& name : std::vector(tables)) ReadTable(name);
    for (const std::string& name : std::vector(templates)) ReadTemplate(name);
}

const std::vector<Ref<LanguageSource>>& Localization::Sources() { return sources; }

// An empty text from a source counts as an answer. The key itself comes back only when no source
// answers.
std::string Localization::Get(std::string_view key) {
    if (!key.empty())
        for (const Ref<LanguageSource>& each : sources)
            if (LanguageSource* source = each)
                if (auto text = source->Find(key, language)) return std::move(*text);
    return std::string(key);
}

const std::string& Localization::Language() { return language; }
const std::string& Localization::Code() { return code; }

void Localization::SetLanguage(const std::string& name, const std::string& newCode, bool remember) {
    // Stored before the early return: a language taken from the device may already be current, and
    // the player's choosing it must still be remembered.
    if (remember) Preferences::SetText(languagePreference, name);
    if (name == language && newCode == code) return;
    language = name;
    code = newCode;
    // Listeners read the language and the font while OnChange runs, so everything is set before
    // it.
    Fonts::language = name;
    Terms::OnChange();
}

// Codes must match exactly, case included. The inner loop walks a copy of the languages, which
// stays valid while listeners react to the change.
bool Localization::SetCode(std::string_view wanted, bool remember) {
    for (LanguageSource* source : sources)
        for (const LanguageData& each : source ? source->languages : std::vector<LanguageData>())
            if (each.code == wanted) {
                SetLanguage(std::string(each.name), std::string(wanted), remember);
                return true;
            }
    return false;
}

// Clears the language directly rather than by SetLanguage, so no change event fires and the stored
// preference stays.
void Localization::Reset() {
    initialized = false;
    language = code = "";
    sources.clear();
    namesRead.clear();
    tables = {"_Data_Lumo"};
    templates.clear();
    Terms::SetSource(nullptr);
}

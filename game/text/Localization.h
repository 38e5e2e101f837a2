// Where the texts of terms come from: sources, one for each language table, asked in the order in which they were
// added. Features read texts through ScriptLocalization and the language through LanguageManager.
#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/scene/SceneObject.h"

// What a source answers where a term lacks the current language.
ENUMERATION(MissingTranslation, Empty, Fallback, ShowWarning)

struct LanguageData {
    RECORD(LanguageData)
    std::string name, code;
    bool isDisabled = false;
};

// The terms of one table: a line for each, ended by CR LF, its key and translations parted by tabs.
class LanguageSource : public Component {
    DESCRIBED(LanguageSource, Component)
public:
    std::vector<LanguageData> languages;  // the game's thirteen, unless a template names others
    MissingTranslation onMissingTranslation = MissingTranslation::Fallback;
    bool caseInsensitiveTerms = false;
    std::string table;  // the text to read; a template that brings a source names one

    LanguageSource();
    void Read(std::string text);
    int FindLanguage(std::string_view name, bool sameWords = true) const;  // -1 when there is none
    // What it has to say about a key in that language; none leaves the word to the next source.
    std::optional<std::string> Find(std::string_view key, const std::string& language) const;
    bool Has(std::string_view key) const { return Translations(key) != nullptr; }
    std::string Translation(std::string_view key, int language) const;

private:
    const std::string_view* Translations(std::string_view key) const;

    std::string text;  // into which the terms point
    std::unordered_map<std::string_view, std::string_view> terms;
    mutable std::string foundFor;  // the language that was looked for last, and where it stands
    mutable int found = -1;
};

class Localization {
public:
    // Nothing is read before this. Adds the built-in sources and makes the player's language current, or that of the
    // device, or English.
    static void Initialize();
    // Downloaded groups bring tables and templates with sources; each is read once.
    static inline std::vector<std::string> tables{"_Data_Lumo"}, templates;
    static void UpdateSources();
    static const std::vector<Ref<LanguageSource>>& Sources();

    static std::string Get(std::string_view key);
    static const std::string& Language();
    static const std::string& Code();
    static void SetLanguage(const std::string& name, const std::string& code, bool remember);
    static bool SetCode(std::string_view code, bool remember = true);  // false when no source has it

    static void Reset();  // for tests
};

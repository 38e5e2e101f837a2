// The console in which developers and testers command the running game. It slides down over every screen at the back
// quote key or the HUD's button, completes with Tab, keeps what was typed and shows what the game logs. See Commands.
#pragma once

#include "engine/scene/Vector.h"
#include "game/core/Singletons.h"
#include "game/devtools/Commands.h"

class InputField;
class Parts;
class RecyclingList;

class DeveloperConsole : public Component, public SingleMono<DeveloperConsole> {
    DESCRIBED(DeveloperConsole, Component)
public:
    float xSizePercent = 0.9f, ySizePercent = 0.5f;  // of the screen
    float transitionTime = 1;                        // seconds to slide in or out
    std::string disallowedChars = "`";               // not at the ends of a line
    std::string toggleKeyCode = "`", autocompleteKeyCode = "Tab";
    bool copyLogOutput = true;
    bool onlyAcceptAliases = false;  // completes commands alone

    static inline bool ShowConsoleButtonPressed = false;
    static void PrintToConsole(const std::string& text);

protected:
    void Created() override;
    void EachFrame() override;

private:
    bool IsSeen() const { return isOpen || displayAmount > 0; }
    void Open(bool on);
    void MakeView();
    void MakeLists();
    RecyclingList& ListIn(const char* part) const;
    void Slide();

    // ---- what was said ----
    void CopyLogOutput();
    void ShowOutput();
    const SceneObject& RowFor(RecyclingList& list, const char* name, int width = 0) const;
    void Submit();
    void StepInHistory(int way);

    // ---- what the line may go on with ----
    void TrimLine();
    void FindSuggestions();
    // Up to two windows of names.
    struct Window {
        std::string title;
        std::vector<std::string> names;
    };
    void ShowSuggestions();
    void SelectSuggestion(int index);
    void SwitchWindow(int way);
    void ApplySuggestion();
    bool SuggestionsShow() const { return !windows.empty() && !closeAutocomplete; }
    void ReadKeys();
    bool Strikes(std::string_view key);

    // ---- the panel of switches and operations ----
    struct Option {
        const Commands::Holder* holder = nullptr;
        const Field* field = nullptr;
        const Handler* handler = nullptr;
        std::string Line() const;  // what the input line calls it
    };
    void ShowOptions(bool on);
    void ShowOption(const Parts& row, const Option& option);
    void Tap(int index);
    void SetLine(const std::string& text, bool isClosed = false);

    // Made anew in each scene; the rest lives on.
    Ref<SceneObject> view;
    Ref<InputField> line;
    Ref<RecyclingList> output, options;

    bool isOpen = false;
    float displayAmount = 0;  // how far it has slid in
    std::string consoleText;
    std::vector<std::string> previousTextEntries;
    size_t previousEntriesIndex = 0;

    static inline std::vector<std::string> consoleOutput;  // the last lines
    static inline size_t printedLines = 0;                 // of all
    size_t shownLines = 0, nextLogLine = 0;
    bool isOutputNew = false;

    std::vector<Window> windows;
    int autocompleteIndex = 0, autocompleteWindowIndex = 0;
    bool closeAutocomplete = false;
    float untilRepeat = 0;

    std::vector<Option> optionList;
    bool showsOptions = false;
};

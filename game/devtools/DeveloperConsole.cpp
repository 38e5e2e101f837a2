/*
 * Runs the console frame by frame: EachFrame opens or shuts it, gathers log lines, makes the view
 * when it is needed, slides it, fills the output and reads keys. The view goes with its scene and
 * is rebuilt from what outlives it: the typed text, the history and the printed lines. consoleText
 * is the last accepted state of the input field. TrimLine takes edits over from the field and
 * SetLine writes both; a change through either leads by FindSuggestions to ShowSuggestions. Submit
 * and Tap act on the game and then refresh the panel's values.
 */
#include "game/devtools/DeveloperConsole.h"

#include "engine/host/Clock.h"
#include "engine/host/Log.h"
#include "engine/input/Input.h"
#include "engine/resources/Templates.h"
#include "engine/text/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"
#include "game/ui/dialogs/BackKey.h"
#include "game/ui/widgets/Rows.h"

DESCRIBE(DeveloperConsole, xSizePercent, ySizePercent, transitionTime, disallowedChars, toggleKeyCode,
         autocompleteKeyCode, copyLogOutput, onlyAcceptAliases)

// Names to choose from hang below the line in one or two windows.
static constexpr const char* windowParts[]{"First", "Second"};

void DeveloperConsole::Created() { Object().SurviveScenes(); }

// Past 4000 lines only the newest 2000 stay, so the costly erasing at the front of the vector
// happens once in about 2000 lines and not at each one. printedLines is not lowered with them:
// ShowOutput compares it to notice new text even when the vector has shrunk.
void DeveloperConsole::PrintToConsole(const std::string& text) {
    constexpr size_t kept = 4000;
    for (std::string& each : Text::Split(text, "\n")) consoleOutput.push_back(std::move(each)), ++printedLines;
    if (consoleOutput.size() > kept) consoleOutput.erase(consoleOutput.begin(), consoleOutput.end() - kept / 2);
}

// ---- it comes and goes ----

void DeveloperConsole::Open(bool on) {
    // On the first opening in a scene there is no line yet to select; MakeView does it then,
    // because isOpen is already set.
    isOpen = on;
    ShowConsoleButtonPressed = false;
    if (!on) return BackKey::Leave(Object());
    if (line) UIEvents::SetSelected(&line->Object());
}

void DeveloperConsole::MakeView() {
    UIRoot* root = UIRoot::Instance();
    // Without a UIRoot the view stays null, and EachFrame tries again in the next frame.
    view = root ? Templates::Make("Console", &root->Object()) : nullptr;
    if (!view) return;
    line = view->Find("Line")->Get<InputField>();
    line->submit.Add(this, [this] { Submit(); });
    line->SetValue(consoleText);
    if (isOpen) UIEvents::SetSelected(&line->Object());
    MakeLists();
    Parts(*view).OnClick("Switch", [this] {
        ShowOptions(!showsOptions);
        UIEvents::SetSelected(&line->Object());
    });
    Parts(*view).OnClick("Close", [this] { Open(false); });
    // The new list is empty, so everything printed so far counts as not shown and ShowOutput fills
    // it.
    shownLines = 0;
    ShowOptions(showsOptions);
    ShowSuggestions();
}

RecyclingList& DeveloperConsole::ListIn(const char* part) const {
    return *view->Find(part)->GetInChildren<RecyclingList>(SceneObject::WithInactive);
}

void DeveloperConsole::MakeLists() {
    output = ListIn("Output");
    output->SetRefreshCallback({this, [](SceneObject& row, int index) {
                                    // PrintToConsole may have shortened the vector after the list
                                    // got its count; such rows stay blank until ShowOutput resizes
                                    // the list.
                                    const bool isKept = size_t(index) < consoleOutput.size();  // since it was made
                                    Parts(row).Text("Text", isKept ? consoleOutput[size_t(index)] : "");
                                }});
    options = ListIn("Options");
    options->SetRefreshCallback(
        {this, [this](SceneObject& row, int index) { ShowOption(row, optionList[size_t(index)]); }});
    options->SetClickCallback({this, [this](SceneObject&, int index) { Tap(index); }});
    for (int window : {0, 1}) {
        RecyclingList& names = ListIn(windowParts[window]);
        names.SetRefreshCallback({this, [this, window](SceneObject& row, int index) {
                                      Parts parts(row);
                                      parts.Text("Text", windows[size_t(window)].names[size_t(index)]);
                                      parts.Shown("Chosen",
                                                  window == autocompleteWindowIndex && index == autocompleteIndex);
                                  }});
        names.SetClickCallback({this, [this, window](SceneObject&, int index) {
                                    // ApplySuggestion reads both indices, so they must be set
                                    // before it is called.
                                    autocompleteWindowIndex = window;
                                    autocompleteIndex = index;
                                    ApplySuggestion();
                                }});
    }
}

void DeveloperConsole::Slide() {
    // Unscaled time lets it slide while the game's time is slowed or stopped. A transitionTime of
    // 0 makes the whole way one step.
    const float step = transitionTime > 0 ? Clock::UnscaledFrameTime() / transitionTime : 1;
    displayAmount = std::clamp(displayAmount + (isOpen ? step : -step), 0.0f, 1.0f);
    if (!view) return;
    // This is where the view is hidden after closing: once displayAmount is 0, EachFrame returns
    // before it gets here again.
    view->SetActive(IsSeen());
    const Vec2 screen = UIRoot::Instance()->Area().Size().Flat();
    Widget& frame = *view->Get<Widget>();
    frame.SetSize(int(screen.x * xSizePercent), int(screen.y * ySizePercent));
    // With a screen height of 1000 and a frame height of 500, y goes from 1000 at displayAmount 0
    // to 500 at 1.
    view->SetLocalPosition({0, screen.y / 2 + float(frame.Height()) * (1 - displayAmount)});
}

void DeveloperConsole::EachFrame() {
    if (ShowConsoleButtonPressed || Input::KeyWentUp(toggleKeyCode)) Open(!isOpen);
    // Done before the check for being seen, so what was logged while the console was shut is there
    // when it opens.
    if (copyLogOutput) CopyLogOutput();
    if (!IsSeen()) return;
    const bool isNew = !view;
    if (isNew) MakeView();
    Slide();
    if (!view || isNew) return;  // lists find their size in the first layout
    ShowOutput();
    // While it slides out it is still drawn and filled, but no longer takes the back key or
    // typing.
    if (!isOpen) return;
    BackKey::Enter(Object());  // in front of what has opened since
    // Comes before ReadKeys, so that Tab and the arrows work on suggestions for the text as it now
    // stands.
    TrimLine();
    if (line->HasFocus()) ReadKeys();
}

// ---- what was said ----

void DeveloperConsole::CopyLogOutput() {
    for (const Log::Line& each : Log::LinesSince(nextLogLine)) PrintToConsole("Log Output: " + each.text);
}

// A row of a list, and as many of them beside each other as have room.
const SceneObject& DeveloperConsole::RowFor(RecyclingList& list, const char* name, int width) const {
    // A width of 0 gives one row per line over the whole room. With a room of 1688 and a width of
    // 640 two fit: cells are 844 wide, rows 836, and the list goes to x -422, the middle of the
    // first cell in a room centred on 0.
    constexpr int edges = 40, gap = 8;
    const int room = int(UIRoot::Instance()->Area().Size().x * xSizePercent) - edges;
    list.perLine = std::max(width ? room / width : 1, 1);
    list.cellWidth = float(room) / float(list.perLine);
    SceneObject& row = *view->Find(name);
    row.Get<Widget>()->SetWidth(int(list.cellWidth) - gap);
    list.Object().SetLocalPosition({(list.cellWidth - float(room)) / 2, 0});
    return row;
}

// The last lines show, unless the developer reads further up.
void DeveloperConsole::ShowOutput() {
    // Lines that arrive while the options are shown leave shownLines behind, so they are caught up
    // with when the output returns.
    if (shownLines == printedLines || showsOptions) return;
    const float window = output->Object().GetInParents<UIPanel>()->ViewSize().y,
                all = output->cellHeight * float(output->Count());
    ScrollView& scroll = *output->Object().GetInParents<ScrollView>();
    // Measured before Resize, on the old length. It follows when at most one window's height is
    // hidden below: with 1000 in all, a window of 200 and a drag of 0.75, that is 800 * 0.25 = 200
    // and it follows; at 0.7 it is 240 and the view stays.
    const bool follows = isOutputNew || (all - window) * (1 - scroll.DragAmount().y) <= window;
    // A spawned list returns without updating shownLines, so the next frame passes the check at
    // the top again and, with isOutputNew still set, scrolls to the end.
    isOutputNew = output->Count() == 0;
    // A new list begins at its start, and goes to its end in the next frame.
    if (isOutputNew) return output->Spawn(RowFor(*output, "OutputRow"), int(consoleOutput.size()));
    output->Resize(int(consoleOutput.size()));
    if (follows) output->SetProgress(1);
    shownLines = printedLines;
}

void DeveloperConsole::Submit() {
    // Taken from the field itself, as consoleText catches up only in TrimLine.
    const std::string typed = line->Value();
    if (std::string answer = Commands::Run(typed); !answer.empty()) PrintToConsole(answer);
    // Stored before SetLine, which puts the history index behind the last entry and so must count
    // this one. Empty and repeated lines are kept too.
    previousTextEntries.push_back(typed);
    SetLine("", true);
    if (showsOptions) options->RefreshAll();
}

// The index runs from 0 to the number of entries, where that number stands for an empty line after
// the newest. With three entries, Up from 3 shows entry 2, and Down from there empties the line.
void DeveloperConsole::StepInHistory(int way) {
    if (way < 0 && previousEntriesIndex > 0) --previousEntriesIndex;
    if (way > 0 && previousEntriesIndex < previousTextEntries.size()) ++previousEntriesIndex;
    const size_t index = previousEntriesIndex;
    if (way < 0 && previousTextEntries.empty()) return;
    // Suggestions stay shut, or the next Up or Down would move among them and not through the
    // history. SetLine also resets the index, which is why it is put back afterwards.
    SetLine(index < previousTextEntries.size() ? previousTextEntries[index] : "", true);
    previousEntriesIndex = index;
}

void DeveloperConsole::SetLine(const std::string& text, bool isClosed) {
    line->SetValue(text);
    // With the same text in both, TrimLine sees no edit in the next frame and neither reopens the
    // suggestions nor resets the history index.
    consoleText = text;
    previousEntriesIndex = previousTextEntries.size();
    closeAutocomplete = isClosed;
    FindSuggestions();
    UIEvents::SetSelected(&line->Object());
}

// ---- what the line may go on with ----

void DeveloperConsole::TrimLine() {
    if (line->Value() == consoleText) return;
    const std::string& typed = line->Value();
    // Only the ends are trimmed: with the back quote disallowed, "`a`b`" becomes "a`b". A line of
    // nothing else becomes empty.
    const size_t first = typed.find_first_not_of(disallowedChars), last = typed.find_last_not_of(disallowedChars);
    const std::string trimmed = first == typed.npos ? "" : typed.substr(first, last + 1 - first);
    if (trimmed != typed) line->SetValue(trimmed);
    // When only disallowed characters were added, such as the key that opened the console,
    // suggestions and history stay where they were.
    if (trimmed == consoleText) return;
    consoleText = trimmed;
    closeAutocomplete = false;
    previousEntriesIndex = previousTextEntries.size();
    FindSuggestions();
}

void DeveloperConsole::FindSuggestions() {
    windows.clear();
    autocompleteIndex = autocompleteWindowIndex = 0;
    if (!consoleText.empty()) {
        Commands::Suggestions found = Commands::Suggest(consoleText, onlyAcceptAliases);
        auto offer = [&](const char* title, std::vector<std::string>& names) {
            // Groups without names get no window, so the first window is the first group that has
            // any.
            if (!names.empty()) windows.push_back({title, std::move(names)});
        };
        offer("Objects & Commands", found.objects);
        offer("Components", found.components);
        offer("Methods", found.methods);
        offer("Fields & Properties", found.fields);
    }
    ShowSuggestions();
}

void DeveloperConsole::ShowSuggestions() {
    if (!view) return;
    for (size_t i : {0, 1}) {
        SceneObject& window = *view->Find(windowParts[i]);
        const bool isThere = SuggestionsShow() && i < windows.size();
        window.SetActive(isThere);
        if (!isThere) continue;
        // They hang where the line is being written.
        constexpr float width = 600, gap = 10;
        const Box frame = view->Get<Widget>()->Area();
        const float caret = Between(line->caret->Object(), view).place.x;
        // The windows are kept inside the frame as a group. With a frame from -860 to 860 and two
        // windows, most is 860 - 1220 = -360; a caret at 100 puts them at -360 and 250. The inner
        // max keeps the upper bound of clamp from falling below the lower one when the frame is
        // too narrow.
        const float most = frame.max.x - (width + gap) * float(windows.size());
        window.SetLocalPosition({std::clamp(caret, frame.min.x, std::max(most, frame.min.x)) + (width + gap) * float(i),
                                 window.LocalPosition().y});
        Parts(window).Text("Title", windows[i].title);
        window.GetInChildren<RecyclingList>()->Spawn(*view->Find("NameRow"), int(windows[i].names.size()));
    }
}

// Needs at least one window with names. The index stops at both ends and does not wrap around.
void DeveloperConsole::SelectSuggestion(int index) {
    const int count = int(windows[size_t(autocompleteWindowIndex)].names.size());
    autocompleteIndex = std::clamp(index, 0, count - 1);
    for (size_t i = 0; i < windows.size(); ++i) ListIn(windowParts[i]).RefreshAll();
    // The chosen one is brought into the window.
    RecyclingList& list = ListIn(windowParts[autocompleteWindowIndex]);
    ScrollView& scroll = *list.Object().GetInParents<ScrollView>();
    // The scroll amount is a share of the hidden height. With 20 names of height 30 and 200 seen,
    // 400 is hidden; choosing index 10 from the top needs (330 - 200) / 400 = 0.325, which just
    // shows its lower edge. If nothing is hidden there is nothing to divide by.
    const float seen = scroll.Panel()->ViewSize().y, hidden = list.cellHeight * float(count) - seen;
    if (hidden <= 0) return;
    const float top = list.cellHeight * float(autocompleteIndex), at = scroll.DragAmount().y * hidden;
    if (top < at) list.SetProgress(top / hidden);
    if (top + list.cellHeight > at + seen) list.SetProgress((top + list.cellHeight - seen) / hidden);
}

void DeveloperConsole::SwitchWindow(int way) {
    autocompleteWindowIndex = std::clamp(autocompleteWindowIndex + way, 0, int(windows.size()) - 1);
    // The row is kept but fitted to the other window: index 5 becomes 2 where there are three
    // names.
    SelectSuggestion(autocompleteIndex);
}

// Puts the chosen name in place of the line's last part. Without any, a dot at its end goes.
void DeveloperConsole::ApplySuggestion() {
    if (windows.empty()) {
        if (consoleText.ends_with('.')) SetLine(consoleText.substr(0, consoleText.size() - 1));
        return;
    }
    // Copied, because SetLine rebuilds the windows from which the name comes. It also leaves
    // suggestions open, so the next part can be completed at once.
    const std::string name = windows[size_t(autocompleteWindowIndex)].names[size_t(autocompleteIndex)];
    SetLine(consoleText.substr(0, Commands::StartOfLastPart(consoleText)) + name);
}

// ---- keys ----

// A key that is held down strikes again and again.
bool DeveloperConsole::Strikes(std::string_view key) {
    constexpr float first = 0.4f, next = 0.1f;
    if (Input::KeyWentDown(key)) {
        untilRepeat = first;
        return true;
    }
    // The countdown runs only while the key is held. A key held for 0.6 seconds strikes at about
    // 0, 0.4, 0.5 and 0.6, and not more than once a frame.
    if (!Input::IsKeyDown(key) || (untilRepeat -= Clock::UnscaledFrameTime()) > 0) return false;
    untilRepeat = next;
    return true;
}

void DeveloperConsole::ReadKeys() {
    if (Input::KeyWentUp(autocompleteKeyCode)) {
        // When the suggestions were shut, the key only opens them again; pressed once more, it
        // applies the chosen one.
        if (!closeAutocomplete) ApplySuggestion();
        closeAutocomplete = false;
        ShowSuggestions();
    }
    for (int way : {-1, 1}) {
        if (Strikes(way < 0 ? "Up" : "Down")) {
            if (SuggestionsShow())
                SelectSuggestion(autocompleteIndex + way);
            else
                StepInHistory(way);
        }
        // SwitchWindow clamps to the number of windows less one, so it must not be called without
        // any; SuggestionsShow makes sure of that.
        if (SuggestionsShow() && Input::KeyWentDown(way < 0 ? "Left" : "Right")) SwitchWindow(way);
    }
    if (BackKey::IsFor(Object())) {
        // Back puts away the names and leaves the console open. They return with the next edit or
        // the autocomplete key.
        closeAutocomplete = true;
        ShowSuggestions();
    }
}

// ---- the panel of switches and operations ----

std::string DeveloperConsole::Option::Line() const {
    // ShowOptions sets either the handler or the field, not both. A field needs its class in
    // front, as in "DEBUG.EnemiesOff".
    return handler ? handler->name : fmt::format("{}.{}", holder->type().name, field->name);
}

void DeveloperConsole::ShowOptions(bool on) {
    showsOptions = on;
    view->Find("Output")->SetActive(!on);
    view->Find("Options")->SetActive(on);
    if (!on) return;
    // Each option points into the vector of holders and their descriptions, so nothing may be
    // added to those while the list is in use.
    optionList.clear();
    for (const Commands::Holder& holder : Commands::Holders()) {
        for (const Field& each : holder.type().Fields()) optionList.push_back({&holder, &each, nullptr});
        for (const Handler& each : holder.type().Handlers()) optionList.push_back({&holder, nullptr, &each});
    }
    options->Spawn(RowFor(*options, "OptionRow", 640), int(optionList.size()));
}

void DeveloperConsole::ShowOption(const Parts& row, const Option& option) {
    const bool isSwitch = option.field && option.field->type == TypeOf<bool>();
    // Instance gives null for classes joined without one, such as DEBUG, whose fields are static.
    const std::string value =
        option.field ? option.field->type->write(option.field->In(option.holder->Instance())) : "";
    row.Text("Name", option.handler ? option.handler->name : option.field->name);
    row.Text("Value", isSwitch ? "" : value);
    row.Shown("On", isSwitch && value == "true");
    row.Shown("Off", isSwitch && value != "true");
    row.Shown("Run", option.handler != nullptr);
}

// Turns a switch or runs an operation. What needs words is put into the line.
void DeveloperConsole::Tap(int index) {
    const Option& option = optionList[size_t(index)];
    const std::string name = option.Line();
    if (option.handler && option.handler->parameters.empty())
        Commands::Run(name);
    else if (option.field && option.field->type == TypeOf<bool>()) {
        // The cast relies on the type check just above; the switch is flipped in place without
        // going through Commands.
        bool& value = *static_cast<bool*>(option.field->In(option.holder->Instance()));
        value = !value;
    } else
        SetLine(name + " ");
    // The tap moved the selection away from the line, and EachFrame reads keys only while the line
    // has focus.
    UIEvents::SetSelected(&line->Object());
    options->RefreshAll();
}

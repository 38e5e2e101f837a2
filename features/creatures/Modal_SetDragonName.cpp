/*
 * Runs the dialog that names a dragon, from filling it in to telling the caller the answer. Fill
 * shows the present name. On Sure the input passes IsValid, then Quoted, then the profanity check,
 * and only then reaches the dragon and the callback; closing the dialog tells the callback none.
 */
#include "features/creatures/Modal_SetDragonName.h"

#include <algorithm>

#include "engine/text/Unicode.h"
#include "engine/ui/Label.h"
#include "features/creatures/Monster.h"
#include "game/text/ProfanityCheck.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/widgets/Component_Ui_DrawnObjectIcon.h"

DESCRIBE(Modal_SetDragonName, Header, FirstDragonLabel, Input, DragonIconObj)

std::string Modal_SetDragonName::k_NO_NAME_FLAG() { return ScriptLocalization::Get("Script/TapToSetName"); }

void Modal_SetDragonName::Fill() {
    auto& told = Told<SetDragonNamePopupDefinition>();
    if (!told.Dragon) {
        DebugTool::LogError("Trying to rename a dragon, but the dragon is either null or destroyed.");
        return;
    }
    Header->SetText(ScriptLocalization::Get(told.IsFirstDragon ? "Script/FirstDragon_Header"
                                                               : "Dialogs/Modal_RenameDragon_Header"));
    FirstDragonLabel->SetActive(told.IsFirstDragon);
    DrawnObject::CreateIcon_ForUi(told.Dragon->PrefabName,
                                  {.container = DragonIconObj, .anchorToBottomOfBounds = true});
    ResetInputDefaults();
}

void Modal_SetDragonName::ResetInputDefaults() {
    const Monster* dragon = Told<SetDragonNamePopupDefinition>().Dragon;
    // A dragon without a name gives an empty field; the placeholder stands in only when the dragon
    // is gone.
    Input->SetValue(dragon ? dragon->FirstName() : k_NO_NAME_FLAG());
}

// ---- names ----

// Signs that are no letters: currencies, arithmetic, arrows and other drawings, emoji, and what isn't in use.
static bool IsSign(char32_t letter) {
    // Both ends of a range belong to it: '<' to '>' also takes in '=', which lies between them.
    // Tab and the line breaks from 9 to 0xD are left out and so may pass.
    static constexpr struct {
        char32_t first, last;
    } signs[] = {{0, 8},           {0xE, 0x1F},      {'$', '$'},       {'+', '+'},        {'<', '>'},
                 {'^', '^'},       {'`', '`'},       {'|', '|'},       {'~', '~'},        {0x7F, 0x84},
                 {0x86, 0x9F},     {0xA2, 0xA6},     {0xA8, 0xA9},     {0xAC, 0xAC},      {0xAE, 0xB1},
                 {0xB4, 0xB4},     {0xB8, 0xB8},     {0xD7, 0xD7},     {0xF7, 0xF7},      {0x2044, 0x2044},
                 {0x2052, 0x2052}, {0x20A0, 0x20FF}, {0x2190, 0x2307}, {0x230C, 0x2328},  {0x232B, 0x2767},
                 {0x2794, 0x27C4}, {0x27C7, 0x27E5}, {0x27F0, 0x2982}, {0x2999, 0x29D7},  {0x2B00, 0x2BFF},
                 {0xD800, 0xF8FF}, {0xFE00, 0xFE0F}, {0xFFFC, 0xFFFF}, {0x1F000, 0x1FAFF}};
    return std::any_of(std::begin(signs), std::end(signs),
                       [letter](auto& each) { return each.first <= letter && letter <= each.last; });
}

bool Modal_SetDragonName::IsValid(std::string_view name) {
    // Next moves byte past the whole letter, so letters of several bytes are tested as one. An
    // empty name is valid.
    for (size_t byte = 0; byte < name.size();)
        if (IsSign(Unicode::Next(name, byte))) return false;
    return true;
}

std::string Modal_SetDragonName::Quoted(std::string name) {
    auto hasOne = [&](auto test, std::initializer_list<std::string_view> marks) {
        return std::any_of(marks.begin(), marks.end(), test);
    };
    // An empty name stays empty, or it would turn into a pair of bare marks.
    if (name.empty()) return name;
    if (!hasOne([&](std::string_view mark) { return name.starts_with(mark); }, {"\"", "„", "“", "”"}))
        name = "\"" + name;
    // Ember becomes "Ember", and a name that has its marks already isn't given more when it is
    // edited again. The size test is for a lone mark, which counts as the opening one only and so
    // still gets its closing one.
    if (!hasOne([&](std::string_view mark) { return name.size() > 1 && name.ends_with(mark); }, {"\"", "“", "”"}))
        name += "\"";
    return name;
}

// ---- the answers ----

void Modal_SetDragonName::OnClickSure() {
    auto& told = Told<SetDragonNamePopupDefinition>();
    if (!told.Dragon) return;
    // The message is stacked on this dialog, which stays open with the input as it was typed.
    if (!IsValid(Input->Value()))
        return PopupManager::Show(
            ModalGeneric1ButtonDefinition::Simple1Button(ScriptLocalization::Get("Dialogs/Modal_RenameDragon_Header"),
                                                         ScriptLocalization::Get("Script/String_Not_Valid")),
            PopupAdditionMode::STACK);
    std::string name = Quoted(Input->Value());
    // Tested with the marks on, in the form in which it would be kept. The dragon has not been
    // touched yet, so it keeps its old name.
    if (ProfanityCheck::IsProfane(name)) {
        ResetInputDefaults();
        if (Close()) ProfanityCheck::ShowNameNotAllowedModal(name);
        return;
    }
    told.Dragon->SetFirstName(name);
    if (told.Dragon->Selected()) told.Dragon->SetLabel(name);
    if (Close()) told.Named(name);
}

void Modal_SetDragonName::OnClickClose() {
    auto& told = Told<SetDragonNamePopupDefinition>();
    if (Close()) told.Named(std::nullopt);
}

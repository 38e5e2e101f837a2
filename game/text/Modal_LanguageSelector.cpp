/*
 * Fills a dialog with one item for each language that has texts and applies the player's choice on
 * saving. A tap goes from the item up to its dialog, which only moves the highlight; the game's
 * language changes in Event_SaveAndExit. Cancelling hides the dialog and leaves the language
 * alone.
 */
#include "game/text/Modal_LanguageSelector.h"

#include "engine/resources/Templates.h"
#include "game/assets/AudioManager.h"
#include "game/core/ExtensionUtils.h"
#include "game/text/LanguageManager.h"
#include "game/text/Localization.h"

DESCRIBE(LanguageSelectorItem, label_languageName, m_selectionHighlight, Event_Tapped)
DESCRIBE(Modal_LanguageSelector, m_grid, Event_SaveAndExit, Event_CancelCloseBox)

void LanguageSelectorItem::SetInfo(std::string_view languageName, std::string_view languageCode) {
    LanguageName = languageName;
    LanguageCode = languageCode;
    // The name serves as a key, so a table may translate it; if no source has it, the name itself
    // is shown.
    label_languageName->SetText(Localization::Get(languageName));
}
void LanguageSelectorItem::Event_Tapped() {
    Object().GetInParents<Modal_LanguageSelector>()->Event_LanguageSelected(*this);
}
void LanguageSelectorItem::ShowSelectionHighlight(bool on) { m_selectionHighlight->SetActive(on); }

void Modal_LanguageSelector::InitFromDefinition(ModalDialogDefinition&) {
    // Items are made at the first opening and used again later.
    if (GridChildren.empty()) {
        for (const LanguageManager::Choice& choice : LanguageManager::Choices()) {
            if (!LanguageManager::HasTexts(choice.code)) continue;
            SceneObject* item = Templates::Make("LanguageSelectorItem", &m_grid->Object());
            GridChildren.push_back(item->Get<LanguageSelectorItem>());
            GridChildren.back()->SetInfo(choice.name, choice.code);
        }
        m_grid->RepositionLater();
    }
    std::string current = LanguageManager::CurrentLangaugeCode();
    // Runs at each opening, so a choice that was tapped but cancelled gives way to the language in
    // use.
    for (LanguageSelectorItem* item : GridChildren)
        if (item->LanguageCode == current) m_currentSelection = item;
    Select(m_currentSelection);
    Get<Component_Ui_UITransition>()->Show();
}

void Modal_LanguageSelector::Select(LanguageSelectorItem* item) {
    m_currentSelection = item;
    // With null, no item matches and every highlight goes off.
    for (LanguageSelectorItem* each : GridChildren) each->ShowSelectionHighlight(each == item);
}

void Modal_LanguageSelector::Event_LanguageSelected(LanguageSelectorItem& languageItem) {
    Select(&languageItem);
    AudioManager::Instance()->PlayByClipName("SFX_OptionToggleOn");
}

void Modal_LanguageSelector::Event_SaveAndExit() {
    // Hands over the name, not the code. With no selection the language stays.
    if (m_currentSelection) LanguageManager::PlayerSelectedNewLanguage(m_currentSelection->LanguageName);
    Get<Component_Ui_UITransition>()->Hide();
    ExtensionUtils::ClearTimeStr();
    // Comes last, so listeners find the new language in place and the time strings cleared. It
    // fires even when the choice is the same as before.
    OnLanguageChange();
}
void Modal_LanguageSelector::Event_CancelCloseBox() { Get<Component_Ui_UITransition>()->Hide(); }

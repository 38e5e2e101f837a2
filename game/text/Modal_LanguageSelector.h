// The dialog in which the player chooses a language.
#pragma once

#include "engine/scene/Event.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "game/ui/dialogs/Component_Ui_UITransition.h"
#include "game/ui/dialogs/PopupManager.h"

class Modal_LanguageSelector;

// One language in it.
class LanguageSelectorItem : public Component {
    DESCRIBED(LanguageSelectorItem, Component)
public:
    void SetInfo(std::string_view languageName, std::string_view languageCode);
    void Event_Tapped();
    void ShowSelectionHighlight(bool on);

    // The name is what saving passes on; the code is what the dialog compares with the current
    // language.
    std::string LanguageName, LanguageCode;

private:
    Ref<Label> label_languageName;
    Ref<SceneObject> m_selectionHighlight;
};

class Modal_LanguageSelector : public Component, public IModalDialog {
    DESCRIBED(Modal_LanguageSelector, Component)
public:
    // One event shared by all instances, so listeners need no dialog at hand to subscribe.
    static inline Event<> OnLanguageChange;  // the player has saved a choice here

    void InitFromDefinition(ModalDialogDefinition& definition) override;
    // Called by the tapped item, which finds this dialog among its parents.
    void Event_LanguageSelected(LanguageSelectorItem& languageItem);
    void Event_SaveAndExit();
    void Event_CancelCloseBox();

private:
    // The one place that moves the highlight, which keeps it in step with m_currentSelection.
    void Select(LanguageSelectorItem* item);

    Ref<RowLayout> m_grid;
    // Empty until the first opening, which is how InitFromDefinition knows that it must build the
    // items.
    std::vector<Ref<LanguageSelectorItem>> GridChildren;
    // Null while no item matches the current language and none has been tapped.
    Ref<LanguageSelectorItem> m_currentSelection;
};

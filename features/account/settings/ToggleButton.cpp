/*
 * Keeps the caption in step with the switch: creation, enabling and Turn all end in ShowText,
 * which reads the state anew.
 */
#include "features/account/settings/ToggleButton.h"

#include "engine/ui/Label.h"
#include "game/text/ScriptLocalization.h"

DESCRIBE(ToggleButton, m_text, OnText, OffText, ShowElipsisAfterText, ToggleOnPress)

void ToggleButton::Created() {
    Toggle::Created();
    ShowText();
}

void ToggleButton::Turn(bool on) {
    Set(on);
    ShowText();
}

void ToggleButton::ShowText() {
    const std::string& term = IsOn() ? OnText : OffText;
    // Without a label or a term for this state the old caption stays.
    if (!m_text || term.empty()) return;
    if (ShowElipsisAfterText)
        m_text->SetText(ScriptLocalization::Get(term) + "...");
    else
        m_text->SetTerm(term);
}

/*
 * Hangs a text just above an object and keeps the raw label for the save. Create() makes and
 * places the text, and SetLabel() can change it later.
 */
#include "game/objects/touch/Component_ObjectLabel.h"

#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/text/Localization_TextObjectToggler.h"
#include "game/text/ScriptLocalization.h"

DESCRIBE(Component_ObjectLabel)

Component_ObjectLabel* Component_ObjectLabel::Create(DrawnObject& object, const std::string& label) {
    auto& made = object.Object().Add<Component_ObjectLabel>();
    constexpr float gap = 0.05f;
    // Measured before the text is made, so the text doesn't count towards the height.
    float top = Globals::GetTotalBounds(*object.Root()).max.y;
    if (SceneObject* shown =
            Globals::CreateFromPrefabAt("FloatingTextPro_ObjectLabel1", {object.X(), top + gap, object.Z()})) {
        made.m_shown = shown->GetInChildren<Localization_TextObjectToggler>();
        shown->SetParent(object.LocalPositionAnimTarget());
    }
    made.SetLabel(label);
    return &made;
}

void Component_ObjectLabel::SetLabel(const std::string& label) {
    m_label = label;
    std::string text = ScriptLocalization::Get(label);
    // A label without a translation, such as "x3", is shown as it stands.
    if (m_shown) m_shown->SetText(text.empty() ? label : text);
}

std::string Component_ObjectLabel::Text() const { return m_shown ? m_shown->GetText() : ""; }

void Component_ObjectLabel::Destroyed() {
    // The text hangs under another node than this component, so it is removed here.
    if (m_shown) m_shown->Object().Destroy();
}

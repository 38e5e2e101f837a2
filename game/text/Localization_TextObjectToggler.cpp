/*
 * Builds a text from a term, or from a given string, with fixed text around it and writes it to a
 * list of meshes. FollowLanguage is the entry for changes of language: it compares the current
 * code with the one shown last and, if they differ, switches the meshes on and runs ShowTerm.
 * Creation calls it once; enabling calls it again and subscribes to Terms::OnChange when
 * m_pollForLanguageUpdate is set. ShowTerm and SetText both end in ShowOnAll.
 */
#include "game/text/Localization_TextObjectToggler.h"

#include "engine/text/Terms.h"
#include "engine/text/Text.h"
#include "game/core/DebugTool.h"
#include "game/text/LanguageManager.h"
#include "game/text/ScriptLocalization.h"

DESCRIBE(Localization_TextObjectToggler, m_textMeshObjs, m_pollForLanguageUpdate, m_locKey, m_unlocalizedPrepend,
         m_unlocalizedAppend, m_unlocalizedReplace)

void Localization_TextObjectToggler::Created() {
    // shownLanguage is still empty here, so the first call gets past the comparison once a
    // language is set.
    if (!m_textMeshObjs.empty()) return FollowLanguage();
    DebugTool::LogError("{} needs at least one text mesh", Object().Path());
    Object().SetActive(false);
}

void Localization_TextObjectToggler::Enabled() {
    if (!m_pollForLanguageUpdate) return;
    // Catches up with a change that came while the component was disabled and not subscribed.
    FollowLanguage();
    Terms::OnChange.Add(this, &Localization_TextObjectToggler::FollowLanguage);
}
void Localization_TextObjectToggler::Disabled() {
    Terms::OnChange.Remove(this, &Localization_TextObjectToggler::FollowLanguage);
}

void Localization_TextObjectToggler::FollowLanguage() {
    std::string language = LanguageManager::CurrentLangaugeCode();
    if (language == shownLanguage) return;
    // Noted before the text is built, so repeated events for the same language do no work.
    shownLanguage = language;
    for (TextMesh* mesh : m_textMeshObjs)
        if (mesh) mesh->Object().SetActive(true);
    ShowTerm();
}

void Localization_TextObjectToggler::SetText_ByLocKey(const std::string& locKey, const std::string& prepend,
                                                      const std::string& append, const std::string& replace) {
    m_locKey = locKey;
    // An empty key is stored but leaves the shown text and the fixed parts as they are. From then
    // on ShowTerm does nothing.
    if (locKey.empty()) return;
    m_unlocalizedPrepend = prepend;
    m_unlocalizedAppend = append;
    m_unlocalizedReplace = replace;
    ShowTerm();
}

void Localization_TextObjectToggler::SetText(const std::string& text, const std::string& prepend,
                                             const std::string& append) {
    m_unlocalizedPrepend = prepend;
    m_unlocalizedAppend = append;
    ShowOnAll(prepend + text + append);
}

void Localization_TextObjectToggler::ShowTerm() {
    if (m_locKey.empty()) return;
    std::string text = m_unlocalizedPrepend + ScriptLocalization::Get(m_locKey) + m_unlocalizedAppend;
    // The replacement is made after joining, so "{#}" is also filled in the fixed parts: "{#}
    // left" with "3" gives "3 left". With an empty replacement the mark stays in the text.
    ShowOnAll(m_unlocalizedReplace.empty() ? text : Text::Replace(text, "{#}", m_unlocalizedReplace));
}

void Localization_TextObjectToggler::ShowOnAll(const std::string& text) {
    for (TextMesh* mesh : m_textMeshObjs)
        if (mesh) mesh->text = text;
}

std::string Localization_TextObjectToggler::GetText() const {
    // The first mesh speaks for all of them, as ShowOnAll gives them the same text.
    return m_textMeshObjs.empty() ? "" : m_textMeshObjs.front()->text;
}
bool Localization_TextObjectToggler::IsTextMeshActive() const {
    return !m_textMeshObjs.empty() && m_textMeshObjs.front()->Object().IsActive();
}
SceneObject* Localization_TextObjectToggler::GetActiveTextObject() const {
    return IsTextMeshActive() ? &m_textMeshObjs.front()->Object() : nullptr;
}

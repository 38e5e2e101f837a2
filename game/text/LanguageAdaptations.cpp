/*
 * Shows, hides and moves objects according to the player's language. The first two components
 * listen for a change of language while they are enabled and drop out when disabled, each to an
 * event of its own. The tag's place is worked out only when Adapte is called, after the text is
 * set.
 */
#include "game/text/LanguageAdaptations.h"

#include "engine/text/Terms.h"
#include "engine/text/Unicode.h"
#include "game/core/ExtensionUtils.h"
#include "game/text/LanguageManager.h"
#include "game/text/Modal_LanguageSelector.h"

DESCRIBE(IconChange, cnSprite, enSprite, cnObj, enObj, rusObj, foreignObj)
DESCRIBE(Localization_ObjectHiderShower, m_pollForLanguageUpdate, m_showInEnglish, m_showInNonEnglish)
DESCRIBE(AdapteTextMeshPosWithTag, m_Mesh, m_Tag, startInterval, textMeshFontSize, startTextMeshPos)

void IconChange::Enabled() {
    // A change that came while this was disabled went unheard, so it is made up for here.
    Refresh();
    Modal_LanguageSelector::OnLanguageChange.Add(this, &IconChange::Refresh);
}
void IconChange::Disabled() { Modal_LanguageSelector::OnLanguageChange.Remove(this, &IconChange::Refresh); }

void IconChange::Refresh() {
    bool chinese = ExtensionUtils::IsCNLanguage(), russian = ExtensionUtils::IsRussiaLanguage();
    auto show = [](SceneObject* object, bool on) {
        if (object) object->SetActive(on);
    };
    if (cnSprite) cnSprite->SetEnabled(chinese);
    if (enSprite) enSprite->SetEnabled(!chinese);
    show(cnObj, chinese);
    // This object stands for all languages but Chinese. Where it is set, enObj stays hidden and
    // rusObj is left as it is; without it, those two share the other languages.
    show(foreignObj, !chinese);
    show(enObj, !foreignObj && !chinese && !russian);
    if (!foreignObj) show(rusObj, russian);
}

void Localization_ObjectHiderShower::Enabled() {
    if (!m_pollForLanguageUpdate) return;
    FollowLanguage();
    Terms::OnChange.Add(this, &Localization_ObjectHiderShower::FollowLanguage);
}
void Localization_ObjectHiderShower::Disabled() {
    Terms::OnChange.Remove(this, &Localization_ObjectHiderShower::FollowLanguage);
}

void Localization_ObjectHiderShower::FollowLanguage() {
    std::string language = LanguageManager::CurrentLangaugeCode();
    if (language == shownLanguage) return;
    // Noted before SetActive, which may enable this component and so lead back here; that second
    // call then finds nothing new and returns.
    shownLanguage = language;
    Object().SetActive(LanguageManager::CurrentLanguageIsEnglish() ? m_showInEnglish : m_showInNonEnglish);
}

void AdapteTextMeshPosWithTag::Adapte() {
    // The text is taken as centred, with each letter as wide as the next.
    float length = textMeshFontSize * float(Unicode::Length(m_Mesh->text));
    Vec3 place = m_Tag->LocalPosition();
    // The left end of the text, half a letter to the right, less the gap. With size 2, five
    // letters, start 0 and gap 1, the length is 10 and x is 1 + (0 - 5) - 1 = -5.
    place.x = textMeshFontSize * 0.5f + (startTextMeshPos - length * 0.5f) - startInterval;
    m_Tag->SetLocalPosition(place);
}

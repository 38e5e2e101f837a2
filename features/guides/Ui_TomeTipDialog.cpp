/*
 * Shows a TomeTip one page at a time and passes the player's taps on to it. SetData draws the
 * tip's current page and remembers the tip; Tapped and PreviousTapped move the tip and then call
 * SetData again, so the page number lives in the tip and not in the window. Once the tip reports
 * DialogComplete, the window hides, forgets the tip and tells it.
 */
#include "features/guides/Ui_TomeTipDialog.h"

#include "engine/scene/Scene.h"
#include "features/guides/TomeTip.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/motion/Tween.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(Ui_TomeTipDialog, m_drawnSpeaker, m_drawnFocalObject, focalName, headerLabel, wideText, narrowText, pageCount,
         nextArrow, doneMark, previousArrow, m_transitioner, Tapped, PreviousTapped)

bool Ui_TomeTipDialog::IsAnyShowing() {
    auto* window = Scene::FindFirst<Ui_TomeTipDialog>();
    return window && window->IsShowing();
}

// Creatures look the other way, towards the text, but for those that do already.
static bool LooksAway(const MatchObjectDefinition& kind) {
    return kind.IsAMonsterDef() && kind.PrefabName != "Miren_Idle" && kind.PrefabName != "Dragon_TAMSEL_Dialog";
}

// Null means that the name has no definition and the icon's object was switched off; SetData picks
// its layout by that.
static const MatchObjectDefinition* ShowKind(Sprite& icon, const std::string& name) {
    const auto* kind = MatchObjectDefinition::Find(name);
    icon.Object().SetActive(kind);
    if (!kind) return nullptr;
    UiAtlasUtils::SetCreateItemSprite(icon, kind);
    icon.flipX = LooksAway(*kind);
    return kind;
}

void Ui_TomeTipDialog::SetData(TomeTip& tip) {
    m_currentTomeTip = &tip;
    const TomeTipStep& step = tip.CurrentStep();
    ShowKind(*m_drawnSpeaker, step.SpeakerPrefab);
    const auto* focal = ShowKind(*m_drawnFocalObject, step.FocalObjectPrefab);
    focalName->SetText(focal ? focal->Name() : "");
    headerLabel->SetText(tip.m_locKey_header.empty() ? "" : ScriptLocalization::Get(tip.m_locKey_header));
    pageCount->SetText(tip.HasMultiplePages() ? fmt::format("{}/{}", step.PageNumber, tip.NumPages()) : "");
    // One label takes the text and the other is emptied, or words of the page before would stay
    // beside it.
    wideText->SetText(focal ? "" : step.Text());
    narrowText->SetText(focal ? step.Text() : "");
    previousArrow->SetActive(step.PageNumber > 1);
    nextArrow->SetActive(!tip.OnLastPage());
    doneMark->SetActive(tip.OnLastPage());
    Tween::PunchScale(Object(), "Punch TomeTip", 1, 0.025f);
    BouncingArrow::Enable(step.ArrowID);
}

void Ui_TomeTipDialog::Tapped() {
    if (!m_currentTomeTip) return;
    m_currentTomeTip->Advance();
    if (!m_currentTomeTip->DialogComplete) return SetData(*m_currentTomeTip);
    m_transitioner->Hide();
    // The pointer is cleared before the call, so a SetData made from within it isn't undone
    // afterwards.
    std::exchange(m_currentTomeTip, nullptr)->TomeTipFinishedShowing();
}

void Ui_TomeTipDialog::PreviousTapped() {
    if (!m_currentTomeTip) return;
    m_currentTomeTip->GoBackOnePage();
    SetData(*m_currentTomeTip);
}

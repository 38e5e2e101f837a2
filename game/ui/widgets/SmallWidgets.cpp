/*
 * Unrelated small components: a countdown, a backdrop's opacity, a spinner, a label style and a
 * text shared by meshes. The countdown displays the seconds it is given and doesn't lower them
 * itself.
 */
#include "game/ui/widgets/SmallWidgets.h"

#include "engine/host/Clock.h"
#include "engine/render/TextMesh.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/time/Timer.h"
#include "game/text/ScriptLocalization.h"

DESCRIBE(ProgressMeter_TimeDown, m_endState, m_sprite_clock, m_sprite_skull, m_label_header, m_label_timer, m_meter)
DESCRIBE(ScoreBackdrop)
DESCRIBE(LoadingIndicator, speed)
DESCRIBE(TextAttr, color, effctColor, effect, effectiveSpacing)
DESCRIBE(TextMeshRich, m_TextMeshList)
DESCRIBE(Component_FreeButton, Clicked)

void ProgressMeter_TimeDown::EachFrame() {
    // Expiry is final: seconds set afterwards change nothing.
    if (m_expired) return;
    // Exactly 0 has not expired yet; the timer text is merely empty until the value turns
    // negative.
    if (m_secondsLeft < 0) return Expire();
    m_label_timer->SetText(m_secondsLeft == 0 ? "" : Timer::GetDisplayString(m_secondsLeft, false));
    // A duration of 0 would divide by zero, so it shows a full bar; 30 of 120 seconds gives 0.25.
    m_meter->SetValue(m_duration == 0 ? 1 : m_secondsLeft / m_duration);
}
void ProgressMeter_TimeDown::Expire() {
    m_expired = true;
    m_meter->SetValue(0);
    if (m_endState == TimeDownEndStateID::KillMeter) return Object().Destroy();
    m_label_header->SetText(ScriptLocalization::Get("Script/Expired"));
    m_label_timer->SetText(ScriptLocalization::Get("Script/ContentsPerished"));
    m_sprite_clock->SetActive(false);
    m_sprite_skull->SetActive(true);
}

void ScoreBackdrop::EachFrame() {
    if (!Game::CurrentLevel() || !Game::CurrentLevel()->LoadComplete()) return;
    if (Widget* widget = Get<Widget>())
        widget->color.a = Game::InAnEventArea_Type2_ScorePuzzle() ? 173 / 255.f : 46 / 255.f;
    // The opacity is set once; until the level has loaded, the check above tries again in the next
    // frame.
    SetEnabled(false);
}

void LoadingIndicator::EachFrame() {
    // At speed 200, a frame of 0.02 seconds turns it by 4 degrees.
    Object().SetLocalAngles(Object().LocalAngles() + Vec3{0, 0, speed * Clock::FrameTime()});
}

void TextAttr::SetAttr(Label& label) const {
    label.color = color;
    label.effect = effect;
    label.effectColor = effctColor;
    label.effectDistance = effectiveSpacing;
}

void TextMeshRich::Updatetext(std::string_view text) {
    for (TextMesh* each : m_TextMeshList)
        if (each) each->text = text;
}

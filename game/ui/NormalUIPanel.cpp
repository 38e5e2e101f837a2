/*
 * Keeps the shown state of a full-screen panel, closes it through UIUtil and passes each frame to
 * _OnUpdate.
 */
#include "game/ui/NormalUIPanel.h"

#include "game/ui/UIUtil.h"

DESCRIBE(NormalUIPanel)

void NormalUIPanel::OnShow() { isOnShow = canPlayCloseAudio = true; }
void NormalUIPanel::OnHide(bool openNext) {
    UIUtil::CloseView(this, openNext);
    // Cleared last, so isOnShow is still true while CloseView runs.
    isOnShow = false;
}
void NormalUIPanel::EachFrame() { _OnUpdate(); }
void NormalUIPanel::PlayPageAudio(bool) const {}

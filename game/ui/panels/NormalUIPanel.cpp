/*
 * Does what all panels share when they open and close: the page sounds, the entry with the back
 * key and the flags. OnHide also gives the turn back to UIUtil, which may open the next panel.
 */
#include "game/ui/panels/NormalUIPanel.h"

#include "game/core/Questions.h"
#include "game/ui/dialogs/BackKey.h"
#include "game/ui/dialogs/Component_Ui_IsModal.h"
#include "game/ui/panels/PageSounds.h"
#include "game/ui/panels/UIUtil.h"

DESCRIBE(NormalUIPanel, isPlayPageAudio)

void NormalUIPanel::OnShow() {
    if (isPlayPageAudio) PageSounds::PlayOpen();
    isOnShow = canPlayCloseAudio = true;
    BackKey::Enter(Object());
}

void NormalUIPanel::OnHide(bool openNext) {
    // Cleared first, so that the back key can't close it twice.
    canPlayCloseAudio = false;
    if (isPlayPageAudio) PageSounds::PlayClose();
    BackKey::Leave(Object());
    UIUtil::CloseView(this, openNext);
    isOnShow = false;
}

void NormalUIPanel::EachFrame() {
    bool mayClose =
        canPlayCloseAudio && !isShowTween && !Component_Ui_IsModal::AreAnyPopupsShowing() && !Questions::IsGuiding();
    if (mayClose && BackKey::IsFor(Object())) OnHide(true);
    _OnUpdate();
}

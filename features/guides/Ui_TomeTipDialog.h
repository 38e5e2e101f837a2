// The window of a game tip, page by page.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/ui/dialogs/Component_Ui_UITransition.h"

class TomeTip;

class Ui_TomeTipDialog : public Component {
    DESCRIBED(Ui_TomeTipDialog, Component)
public:
    Ref<Sprite> m_drawnSpeaker, m_drawnFocalObject;
    Ref<Label> focalName, headerLabel, wideText, narrowText, pageCount;
    Ref<SceneObject> nextArrow, doneMark, previousArrow;
    Ref<Component_Ui_UITransition> m_transitioner;

    // Also false while no transitioner is set, so IsAnyShowing needs no check of its own.
    bool IsShowing() const { return m_transitioner && m_transitioner->IsShowing(); }
    static bool IsAnyShowing();
    void SetData(TomeTip& tip);
    void Tapped();
    void PreviousTapped();

private:
    // Not owned, so the tip has to live until its last page is tapped. Null before SetData and
    // after that tap.
    TomeTip* m_currentTomeTip = nullptr;
};

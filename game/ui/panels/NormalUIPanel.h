// The base of all panels that fill the screen, such as shops, missions and mails. UIUtil makes, opens and queues them.
//
//     void MailPanel::OnShow() {
//         NormalUIPanel::OnShow();
//         Object().SetActive(true);
//         tween.PlayShow(…);
//     }
#pragma once

#include "engine/scene/SceneObject.h"

class NormalUIPanel : public Component {
    DESCRIBED(NormalUIPanel, Component)
public:
    bool isShowTween = false;        // while its own show or hide tween runs; the back key waits
    bool isPlayPageAudio = true;     // the sounds of turning a page
    bool isOnShow = false;           // between OnShow and OnHide
    bool isFinalUI = false;          // the page of a final result goes before all others that wait
    bool canPlayCloseAudio = false;  // the back key may close it

    // It is its turn. The object is still switched off.
    virtual void OnShow();
    // It has closed, or begins to; `openNext`: the next panel that waits may come.
    virtual void OnHide(bool openNext);
    virtual void _OnUpdate() {}

protected:
    void EachFrame() override;
};

// How a panel comes and goes: it slides in from below, or pops up in its place. Its template may tell otherwise.
//
//     <MailPanel><tweenInfo tweenTr="Dialog" showType="缩放"/></MailPanel>
#pragma once

#include "engine/scene/Event.h"
#include "engine/tween/Tweens.h"

struct TweenInfo {
    RECORD(TweenInfo)

    Ref<SceneObject> tweenTr;                 // what moves
    NESTED_ENUMERATION(ShowType, 位移, 缩放)  // a slide; a pop
    ShowType showType = ShowType::位移;

    // ---- the slide ----
    float moveTime = 0.35f, poshideTime = 0.6f;
    Vec2 initPos{0, -1500}, toPos;  // from here to there, and back
    Ease tweenEase = Ease::InOutQuad, posHideEase = Ease::InBack;

    // ---- the pop ----
    float toScaleTime = 1, scaleHideTime_1 = 0.35f;
    Vec3 scaleSize{1.1f, 1.1f, 1.1f};
    Ease scaleEase = Ease::OutElastic, hideScaleEase = Ease::InBack;

    Callback<> showAction, hideAction;  // whenever it has come or gone

    TweenInfo() = default;
    // The target waits at initPos from now on.
    TweenInfo(SceneObject& target, Callback<> show, Callback<> hide);

    bool IsNull() const { return !tweenTr; }
    void ShowTween(Callback<> shown = {});
    // Waits a frame below the screen before it slides, so that it can be laid out; showAction isn't run.
    void DelayShowTween(Callback<> shown = {});
    void HideTween(Callback<> hidden = {});
    // The next time it goes, it doesn't slide: another panel takes its place.
    void SetQuickHide() { isQuickHide = true; }

private:
    void Stop();
    void SlideIn(std::function<void()> then);

    bool showComplete = false;  // the last slide in came to its end
    bool isQuickHide = false;
};

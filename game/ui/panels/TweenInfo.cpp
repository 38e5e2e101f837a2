#include "game/ui/panels/TweenInfo.h"

#include "engine/ui/Widget.h"

DESCRIBE(TweenInfo, tweenTr, showType, moveTime, poshideTime, initPos, toPos, tweenEase, posHideEase, toScaleTime,
         scaleHideTime_1, scaleSize, scaleEase, hideScaleEase)

TweenInfo::TweenInfo(SceneObject& target, Callback<> show, Callback<> hide)
    : tweenTr(target), showAction(std::move(show)), hideAction(std::move(hide)) {
    target.SetLocalPosition(initPos);
}

// The record lives in a component above its target or on it, so whatever ends the component ends the tween.

static constexpr const char* name = "Panel";

// One that comes back while it goes must not be closed by the end of its way out, and the other way round.
void TweenInfo::Stop() { Tweens::Stop(*tweenTr, {.name = name}); }

void TweenInfo::SlideIn(std::function<void()> then) {
    showComplete = false;
    tweenTr->SetLocalPosition(initPos);
    Tweens::MoveTo(*tweenTr, toPos, moveTime).Name(name).Ease(tweenEase).OnEnd(tweenTr.Get(), [this, then] {
        showComplete = true;
        then();
    });
}

void TweenInfo::ShowTween(Callback<> shown) {
    auto end = [this, shown] {
        showAction();
        shown();
    };
    Stop();
    if (showType == ShowType::位移) return SlideIn(end);
    tweenTr->GetOrAdd<Widget>().color.a = 1;
    tweenTr->SetLocalPosition({});
    tweenTr->SetLocalScale(1);
    Tweens::ScaleTo(*tweenTr, scaleSize, toScaleTime).Name(name).Ease(scaleEase).OnEnd(tweenTr.Get(), end);
}

void TweenInfo::DelayShowTween(Callback<> shown) {
    Stop();
    tweenTr->SetLocalPosition(initPos);
    // A tween of no duration takes one frame.
    Tweens::MoveTo(*tweenTr, initPos, 0).Name(name).OnEnd(tweenTr.Get(), [this, shown] {
        SlideIn([shown] { shown(); });
    });
}

void TweenInfo::HideTween(Callback<> hidden) {
    auto end = [this, hidden] {
        hideAction();
        hidden();
    };
    Stop();
    if (showType == ShowType::位移) {
        if (std::exchange(isQuickHide, false)) return end();
        Tweens::MoveTo(*tweenTr, initPos, showComplete ? poshideTime : moveTime * 0.5f)
            .Name(name)
            .Ease(showComplete ? posHideEase : tweenEase)
            .OnEnd(tweenTr.Get(), end);
    } else
        Tweens::ScaleTo(*tweenTr, 0.9f, scaleHideTime_1)
            .Name(name)
            .Ease(hideScaleEase)
            .OnEnd(tweenTr.Get(), [this, end] {
                tweenTr->SetLocalScale(0);
                end();
            });
}

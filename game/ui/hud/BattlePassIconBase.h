// The picture and the bar on a HUD button that show which pass or event there is, and how far. Points fly there, and
// the bar fills while they land. Who owns the button joins what it shows:
//
//     static const bool joined = BattlePassIconBase::Counts("passBtn", [] { return BattlePassIconBase::Exp{3, 10}; });
#pragma once

#include <functional>

#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/core/time/Timer.h"
#include "game/ui/flights/FlightTarget.h"

class BattlePassIconBase : public Component, public FlightTarget {
    DESCRIBED(BattlePassIconBase, Component)
public:
    struct Exp {
        int now = 0, max = 0;   // 0: only what there is now
        std::string picture{};  // empty: the template's
        bool isGrey = false;
        bool operator==(const Exp&) const = default;
    };
    static bool Counts(const char* button, std::function<Exp()> exp);

    void HoldNumber() override { stopRefresh = true; }
    void CountUp(float seconds) override;

    Ref<Sprite> eventTypeIcon;  // where the points land
    Ref<Slider> progress;
    Ref<Label> progressText;

protected:
    void Enabled() override;
    void EachFrame() override;

private:
    void ShowPresent();
    void TweenUpdate();
    void Show(int now);

    bool stopRefresh = false;  // points are on their way
    float tweenTime = 0.5f;
    Exp current{-1};  // what it shows
    Timer refreshTimer{0.2f};
    std::function<Exp()> exp;
};

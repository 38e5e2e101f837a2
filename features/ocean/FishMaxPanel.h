// Celebrates a fish that has grown up.
#pragma once

#include "game/ui/panels/SlidingPanel.h"

class MatchObjectDefinition;

class FishMaxPanel : public SlidingPanel {
    DESCRIBED(FishMaxPanel, SlidingPanel)
public:
    // Keeps only the address, so the definition must outlive the panel. Call it before Fill, which
    // leaves the dialog untouched without one.
    void InitInfo(const MatchObjectDefinition& kind) { def = &kind; }

    int iconSize = 200;
    float showTime = 1;
    Ease tweenEase = Ease::InOutBack;

protected:
    void Fill() override;

private:
    const MatchObjectDefinition* def = nullptr;
};

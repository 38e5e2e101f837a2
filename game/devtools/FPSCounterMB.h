// Counts the frames a second.
#pragma once

#include <string>

#include "engine/scene/Component.h"

class FPSCounterMB : public Component {
    DESCRIBED(FPSCounterMB, Component)
public:
    float frequency = 0.5f;  // seconds between two counts
    int nbDecimal = 1;
    std::string FramePerSecond;

protected:
    void Created() override;
    void EachFrame() override;

private:
    float sum = 0, time = 0;
    int frames = 0;
};

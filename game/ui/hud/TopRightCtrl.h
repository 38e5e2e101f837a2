// Closes the gaps in a grid of buttons that appear and go by themselves.
#pragma once

#include "engine/ui/Grid.h"

class TopRightCtrl : public Component {
    DESCRIBED(TopRightCtrl, Component)
protected:
    void EachFrame() override;

private:
    float untilCheck = 0;
    int preCount = -1;
};

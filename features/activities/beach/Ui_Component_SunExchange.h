// Once the sun activity is over, what it was played with can be exchanged for sun.
#pragma once

#include "game/ui/widgets/InWorldPop.h"

class Ui_Component_SunExchange : public InWorldPop {
    DESCRIBED(Ui_Component_SunExchange, InWorldPop)
public:
    void ClickExchange();

protected:
    void Fill() override;
};

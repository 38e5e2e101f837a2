// A tap on a fish of the ocean island: into the bag with it, or into the lagoon.
#pragma once

#include "game/ui/widgets/InWorldPop.h"

class Ui_Component_SaveFish : public InWorldPop {
    DESCRIBED(Ui_Component_SaveFish, InWorldPop)
public:
    void ClickSaveBox();
    void ClickSaveSea();

protected:
    void Fill() override;
};

// Offers an island that lies under fog and is bought: what it holds, and its price. Once paid, its fog goes.
#pragma once

#include "game/ui/panels/SlidingPanel.h"

class Component_FogArea;

class IslandPanel : public SlidingPanel {
    DESCRIBED(IslandPanel, SlidingPanel)
public:
    static void Open(Component_FogArea& area);

protected:
    void Fill() override;

private:
    Ref<Component_FogArea> area;
};

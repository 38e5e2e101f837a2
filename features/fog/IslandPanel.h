// Offers an island that lies under fog and is bought: what comes with it, and its price. Once paid, its fog goes.
#pragma once

#include "game/ui/panels/SlidingPanel.h"

class Component_FogArea;
struct ChargeIslandData;

class IslandPanel : public SlidingPanel {
    DESCRIBED(IslandPanel, SlidingPanel)
public:
    static void Open(Component_FogArea& area);
    void OnClickHintBtn();
    void OnHide(bool openNext) override;

protected:
    void Fill() override;

private:
    const ChargeIslandData* data = nullptr;
    Ref<Component_FogArea> area;
    bool haveClickBuyBtn = false;
};

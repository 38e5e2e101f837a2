// The book of all that was found. A tab for each page of the table in AtlasRedUtils, and on it a row for each chain.
#pragma once

#include "features/collection/AtlasRedUtils.h"
#include "game/ui/panels/SlidingPanel.h"

class AtlasInfoItem;
class Slider;

class AtlasUIPanel : public SlidingPanel {
    DESCRIBED(AtlasUIPanel, SlidingPanel)
public:
    bool isOcean = false;  // the one for the island under the sea
    Ref<Slider> progress;  // how much was met of what belongs to an activity's island

    void OnShow() override;

protected:
    void Fill() override;
    bool GetIsActiveAtIndex(int tab) const override;
    bool TabRedShow(int tab) const override;

private:
    const std::vector<AtlasPage>& Pages() const { return isOcean ? AtlasRedUtils::oceanPages : AtlasRedUtils::pages; }
    Routine ShowRows(std::vector<const DiscoveryChain*> chains);
    void RefreshTotalProgress();

    RoutineHandle filling;
    bool wasOpen = false;
};

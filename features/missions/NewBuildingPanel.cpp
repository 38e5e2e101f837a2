/*
 * Spreads one progress value over a row of stars.
 */
#include "features/missions/NewBuildingPanel.h"

DESCRIBE(NewBuildingPanel, buildingStars, OnClickClose)

void NewBuildingPanel::ShowStartProgress(float value) {
    float count = float(buildingStars.size());
    // With four stars, 0.6 gives 2.4: two are full, the third 0.4, the last empty.
    for (size_t i = 0; i < buildingStars.size(); ++i)
        buildingStars[i]->fill = std::clamp(value * count - float(i), 0.0f, 1.0f);
}

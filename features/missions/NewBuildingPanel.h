// The stars of a new building.
#pragma once

#include "engine/ui/Sprite.h"

class NewBuildingPanel : public Component {
    DESCRIBED(NewBuildingPanel, Component)
public:
    void InitInfo() { Object().SetActive(true); }
    void ShowStartProgress(float value);  // of all stars together, 0 to 1
    void OnClickClose() { Object().SetActive(false); }

private:
    std::vector<Ref<Sprite>> buildingStars;
};

// What a tapped object still holds, by name: boxes, carts and sites release it when they are tapped. Meanwhile they
// don't merge.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/save/records/SaveFields.h"

class DrawnObject;

class PendingOutputs : public Component {
    DESCRIBED(PendingOutputs, Component)
public:
    std::vector<std::string> OutputResourcesName;
    std::vector<bool> OutIsLVDrawnList;  // for each: it belongs to an island's levels
    void OutResources();                 // all that it holds
    void OutResources(int outCount);
    std::string OutputHeadIconName() const;  // the first of its kind, shown for all; empty when it holds none

    void ShowOutResourcesIcon(bool isRed = false);  // red while the board has no room for it

    // How many an object holds.
    static int CountIn(const DrawnObject& object);

    void Hold(std::vector<std::string> names);

    static const SaveFields<PendingOutputs> fields;

private:
    bool ReleaseOutput(size_t index);
};

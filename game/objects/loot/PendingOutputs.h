// What a tapped object still holds, by name: boxes, carts and sites release it when they are tapped. Meanwhile they
// don't merge.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/core/Moment.h"
#include "game/save/records/SaveFields.h"

class DrawnObject;

class PendingOutputs : public Component {
    DESCRIBED(PendingOutputs, Component)
public:
    std::vector<std::string> OutputResourcesName;
    std::vector<bool> OutIsLVDrawnList;  // for each: it comes a step higher
    void OutResources();                 // all that it holds
    void OutResources(int outCount);
    std::string OutputHeadIconName() const;  // the first of its kind, shown for all; empty when it holds none

    void ShowOutResourcesIcon(bool isRed = false);  // red while the board has no room for it

    // How many an object holds.
    static int CountIn(const DrawnObject& object);

    // With a mark for each that comes a step higher, or none at all.
    void Hold(std::vector<std::string> names, std::vector<bool> raised = {});
    // One that has come a step higher.
    static inline Moment<DrawnObject&> Raised;

    static const SaveFields<PendingOutputs> fields;

private:
    bool ReleaseOutput(size_t index);
};

// A text over a board object, saved with it.
#pragma once

#include "engine/host/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/save/records/ObjectRecord.h"

class DrawnObject;

class Component_ObjectLabel : public Component {
    DESCRIBED(Component_ObjectLabel, Component)
public:
    // Callers have to test the result for null before they use it.
    static Component_ObjectLabel* Create(DrawnObject& object, const std::string& label) {
        UNBUILT("labels of board objects");
        return nullptr;
    }
    void SetText(const std::string& label) {}
    // Leaves everything to the inherited Destroy(), as the label declares no fields that would
    // need tidying first.
    void Remove() { Destroy(); }
    SaveData_ObjectLabelComponent GetSaveDataObject() const { return {}; }
};

// A monument on which dragons work until it becomes the next one of its chain.
#pragma once

#include "engine/scene/SceneObject.h"

class DrawnObject;
class MatchObjectDefinition;
class WorkableOn;

class YsmereMonument : public Component {
    DESCRIBED(YsmereMonument, Component)
public:
    void Tapped();  // asks whether all dragons shall work on it
    bool HasNextMonument() const { return m_nextMonumentDef != nullptr; }
    static float WorkRequired(const MatchObjectDefinition& monument);

protected:
    void Started() override;
    void EachFrame() override;

private:
    Ref<WorkableOn> m_workable;
    const MatchObjectDefinition* m_nextMonumentDef = nullptr;
};

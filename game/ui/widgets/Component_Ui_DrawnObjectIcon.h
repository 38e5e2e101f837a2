// Holds a board object as an icon of the UI, fitted into the box of the collider on its own object.
#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

class DrawnObject;
enum class RenderQueueModifierID : int;

class Component_Ui_DrawnObjectIcon : public Component {
    DESCRIBED(Component_Ui_DrawnObjectIcon, Component)
public:
    float m_scale = 1;  // of the box

    // In place of the one it holds. DrawnObject::CreateIcon_ForUi makes the object and attaches it.
    void AttachDrawnObject(DrawnObject& object, bool alignToBottom, RenderQueueModifierID modifier = {});
    void SetIconScale(float to);
    void Punch();
    DrawnObject* DrawnObj() const;
    bool HasDrawnObject() const { return DrawnObj() != nullptr; }
    std::string PrefabNameOfDrawnObject() const;

protected:
    void Enabled() override { Punch(); }
    void EachFrame() override;

private:
    bool Fit();
    Ref<DrawnObject> m_drawnObject;
    bool m_alignToBottom = true;
    bool m_started = false;  // it is fitted and seen
};

// Holds a board object as an icon of the UI, fitted into the box of the collider on its object.
#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

class DrawnObject;
class Widget;
enum class RenderQueueModifierID : int;

class Component_Ui_DrawnObjectIcon : public Component {
    DESCRIBED(Component_Ui_DrawnObjectIcon, Component)
public:
    Ref<Widget> m_drawInFrontOf;
    float m_scale = 1;

    // In place of the one it holds. DrawnObject::CreateIcon_ForUi makes the object and attaches it.
    void AttachDrawnObject(DrawnObject& object, bool alignToBottom);
    void AttachDrawnObject(DrawnObject& object, bool alignToBottom, RenderQueueModifierID modifier);
    void SetIconScale(float to);
    void Punch();
    DrawnObject* DrawnObj() const;
    bool HasDrawnObject() const { return DrawnObj() != nullptr; }
    std::string PrefabNameOfDrawnObject() const;

private:
    Ref<DrawnObject> m_drawnObject;
};

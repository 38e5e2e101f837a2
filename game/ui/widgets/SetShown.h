// Shows or hides a part of the screen. What a scene or a template leaves out is none, and stays so.
#pragma once

#include "engine/scene/SceneObject.h"

inline void SetShown(SceneObject* object, bool on) {
    if (object) object->SetActive(on);
}
inline void SetShown(Component* component, bool on) {
    if (component) component->Object().SetActive(on);
}

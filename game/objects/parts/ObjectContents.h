// What lies in or on a board object and shows or not: the eggs in a nest, a question mark over somebody who has
// something to tell.
#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

// Shows so many eggs as the nest has taps left.
class Component_Nest : public Component {
    DESCRIBED(Component_Nest, Component)
public:
    std::vector<Ref<SceneObject>> eggs;
    void UpdateEggVisibility(int eggsLeftInNest);
    void Tapped(int eggsLeftInNest) { UpdateEggVisibility(eggsLeftInNest); }

protected:
    void Started() override;
};

// Hangs right below the object; `DrawnObject::Object().GetInChildren<Component_ObjectContainer>()` finds it.
class Component_ObjectContainer : public Component {
    DESCRIBED(Component_ObjectContainer, Component)
public:
    Ref<SceneObject> contained;
    void SetActive(bool active);
    void ActivateObject() { SetActive(true); }
    void DeactivateObject() { SetActive(false); }
};

// A small scene to try the developer console on: an object that turns and changes its colour, and a text that tells how
// to command it. "look ConsoleExample" shows it.
#pragma once

#include "engine/render/Material.h"
#include "engine/scene/SceneObject.h"

class ExampleObject : public Component {
    DESCRIBED(ExampleObject, Component)
public:
    float rotateSpeed = 15;  // degrees a second
    std::vector<std::shared_ptr<Material>> materials;

    void ToggleRotation() { isRotating = !isRotating; }
    void SetRotatingSpeed(float speed);
    void SetMaterial(const std::string& name);
    std::string GetCurrentMaterial() { return currentMaterial ? currentMaterial->name : ""; }

protected:
    void Created() override;
    void EachFrame() override;

private:
    bool isRotating = false;
    std::shared_ptr<Material> currentMaterial;
};

class ExampleScene : public Component {
    DESCRIBED(ExampleScene, Component)
public:
    bool showsHelp = true;
    Ref<SceneObject> help;

protected:
    void EachFrame() override { help->SetActive(showsHelp); }
};

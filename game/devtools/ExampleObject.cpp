/*
 * Shows how a component is commanded from the console: it turns about its y axis, and the
 * described operations change its speed and material. Created picks the starting state, EachFrame
 * turns the object while isRotating is set.
 */
#include "game/devtools/ExampleObject.h"

#include "engine/host/Clock.h"
#include "engine/render/Renderable.h"
#include "engine/text/Text.h"
#include "game/core/DebugTool.h"
#include "game/core/Globals.h"

DESCRIBE(ExampleObject, rotateSpeed, materials, ToggleRotation, SetRotatingSpeed, SetMaterial, GetCurrentMaterial)
DESCRIBE(ExampleScene, showsHelp, help)

void ExampleObject::Created() {
    // The first material is only noted as the current one; the renderer is not touched until
    // SetMaterial.
    if (materials.empty())
        DebugTool::Log("ExampleObject has no materials set");
    else
        currentMaterial = materials[0];
    isRotating = Globals::CoinFlip();
}
void ExampleObject::EachFrame() {
    // Multiplied by the frame's time, so rotateSpeed is per second whatever the frame rate.
    if (isRotating) Object().SetLocalAngles(Object().LocalAngles() + Vec3{0, rotateSpeed * Clock::FrameTime()});
}
void ExampleObject::SetRotatingSpeed(float speed) {
    rotateSpeed = speed;
    isRotating = true;
}

void ExampleObject::SetMaterial(const std::string& name) {
    auto found = std::ranges::find_if(materials, [&](const auto& each) { return each->name == name; });
    // An unknown name changes nothing and logs the names that would work.
    if (found == materials.end()) {
        std::vector<std::string> names;
        for (const auto& each : materials) names.push_back(each->name);
        return DebugTool::Log("{} has no material {}; it has {}", Object().Name(), name, Text::Join(names, ", "));
    }
    currentMaterial = *found;
    if (auto* drawn = Get<Renderable>()) drawn->material = currentMaterial;
}

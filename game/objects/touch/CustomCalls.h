// The handlers that the object tables name: what a tap does, and what happens when an object appears, goes, or sees
// land beside it heal. Features add theirs; a name that nobody has added binds nothing.
//
//     static const bool added = CustomCalls::AddTap("CustomCall_TapGift", [](Component_OnTapBehavior& tap) { … });
#pragma once

#include <functional>
#include <string>

#include "game/objects/ObjectTypes.h"

class Component_OnTapBehavior;
class DrawnObject;

class CustomCalls {
public:
    using TapHandler = std::function<void(Component_OnTapBehavior&)>;
    using CreatedHandler = std::function<void(DrawnObject&)>;
    using DestroyedHandler = std::function<void(DrawnObject&, DeathReasonID)>;

    static bool AddTap(std::string name, TapHandler handler);
    static bool AddCreated(std::string name, CreatedHandler handler);  // the adjacent-tile call-backs too
    static bool AddDestroyed(std::string name, DestroyedHandler handler);

    static TapHandler FindTap(const std::string& name);
    static CreatedHandler FindCreated(const std::string& name);
    static DestroyedHandler FindDestroyed(const std::string& name);
};

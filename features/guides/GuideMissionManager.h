// Leads to what a mission or a task asks for: the camera glides there, and an arrow points at it. Panels that wait open
// when the arrow has gone.
#pragma once

#include <vector>

class DrawnObject;
enum class HelpArrowTypeID : int;

class GuideMissionManager {
public:
    // Which of them to lead to: no tap reaches what lies on dead land, so that comes last. None when there are none.
    static DrawnObject* FirstOf(const std::vector<DrawnObject*>& objects);
    // An arrow over the object, for some seconds. One at a time, buttons too.
    static void FindDrawn(DrawnObject* object);
    // Whether there is such a button.
    static bool FindButton(HelpArrowTypeID button, bool hides);
    // The fog that is to be opened next.
    static void FindMist();
    // The character, for whose dish there is no room.
    static void FindRole(int roleID);
    static void MoveCameraToRole(int roleID);
};

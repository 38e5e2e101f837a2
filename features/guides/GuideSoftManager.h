// Hints that hold nobody up: an arrow points at what opens the next fog, until the player has used it.
#pragma once

#include "engine/scene/SceneObject.h"

class DrawnObject;

class GuideSoftManager {
public:
    // On the home islands, when one is entered and after a repair: the next fog, and gifts to open.
    static void CheckSoftGuide();
    // The fog alone.
    static void CheckFirstMist();
    // Points at what can be dug, as long as no guide runs.
    static void CheckGuideSoftExcavate();

    // Once a fog could be opened that only wants Winnowers.
    static void GuideUnlockMist();
    // After a tap on such a fog.
    static void ClickFogGuide();
    // The same hint goes on in the panel of food orders, below this element.
    static void GuideUnlockMistUI(SceneObject& parent, Vec3 localPosition);
    static void EndUnlockMist();

private:
    static inline bool isGuidMisting = false;
    static inline bool isGuideMistByRole = false;  // it points at a character who can cook
    static inline Ref<DrawnObject> guideRoleDrawn;
    static inline Ref<SceneObject> guideUIArrow;
};

// Now and then a merge at home brings a glass case along, which offers a copy of what was made for a while. Once it is
// bought, a tap opens it.
//
// A case is named after the size of what it holds, "ProgressionDupe_Case_2x2", and holds it as its loot.
#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

class DrawnObject;
class MatchObjectDefinition;
class SpriteRenderer;

class TvProgressionDupeController {
public:
    // Beside the new object, if chance wants it and there is room.
    static void CreateCase(DrawnObject& original);
    // Names the case's timer and its entry among what was bought.
    static std::string GetDupeId(const DrawnObject& dupeCase);
    static std::string GetPrefabForWidthAndHeight(const MatchObjectDefinition& kind, bool purchased);
    // As long as nothing can sell it, none appears.
    static bool CanBeOffered();

private:
    static bool ShouldDupe(const DrawnObject& original);
};

class ProgressionDupe : public Component {
    DESCRIBED(ProgressionDupe, Component)
public:
    Ref<SpriteRenderer> glass, cracks;
    Ref<SceneObject> explosionParent;  // the effects of its opening

    void ShowCopy();  // of what it holds
    void Open();

private:
    Routine AwardDupe();
    bool isOpening = false;
};

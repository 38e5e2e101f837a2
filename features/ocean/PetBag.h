// The bag of the ocean island: its button on the HUD, its panel, and how much the fish box takes.
#pragma once

#include <vector>

#include "engine/host/Log.h"
#include "game/objects/Rarity.h"

class DrawnObject;
class MatchObjectDefinition;

class PetBagBtn {
public:
    static bool IsFull() {
        UNBUILT("the bag of the ocean island");
        return true;
    }
    // Slides a note in: the object can be put into the bag, or can't.
    static void ShowTip(bool cansave) {}
    static void HideTip() {}
    // Its picture flies to the button, unless the bag is open.
    static void TakeIn(const DrawnObject& object) { UNBUILT("the flight into the bag of the ocean island"); }
};

// The strip of kinds at the foot of the panel.
class PetBottomMenu {
public:
    static void UpdateAddSingleUI(const MatchObjectDefinition& definition) {}
};

class PetBagPanel {
public:
    static bool IsInPetBagMode() { return false; }  // fish are being put into it
};

class PetBagUtil {
public:
    static bool HasBag();         // the ocean island has one by now
    static bool HaveFishLevel();  // the player has been on the ocean island, and knows its shop

    // The same fish at another step, or none.
    static const MatchObjectDefinition* GetSpecificLevelFishDef(const MatchObjectDefinition& fish, int level);
    static const MatchObjectDefinition* GetMaxFishDef(const MatchObjectDefinition& fish);
    static bool IsGrown(const MatchObjectDefinition& kind);  // a fish at its last step
    static std::vector<const MatchObjectDefinition*> GetMaxLevelFishs(RarityID rarity);
};

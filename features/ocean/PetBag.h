// The bag of the ocean island: its button on the HUD, its panel, and which fish belong together.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/objects/Rarity.h"
#include "game/save/records/BoardRecords.h"
#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/panels/SlidingPanel.h"

class DrawnObject;
class MatchObjectDefinition;

class PetBagBtn {
public:
    static bool IsFull();
    // A note over the button: the object can be put into the bag, or can't.
    static void ShowTip(bool cansave);
    static void HideTip();
    // Its picture flies to the button, unless the bag is open.
    static void TakeIn(const DrawnObject& object);
};

// At the left the species that it holds, along the foot the fish of the one that is chosen. Fish are pulled out of it
// onto the board, and dropped into it; meanwhile all else on the board rests.
class PetBagPanel : public SlidingPanel {
    DESCRIBED(PetBagPanel, SlidingPanel)
public:
    static bool IsInPetBagMode();  // from its first move to its last

    void OnShow() override;
    void OnClickBuyGrid();  // more room
    void OnClickRemove();   // the chosen fish goes back to the island

protected:
    void Created() override;
    void EachFrame() override;
    void Fill() override;
    void Closed() override;

private:
    void OnBagChange() { isStale = true; }
    void FollowDrag(DrawnObject* dragged);
    void Dim(bool on);
    void ShowFish(const struct PetSpecies* species);
    void ShowHeld();

    Ref<Rows> fishRows;
    Ref<SceneObject> removeTr;
    std::string species;  // that is chosen
    bool isHeld = false;  // one of it, over the board
    Ref<SceneObject> chosen;
    bool isStale = false;
};

// All that it holds, one by one. Nothing opens it now.
class BagDrawnPanel : public SlidingPanel {
    DESCRIBED(BagDrawnPanel, SlidingPanel)
protected:
    void Created() override;
    void Fill() override;
};

// Sells more room for gems.
class PetGridBuyPop : public ModalDialog {
    DESCRIBED(PetGridBuyPop, ModalDialog)
public:
    static constexpr int BuyPrice = 300, AddGirdCount = 4;
    void OnSureBuy();
};

// The fish of one species in the bag.
struct PetSpecies {
    std::string chain;
    RarityID rarity;
    std::vector<SaveData_BagDrawn> fish;
    int Count() const;
};

class PetBagUtil {
public:
    static bool HasBag();                      // the ocean island has one by now
    static bool HaveFishLevel();               // the player has been on the ocean island, and knows its shop
    static std::vector<PetSpecies> GetPets();  // the rarer the later
    static void ShowRarity(class Sprite& badge, RarityID rarity);

    // The same fish at another step, or none.
    static const MatchObjectDefinition* GetSpecificLevelFishDef(const MatchObjectDefinition& fish, int level);
    static const MatchObjectDefinition* GetMinFishDef(const MatchObjectDefinition& fish) {
        return GetSpecificLevelFishDef(fish, 1);
    }
    static const MatchObjectDefinition* GetMaxFishDef(const MatchObjectDefinition& fish);
    static bool IsGrown(const MatchObjectDefinition& kind);  // a fish at its last step
    static std::vector<const MatchObjectDefinition*> GetMaxLevelFishs(RarityID rarity);
};

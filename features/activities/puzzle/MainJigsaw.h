// The puzzle on the home board. An easel takes the energy that the player spends, wherever he is; each time it is full
// a box of paint comes out. What lies in the boxes is merged, and a finished paint flies back with a tap: it uncovers a
// piece of the picture (LimitedIslandBuild.h).
#pragma once

#include "engine/scene/SceneObject.h"

class Component_ProgressMeter;
class DrawnObject;

class MainJigsaw {
public:
    // ---- the easel ----
    static DrawnObject* Easel();              // none while it isn't on the board
    static void AddJigsawEnergy(int amount);  // with 0 it only brings forth what is due
    static int CurCollectEnergy() { return energy; }
    static int GetCurMaxJigsawEnergy();  // for the next box; 0 without a puzzle
    static bool IsFull() { return GetCurMaxJigsawEnergy() > 0 && energy >= GetCurMaxJigsawEnergy(); }
    // From 1; the further the picture, the better the paints.
    static int MainJigsawStep();

    // ---- the paints ----
    static void ClickCollectJigsawMaterial(DrawnObject& paint);
    static bool IsClickCollectMaterial() { return bool(collected); }  // one flies
    // Those of an earlier step become the present one's, so that all can be merged.
    static void ChangeMainActivityJigsawMaterial();

private:
    friend struct MainJigsawPlay;
    friend class Component_MainActivityJigsaw;
    static void CreatMaterials();  // all that are due
    static void Landed(const std::string& paint);

    static inline int energy = 0, boxes = 0;  // collected for the next one; that came out
    static inline int definitionID = 1;       // the row that tells how much the next one takes
    static inline Ref<DrawnObject> collected;
};

// The bar over the easel.
class Component_MainActivityJigsaw : public Component {
    DESCRIBED(Component_MainActivityJigsaw, Component)
public:
    float fogClearSpeed = 5;  // how quickly it fills for a box, each second
    void UpdateProgress();
    // It fills once more, then the boxes come.
    void CraatMaterial();

protected:
    void Started() override;

private:
    Ref<Component_ProgressMeter> m_progressMeter;
};

// The world map: from its nodes the player enters the levels. A won level lets the next ones appear.
//
// Each node is a line of the template "WorldMapNodes", named after its level:
//
//     <node name="Level_Start_2" from="LevelNode" position="5,20.6"/>
//
// Which level opens which stands in the level table; a node whose level has no row is left out.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "features/worldmap/SaveData_Map_World.h"
#include "game/core/Singletons.h"

class Component_Ui_UITransition;
class WorldMapLocation;

// The map has two layouts, which differ in these points alone.
struct WorldMapLayout {
    bool hasTowers;                       // they guard the camp, the rewards, the last levels and a captive
    bool hidesLocked;                     // else locked nodes are small and without a name
    std::array<const char*, 4> trophies;  // of a challenge, by how often it was won
    const char* starPair;
    static const WorldMapLayout& Current();
};

class WorldMapManager : public Component, public SingleMono<WorldMapManager> {
    DESCRIBED(WorldMapManager, Component)
public:
    // ---- entering a level ----

    // False when it can't be entered now; the player is told why. With `addCurrentLevelToAndroidStack` the back key
    // leads back to the map.
    static bool TryEnterLevelAndChargeProperEnergyCost(const std::string& levelID, bool addCurrentLevelToAndroidStack,
                                                       Component_Ui_UITransition* uiTransitionerToHide = nullptr,
                                                       WorldMapLocation* mapLocation = nullptr);

    static void Init();                     // counts the towers of the second layout
    static void RefreshTowerActiveState();  // after a win, before the map loads
    static bool IsMirenRescued();           // the captive of the last towers

    // ---- nodes, from left to right ----

    std::vector<WorldMapLocation*> worldMapLocations;
    WorldMapLocation* GetLocationForLevelID(const std::string& levelID) const;
    WorldMapLocation* GetHighestUnlockedLevel() const;
    bool HasCompletedLevelPath() const;
    void LevelClicked(const std::string& levelID);
    void DEBUG_SHOW_ALL_LOCATIONS();
    void OpenToLevel(const std::string& levelID);  // as if all before it had been won; for developers

    // ---- the pawn and the view ----

    void MovePawnTo(const std::string& levelID);
    void MovePawnTo(float worldX, float worldY);
    void TeleportPawnTo(const std::string& levelID);
    bool IsPawnAtLocation(const WorldMapLocation& location) const;
    void MoveCameraTo(const std::string& levelID);
    void JumpToHighestUnlockedLevel();
    void ForcePawnToMostRecentLevel();

    std::shared_ptr<SaveData_Map_World> GetSaveDataObject() const;
    void InitFromSaveData(const SaveData_Map_World& data);
    void OnWorldFinishedLoading();

    Ref<SceneObject> levelContainer, markerPawn, trail, towers;
    Vec2 boundsFrom, boundsTo;  // where the middle of the view may be

protected:
    void Started() override;

private:
    static constexpr float k_newLevelSlideOutAndPawnMoveSeconds = 0.75f, k_DOUBLE_CLICK_TIME = 0.6f;
    static constexpr float k_LEVEL_COMPLETION_DELAY = 1.5f;

    void LayTrail();
    void ShowArrows();
    void ShowLevel(const std::string& levelID);  // pawn and panel
    Routine FollowLater(std::string levelID);

    // ---- after a level was won, see WorldMapSequences.cpp ----
    Routine OnLevelComplete();
    static void TryShowRewardsDialog();
    static bool CheckForTomeTip(const std::string& levelID);
    void PrepareLocationChildrenForAppearance(WorldMapLocation& completed);
    void TriggerLocationChildrenAppearance(WorldMapLocation& completed, bool tomeTipActive);

    std::string mostRecentLevelId;
    float lastClickTime = 0;
    RoutineHandle viewFollows;
};

// What board objects have in common: the one popup that is open over the board, the merge counter, the questions by
// name, and the effects of what appears.
#pragma once

#include <string>

#include "engine/host/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/board/TvGrid.h"
#include "game/core/Singletons.h"
#include "game/core/tables/UberDictionary.h"
#include "game/objects/ObjectTypes.h"
#include "game/objects/definitions/ChainNameManager.h"

class DrawnObject;
class MatchObjectDefinition;

class DrawnObjectManager : public SingletonMgr<DrawnObjectManager> {
public:
    bool m_IsMatching = false;  // a leader waits for its partners
    bool IsMatching() const { return m_IsMatching; }

    // ---- popups over the board, one at a time; pooled ----
    bool IsAnyPopOpen() const;
    SceneObject* GetDrawnPop(const std::string& templateName, const DrawnObject& object, float verticalOffset);
    SceneObject* GetDrawnPop(const std::string& templateName, Vec2 point, float verticalOffset);
    void CloseAllPop();
    void ClearPopList();
    // One that stays until its owner returns it to its pool.
    SceneObject* GetComponentPop(const std::string& templateName, Vec3 place);

    // Over the first partner, from five up: how many would merge.
    void ShowMatchCount(DrawnObject& partner, int partners);
    void CloseMatchCount();

    // ---- what is on the board ----
    DrawnObject* FindDrawn(const std::string& name) const;
    int GetDrawnCount(const std::string& name, bool includeDead) const;
    bool HasDrawn(const std::string& name) const { return FindDrawn(name) != nullptr; }
    std::vector<DrawnObject*> GetDrawnObjectOfNameInBorad(const std::string& name, bool includeDead) const;
    DrawnObject* FindRole(int roleID) const;
    // The building that takes the last piece of a set of four; only one that still waits for pieces.
    DrawnObject* FindCompleteFourBuild(const MatchObjectDefinition& piece) const;
    DrawnObject* FindCompoundFourBuild(const MatchObjectDefinition& piece) const;
    bool HasCurHomeSpecialBuild(Enums::HomeSpecialBuild build) const;  // it stands on the decoration island
    // Whether a kind of these levels belongs on the one being played.
    bool IsInSameScene(const std::vector<std::string>& levelNames) const;

    // ---- what names and categories tell ----
    static int GetRoleID(const std::string& name);              // "Hr_3_1": 3
    static int GetActivityRoleID(const std::string& name);      // "AC7\ActivityIsland_7_Role_2": 2
    static int GetActivityMaterialID(const std::string& name);  // "ActivityIsland_7_Material_4_1": 4
    static BuildType GetDrawnBuildType(const MatchObjectDefinition& kind);
    static IngredientType GetIngredienTypeByFactory(const DrawnObject& factory);
    // The best buildings of its kind, the top one first.
    static std::vector<const MatchObjectDefinition*> GetLastDrawnDefinition(const DrawnObject& object, int lastCount);

    // ---- changes ----
    // Puts an object of that name there. What stands there moves aside, or into an orb; beside what can't move.
    DrawnObject* CrearDrawnByPointCell(int x, int y, const std::string& name);
    // The same, in place of an object, which goes.
    void CreatTransparentStaticDrawn(DrawnObject& object, TvIndex cell, const std::string& name);
    void ChangeFactoryToCoin(IngredientType type);  // factories and crops of a food that is unlocked
    void HideAllFlyObject() { SetFlyObjectsActive(false); }
    void ShowAllFlyObject() { SetFlyObjectsActive(true); }
    void FadeAllDrawn(float alpha);

    // ---- effects ----
    void CreateMatchParticlesFor(DrawnObject& object);
    void CreatFixBuildParticlesFor(DrawnObject& object);
    void ShowFlyAndEffect(DrawnObject& object, Vec3 start, bool showEffect, SwoopType swoop);

    void CheckMissionCompleteState(const std::string& name);  // one of that name was made
    void CheckFixBuildHightLight(bool start);  // sites glow while a super worker is held

private:
    void SetFlyObjectsActive(bool active);

    std::vector<std::pair<std::string, Ref<SceneObject>>> allPopList;
    Ref<SceneObject> m_ShowMatchCountComponent;
};

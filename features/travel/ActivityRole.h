// Somebody on an island that comes and goes: what he wishes for floats above him, and a tap opens it. On a progress
// island all but the first are frozen in, and the first thing that each asks for frees him.
#pragma once

#include "engine/scene/Routine.h"
#include "engine/scene/SceneObject.h"
#include "features/travel/IslandActivityManager.h"
#include "game/save/records/SaveFields.h"

class DrawnObject;

class ActivityRole : public Component {
    DESCRIBED(ActivityRole, Component)
public:
    static constexpr int Builder = 2;  // he builds, where there is something to build

    static ActivityRole* Find(int roleID);  // none when he isn't there
    static std::vector<ActivityRole*> All();
    // What lies on the board has changed: all look again, once in this frame.
    static void CheckActivityRole() { ++changes; }

    int RoleID() const;
    DrawnObject& Drawn() const;
    bool IsFrozen() const;
    // None when he wishes for nothing now.
    const IslandActivityRoleUseData* RoleUseData();
    int activityRoleCollectCount = 0;  // wishes that were fulfilled

    // He takes what he asked for, and gives: all at once, so that no end of the game comes between. False, and nothing
    // happens, when something is missing.
    bool CollectActivityDrawn();
    void Tapped();

    static const SaveFields<ActivityRole> fields;

protected:
    void Started() override;
    void EachFrame() override;
    void Destroyed() override;

private:
    void Refresh();
    void ShowWish();
    void Give(const IslandActivityRoleUseData& wish);
    void Free();
    Routine Thaw(IslandActivityRoleUseData wish);

    static inline int changes = 1;
    int seen = 0;
    std::optional<IslandActivityRoleUseData> m_roleUseData;
    const IslandActivityRoleNeedData* seenWish = nullptr;  // as he looked last
    bool wasComplete = false;
    Ref<SceneObject> tooglePanel;  // above him
};

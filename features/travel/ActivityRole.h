// Somebody on an island that comes and goes: what he wishes for floats above him, and a tap opens it. On a progress
// island all but the first are frozen in, and the first thing that each asks for frees him.
#pragma once

#include "engine/scene/Routine.h"
#include "features/orders/Guest.h"
#include "features/travel/IslandActivityManager.h"
#include "game/save/records/SaveFields.h"

class ActivityRole : public Guest {
    DESCRIBED(ActivityRole, Guest)
public:
    static constexpr int Builder = 2;  // he builds, where there is something to build

    static ActivityRole* Find(int roleID);  // none when he isn't there
    static std::vector<ActivityRole*> All();

    int RoleID() const;
    bool IsFrozen() const;
    // None when he wishes for nothing now.
    const IslandActivityRoleUseData* RoleUseData();
    int activityRoleCollectCount = 0;  // wishes that were fulfilled

    // He takes what he asked for, and gives: all at once, so that no end of the game comes between. False, and nothing
    // happens, when something is missing.
    bool CollectActivityDrawn();
    void Tapped() override;

    static const SaveFields<ActivityRole> fields;

protected:
    void Started() override;
    void Look() override;

private:
    void Give(const IslandActivityRoleUseData& wish);
    void Free();
    Routine Thaw(IslandActivityRoleUseData wish);

    std::optional<IslandActivityRoleUseData> m_roleUseData;
    const IslandActivityRoleNeedData* seenWish = nullptr;  // as he looked last
    bool wasComplete = false;
};

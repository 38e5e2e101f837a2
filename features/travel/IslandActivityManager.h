// What the people of the islands that come and go wish for, and what they give or build for it.
//
// A row of "_Data_NormalIsland Acivity Data" is a wish; each person's follow each other, and then come again in any
// order. On a progress island people are frozen in and are freed one after the other: the rows of
// "_Data_ProgressIsland Activity Data" also tell at which step of that they hold. Who stands on the board is an
// ActivityRole.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Enumeration.h"
#include "engine/scene/Vector.h"
#include "features/orders/MaterialOrder.h"
#include "game/board/FogGroupID.h"
#include "game/board/LevelData.h"

// What a person gives: things, another step of the building, or both.
ENUMERATION(ActivityOutType, Null, OutResources, LvRole, OutResAndLvRole)

struct IslandActivityRoleNeedData {
    IslandActivityRoleNeedData(const ExcelRow& row, bool isProgress);

    std::string UITitleName, UIBGAtlasName;  // the wish in words; the picture behind it
    // Things of the island: their chains, steps and counts, side by side.
    struct Things {
        std::vector<int> ids, orders, counts;
    } in, out;
    ActivityOutType OutType;
    std::string LvDrawnOutRes;  // the picture of the building's next step, "atlas|drawing"
    Vec3 cameraPos;             // where the camera goes then; nowhere without one

    // ---- on a progress island, when the person is freed ----
    int TriggleGuideID = 0;
    FogGroupID UnlockFogID = FogGroupID::NONE;
};

// A wish as it stands now.
struct IslandActivityRoleUseData {
    const IslandActivityRoleNeedData* row;
    MaterialOrder order;
    struct Output {
        std::string kind;
        int count;
    };
    std::vector<Output> outputs;
    bool isCompleteLvDrawn = false;  // nothing is left to build

    bool Builds() const { return row->OutType >= ActivityOutType::LvRole; }
    bool IsCanReleaseMeterial() const;  // there is room for what it gives
};

class IslandActivityManager {
public:
    static void Load();
    static LevelActivityType GetActivityLevelType();  // of the island where the player is

    // What a person wishes for who was given so much already; none when there is nothing. Beyond the last wish the
    // count goes back to any of them, but for who has built everything.
    static std::optional<IslandActivityRoleUseData> GetIslandRoleUseData(int roleID, int& givenCount);
    static int WishCount(int roleID);

    // ---- the names of the island's things ----
    static std::string Role(int roleID);
    static std::string Material(int id, int order);
    static std::string Building(int step);

    // The first steps of the chains that the player has found.
    static std::vector<std::string> GetUnlockMaterialNameList();
    // How much of the building stands, up to 1.
    static float GetLvDrawmProgress();

    // While the building grows panels wait; not beyond the scene.
    static inline bool m_IsLVDrawning = false;
};

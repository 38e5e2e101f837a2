/*
 * Loads what people on activity islands wish for and answers with the wish that is due. Load()
 * files the rows of two tables by island, role and step; WishesOf() asks with the same key for the
 * current level, and GetIslandRoleUseData() turns one row into an order and its outputs. Ids and
 * orders in a row become object names through ChainNameManager, by the data of the current level.
 * ActivityRole raises m_IsLVDrawning while somebody thaws; here it keeps the screen and is put
 * down when the scene is left.
 */
#include "features/travel/IslandActivityManager.h"

#include "features/fog/Component_FogArea.h"
#include "features/travel/ActivityRole.h"
#include "game/assets/ABGameManager.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/core/Deeds.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

// ---- the tables ----

using Need = IslandActivityRoleNeedData;

// Rows of a progress island are never asked for OutType: they always give things. The other
// optional columns may be absent from either table.
Need::IslandActivityRoleNeedData(const ExcelRow& row, bool isProgress)
    : UITitleName(row["UITitleName"]),
      in{row["InDrawnID"], row["InDrawnOrder"], row["InDrawnCount"]},
      out{row["OutDrawnID"], row["OutDrawnOrder"], row["OutDrawnCount"]},
      OutType(isProgress ? ActivityOutType::OutResources : row["OutType"].Enum<ActivityOutType>("IslandActivity")) {
    UIBGAtlasName = row.Optional("UIBGAtlasName").String();
    LvDrawnOutRes = row.Optional("LvDrawnOutRes").String();
    cameraPos = row.Optional(isProgress ? "UnlockCameraPos" : "CameraMovePos").Vec3Value();
    TriggleGuideID = row.Optional("TriggleGuideID");
    UnlockFogID = row.Optional("UnlockFogID").EnumOr(FogGroupID::NONE, "IslandActivity");
}

// By island, person and, on a progress island, the step at which they hold; in their order.
struct Whose {
    std::string island;
    int role = 0, step = 0;
    // Compares island, then role, then step, which is what the map needs to tell its keys apart.
    auto operator<=>(const Whose&) const = default;
};
// Each row lies on its own in memory, so its address holds while the vectors grow. Wishes point to
// rows, and ActivityRole tells an old wish from a new one by that address. Load() ends them all.
static std::map<Whose, std::vector<std::unique_ptr<const Need>>> wishes;

void IslandActivityManager::Load() {
    wishes.clear();
    for (const char* table : {"_Data_NormalIsland Acivity Data", "_Data_ProgressIsland Activity Data"}) {
        auto load = [&](const std::string& name) {
            ReadTables({name}, "RoleID", [&](const ExcelRow& row) {
                // The column itself tells the two kinds of table apart. Rows without it go under
                // step 0, and WishesOf() must ask with the same 0.
                bool isProgress = row.HasColumn("UnlockRoleID");
                Whose whose{row["IsLandName"], row["RoleID"], isProgress ? int(row["UnlockRoleID"]) : 0};
                wishes[whose].push_back(std::make_unique<const Need>(row, isProgress));
            });
        };
        load(table);
        // Rows from these tables go into the same map; under a key that is already there they come
        // after the earlier ones, and so later in the order of wishes.
        ABGameManager::EachTable(table, load);
    }
}

// The fog that takes what was just made comes into view.
static void CheckActivityUnlockFog(const Deed& deed) {
    const Level* level = Game::CurrentLevel();
    // Progress islands are left out; there Thaw() sends the camera by the row and lifts the fog
    // itself.
    if (deed.id != DeedID::MakeObject || !deed.kind || !level || !level->Data().ActivityLevelD ||
        level->Data().IsProgressActivityLevel())
        return;
    for (Component_FogArea* area : Component_FogArea::All())
        if (area->FogGoal() && area->FogGoal()->PrefabName == deed.kind->PrefabName) {
            Vec3 place = area->Object().Position();
            // The first area that asks for this thing ends the search, so the camera gets one
            // target.
            return CameraManager::Instance()->SwoopTo(place.x, place.y);
        }
}

// m_IsLVDrawning is put down when the scene is left, because a thaw that is cut off there doesn't
// reach the line that does it.
static const bool joined[]{
    Moments::Done.Join("fog of islands", CheckActivityUnlockFog),
    LoadSequence::Join("island activities", IslandActivityManager::Load),
    Questions::KeepsScreen.Join("island activities", [] { return IslandActivityManager::m_IsLVDrawning; }),
    Moments::SceneLeft.Join("island activities", [] { IslandActivityManager::m_IsLVDrawning = false; }),
};

// ---- the island where the player is ----

static const LevelData& Island() { return Game::CurrentLevel()->Data(); }

LevelActivityType IslandActivityManager::GetActivityLevelType() {
    return Game::CurrentLevel() ? Island().m_LevelActivityType : LevelActivityType::NONE;
}

// Needs a current level, and so do Role(), Material() and Building(), which ask it.
// GetIslandRoleUseData() gets to Material() only after WishesOf() has found a level.
static bool IsABPath() { return Game::CurrentLevel()->IsABPathLevel(); }
std::string IslandActivityManager::Role(int roleID) {
    return ChainNameManager::GetActivityRoleName(IsABPath(), Island().ActivityLevelD, roleID);
}
std::string IslandActivityManager::Material(int id, int order) {
    return ChainNameManager::GetActivityMaterialName(IsABPath(), Island().ActivityLevelD, id, order);
}
std::string IslandActivityManager::Building(int step) {
    return ChainNameManager::GetActivityLvDrawnName(IsABPath(), Island().ActivityLevelD, step);
}

static const std::vector<std::unique_ptr<const Need>>* WishesOf(int roleID) {
    const Level* level = Game::CurrentLevel();
    if (!level) return nullptr;
    // On a progress island the rows change for everybody there whenever the step moves. Elsewhere
    // the step is 0, as it was loaded.
    auto found =
        wishes.find({level->ID, roleID, level->Data().IsProgressActivityLevel() ? level->ProgressActivityRoleID() : 0});
    return found == wishes.end() ? nullptr : &found->second;
}
int IslandActivityManager::WishCount(int roleID) {
    const auto* rows = WishesOf(roleID);
    return rows ? int(rows->size()) : 0;
}

// givenCount is read as the index of the row and may be written. With five rows, counts 0 to 4
// take them in order. At 5 one is drawn, say 2, and written back, so that the next call finds the
// same wish; three more fulfilled lead to 5 and another draw.
std::optional<IslandActivityRoleUseData> IslandActivityManager::GetIslandRoleUseData(int roleID, int& givenCount) {
    const auto* rows = WishesOf(roleID);
    if (!rows) return std::nullopt;
    int count = int(rows->size()), index = givenCount;
    if (index >= count) {
        index = Globals::RandomInt(0, count - 1);
        // The builder's count is left alone where something is built: it tells how far the
        // building is, and a lower number would undo that.
        bool hasBuilt = roleID == ActivityRole::Builder && GetActivityLevelType() == LevelActivityType::LVDrawn;
        if (!hasBuilt) givenCount = index;
    }
    IslandActivityRoleUseData wish{(*rows)[size_t(index)].get()};
    const Need& row = *wish.row;
    // The three lists belong together by position: ids 1, 2 with orders 3, 4 and counts 5, 1 ask
    // for five of Material(1, 3) and one of Material(2, 4). The counts lead, and at() throws when
    // another list is shorter.
    for (size_t i = 0; i < row.in.counts.size(); ++i)
        wish.order.materials.push_back({Material(row.in.ids.at(i), row.in.orders.at(i)), row.in.counts[i]});
    if (row.OutType == ActivityOutType::OutResources || row.OutType == ActivityOutType::OutResAndLvRole)
        for (size_t i = 0; i < row.out.counts.size(); ++i)
            wish.outputs.push_back({Material(row.out.ids.at(i), row.out.orders.at(i)), row.out.counts[i]});
    // After the draw above, givenCount is below count for everybody but the builder, so only he
    // can get true here.
    wish.isCompleteLvDrawn = wish.Builds() && givenCount >= count;
    wish.order.Count();
    return wish;
}

// What is handed over leaves its cells first, but that isn't counted on.
bool IslandActivityRoleUseData::IsCanReleaseMeterial() const {
    // Pieces are counted, not kinds: outputs of 2 and 3 need five free cells.
    int count = 0;
    for (const Output& each : outputs) count += each.count;
    return Builds() || (row->OutType == ActivityOutType::OutResources && Board::Instance()->BoardFreeCount() >= count);
}

std::vector<std::string> IslandActivityManager::GetUnlockMaterialNameList() {
    std::vector<std::string> names;
    // The first chain is always in the list, each other one only once its first object has been
    // discovered. Names that have no definition are passed over.
    for (int id = 1; id <= 4; ++id) {
        const MatchObjectDefinition* first = MatchObjectDefinition::Find(Material(id, 1));
        if (first && (id == 1 || first->m_discoveryState != DiscoveryItemStateID::Undiscovered))
            names.push_back(first->PrefabName);
    }
    return names;
}

float IslandActivityManager::GetLvDrawmProgress() {
    const ActivityRole* builder = ActivityRole::Find(ActivityRole::Builder);
    int count = WishCount(ActivityRole::Builder);
    // Three of five wishes make 0.6. The count may reach or pass the number of rows, hence the
    // limit of 1; without a builder or without rows it is 0, and nothing is divided.
    return builder && count ? std::min(float(builder->activityRoleCollectCount) / float(count), 1.0f) : 0;
}

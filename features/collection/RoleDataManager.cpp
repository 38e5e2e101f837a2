/*
 * Keeps one saved number that says how many characters are awake, and acts when objects appear on
 * the board. A whole character that is new raises the number, brings its looks and has its
 * leftover pieces turned into coins; a surplus character or piece becomes a coin itself. Two flags
 * carry the news that a save held no such number from loading, through the beginning of the board,
 * to the entering of the level, where the three hats are made.
 */
#include "features/collection/RoleDataManager.h"

#include <optional>

#include "features/account/LogUtils.h"
#include "features/collection/SkinManager.h"
#include "features/fog/Component_FogArea.h"
#include "game/assets/Silence.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/records/PlayerRecord.h"

// An island from before there were characters has no hats. What the player's save lacks is known before the board.
static bool isFromBefore = false, needsHats = false;

static void LookForHats(Board&, Level& level) {
    // std::exchange spends the flag at the first home board, whatever LoadedFromSave answers, so a
    // later visit can't ask for hats again.
    if (level.Data().IsAHomeArea) needsHats = std::exchange(isFromBefore, false) && Board::LoadedFromSave();
}
static void BringHats(Level&) {
    if (!std::exchange(needsHats, false)) return;
    for (int i = 0; i < 3; ++i)
        DrawnObject::CreateAtPointAndSwoopToFreeCell("Hr_1_1", CameraManager::Instance()->Position2D());
}

static const bool joined[]{
    PlayerShares::Keep<std::optional<int>>(
        63, "roles", [] { return std::optional(RoleDataManager::curUnlockRoleID); },
        [](const std::optional<int>& saved) {
            RoleDataManager::curUnlockRoleID = saved.value_or(0);
            isFromBefore = !saved;
        }),
    Moments::ObjectAppeared.Join(ObjectTurn::Roles, "roles", RoleDataManager::RoleAppeared),
    Moments::BoardBegins.Join("roles", LookForHats),
    Moments::LevelEntered.Join("roles", BringHats),
    Questions::HasRole.Join("roles", RoleDataManager::HasRole),
};

int RoleDataManager::MaxRoleCount() {
    return int(MatchObjectDefinition::GetDefinitionsForCategories({"RoleEnd"}).size());
}
int RoleDataManager::NextUnlockRoleID() {
    // Stops at the end: with 5 characters and 5 awake the answer stays 5, not 6.
    return curUnlockRoleID < MaxRoleCount() ? curUnlockRoleID + 1 : curUnlockRoleID;
}

void RoleDataManager::AddUnlockRole(int roleId) {
    if (HasRole(roleId)) return;
    // Goes up by one, not to roleId: with 2 awake, a call for role 4 gives 3.
    ++curUnlockRoleID;
    Component_FogArea::UpdateFogLimits();
    LogUtils::SendRoleLog(roleId);
}

// ---- on the board ----

static int RoleOf(const DrawnObject& object) { return DrawnObjectManager::GetRoleID(object.Definition->PrefabName); }

static int CountRoles(int role) {
    const DrawnObject::List& all = DrawnObject::ObjectsOf(CategoryID::RoleEnd);
    return int(std::count_if(all.begin(), all.end(), [&](DrawnObject* each) { return RoleOf(*each) == role; }));
}

void RoleDataManager::RoleToCoin(DrawnObject& object) {
    const Silence silence;
    // Position 2 still gives the first coin, position 3 the second. If the coin's kind isn't
    // found, the object stays.
    const char* coin = object.Definition->ChainPosition < 3 ? "Magic_Coin_1_Root" : "Magic_Coin_2_Root";
    if (const MatchObjectDefinition* kind = MatchObjectDefinition::Find(coin)) object.DestroyAndReplaceWith(*kind);
}

void RoleDataManager::RoleAppeared(DrawnObject& object) {
    // Characters are pieces of their own chain, too.
    if (object.HasCategory(CategoryID::RoleEnd)) {
        int role = RoleOf(object);
        if (!HasRole(role)) {
            AddUnlockRole(role);
            SkinManager::Instance()->ListSkins(object.Definition->PrefabName);
            SkinManager::Instance()->AwardSkins(object.Definition->PrefabName);
            // Runs over a copy of the list, because RoleToCoin takes objects off the board
            // meanwhile. Whole characters are left out, or the new one would become a coin, too.
            for (const Ref<DrawnObject> piece : DrawnObject::List(DrawnObject::ObjectsOf(CategoryID::Role)))
                if (piece && !piece->HasCategory(CategoryID::RoleEnd) && RoleOf(*piece) == role) RoleToCoin(*piece);
        } else if (CountRoles(role) > 1)
            RoleToCoin(object);
    } else if (object.HasCategory(CategoryID::Role) && CountRoles(RoleOf(object)) > 0)
        RoleToCoin(object);
}

// Where new board objects go, what lies under a point, and what happens later.
#include "engine/animation/Figure.h"
#include "engine/input/Collider.h"
#include "engine/input/Picking.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/text/Numbers.h"
#include "game/assets/AudioManager.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrb.h"
#include "game/objects/loot/LootTable.h"
#include "game/objects/parts/ShadowCompanion.h"
#include "game/ui/flights/FloatingText.h"
#include "game/ui/motion/Tween.h"

using enum Enums::ObjectPlacementMoveTypeID;

// ---- placing ----

static void PutOn(DrawnObject& object, const MetaCell& place, Enums::ObjectPlacementMoveTypeID moveType) {
    // The cell is taken before the object moves, so it is already occupied while a swoop is still
    // under way. Swooping is given no target here, so this order matters.
    object.OccupyMetaCell(place);
    if (moveType == Jump)
        object.SetRootPosition(place.Center);
    else
        object.TrySwitchToSwooping();
}

void Globals::MoveDropToFreeMetaCell(DrawnObject& object, Enums::ObjectPlacementMoveTypeID moveType,
                                     bool allowStickyCells) {
    // Such an object stays where it was made, and no cell is taken for it.
    if (object.Definition->KeepAtBirthPoint) return;
    const Board& board = *Board::Instance();
    Vec2 from = object.Position2D();
    bool isCarpet = object.HasCategory(CategoryID::CarpetDrawn), isWall = object.HasCategory(CategoryID::WallDrawn);
    // An object that needs no cell goes to an empty point in the world and occupies nothing on the
    // board. Carpet and wall objects pass their kind along in both branches, so that the search
    // can tell them apart.
    if (!object.RequiresCellPlacement()) {
        Vec2 spot =
            board.GetEmptyWorldPointNear(from, -1, CellProximitySearchTypeID::PreferCloser, false, isCarpet, isWall);
        if (moveType == Jump)
            object.SetRootPosition(spot);
        else
            object.SwoopOffGridTo(spot.x, spot.y);
        return;
    }
    FootprintSearch search;
    // The footprint is asked for with the object's own flip, so the flip has to be settled before
    // this call.
    search.width = object.Definition->WidthInTiles(object.m_IsFlip);
    search.height = object.Definition->HeightInTiles(object.m_IsFlip);
    search.allowStickyCells = allowStickyCells;
    search.isCarpet = isCarpet;
    search.isWallDrawn = isWall;
    // The search starts from where the object is now, so callers choose the neighbourhood by
    // placing it first. When no cell is found, the object stays there and the failure is just
    // logged.
    if (MetaCell place = board.GetEmptyMetaCellNearWithVec2(from, 1, 1, search))
        PutOn(object, place, moveType);
    else
        DebugTool::LogError(
            "Globals::SwoopDropToFreeCell failed to find a free cell, but Board.BoardTooFull returned false and "
            "thus said there were some : (.");
}

void Globals::SwoopDropToFreeMetaCell(DrawnObject& object) { MoveDropToFreeMetaCell(object, Swoop, true); }
void Globals::JumpDropToFreeMetaCell(DrawnObject& object) { MoveDropToFreeMetaCell(object, Jump, true); }

DrawnObject* Globals::MoveDropToFreeMetaCell_OrShoveIntoOrb(DrawnObject& object, bool createdThisFrame,
                                                            Enums::ObjectPlacementMoveTypeID moveType) {
    // Callers must go on with the returned object: when the board is too full, that is a new orb
    // and the one passed in is destroyed.
    DrawnObject* placed = &object;
    if (Board::Instance()->BoardTooFullFor(*object.Definition, object.m_IsFlip, true)) {
        // It must be whole before it is copied into the orb.
        if (createdThisFrame && !object.IsInitialized()) object.MainInitialization();
        placed = LootOrb::CreateFromInstance(object);
    }
    // The orb takes the same way to its place as the object would have. The original is removed
    // after this, at once if it was made in this frame and through the usual DestroyDrawnObject()
    // if it is older.
    MoveDropToFreeMetaCell(*placed, moveType, true);
    if (placed == &object) return placed;
    if (createdThisFrame)
        object.DestroyDrawnObject_Immediate();
    else
        object.DestroyDrawnObject();
    return placed;
}

DrawnObject* Globals::SwoopDropToFreeMetaCell_OrShoveIntoOrb(DrawnObject& object, bool createdThisFrame) {
    return MoveDropToFreeMetaCell_OrShoveIntoOrb(object, createdThisFrame, Swoop);
}

DrawnObject* Globals::JumpDropToFreeMetaCell_OrShoveIntoOrb(DrawnObject& object, bool createdThisFrame,
                                                            const SceneObject* particles, bool parentParticles,
                                                            bool shakeCamera) {
    DrawnObject* placed = MoveDropToFreeMetaCell_OrShoveIntoOrb(object, createdThisFrame, Jump);
    if (particles) {
        // A jump has set the position by now, so the effect can be made right at the final place.
        // It sits 0.5 lower in z than the object.
        SceneObject* shown = CreateFromPrefabAt(particles, placed->Position() - Vec3(0, 0, 0.5f));
        // The effect is hung under the placed object's parent, not under the object itself.
        if (parentParticles) shown->SetParent(placed->Object().Parent());
    }
    if (shakeCamera) Tween::ShakeCamera_VerticalImpact();
    return placed;
}

void Globals::SwoopDropToMetaCell(DrawnObject& object, const MetaCell& target, Vec2 from) {
    if (object.Definition->KeepAtBirthPoint) return;
    // The start has to be set before the swoop begins, as the flight sets out from where the
    // object stands. The target is taken as given; whether it is free is up to the caller.
    object.SetRootPosition(from);
    if (object.Definition->RequiresCellPlacement)
        PutOn(object, target, Swoop);
    else
        object.SwoopOffGridTo(target.X(), target.Y());
}

void Globals::HandleCurrencyRemainderCreation(Vec3 from, const std::string& remainderName, float amount) {
    // Asked before anything is made, because on a full board the creation could give a loot orb
    // instead of the remainder. In that case the amount is lost, with a note in the log.
    if (Board::Instance()->BoardTooFullForByPrefabName(remainderName)) {
        DebugTool::Log("Lost currency because board was too full to drop remainder! [{0},{1}]", remainderName, amount);
        return;
    }
    DrawnObject* made = DrawnObject::CreateAtPointAndSwoopToFreeCell(remainderName, from.Flat());
    if (!made) {
        DebugTool::LogError("Tried to create: {} but got null back.", remainderName);
        return;
    }
    // The strength and label are set just on an object of the very prefab asked for. Whatever else
    // came back is destroyed below, so that it doesn't stay on the board with a wrong worth.
    if (made->Definition->PrefabName == remainderName) {
        made->SetStrength(amount);
        made->SetLabel("x" + Numbers::ToText(amount));
        return;
    }
    if (made->HasCategory(CategoryID::LootOrbs))
        DebugTool::LogError(
            "{} Currency collection had a remainder, but when creating a remainder object, got a loot orb when we "
            "already checked for not having enough room, and tried to skip this case from happening.",
            remainderName);
    else
        DebugTool::LogError(
            "{} collection had a remainder, but when creating a remainder object, got an unexpected type: {}",
            remainderName, made->Definition->PrefabName);
    made->DestroyDrawnObject_Immediate(DeathReasonID::Error);
}

LootTable* Globals::TryGetLoot(const std::string& name) {
    // An empty name means no loot and gives null; another name gets its table, which is made if it
    // isn't there yet.
    return name.empty() ? nullptr : LootTable::GetLoot_CreateIfNecessary(name);
}

// The entries must not be null, as each is asked whether it is a monster.
DrawnObject* Globals::GetRandomMonsterFromList(const std::vector<DrawnObject*>& objects) {
    std::vector<DrawnObject*> monsters;
    for (DrawnObject* object : objects)
        if (object->IsAMonster()) monsters.push_back(object);
    return RandomElement(monsters);
}

void Globals::RemoveShadows(DrawnObject& object) {
    for (ShadowCompanion* shadow : object.Root()->GetAllInChildren<ShadowCompanion>(SceneObject::WithInactive))
        shadow->TurnOffShadow();
}

// ---- what lies where ----

// Parts hang inside bigger objects; a touch means the outermost one.
static DrawnObject* OutermostOf(DrawnObject* touched) {
    if (!touched->Root() || !touched->Root()->Parent()) return touched;
    // The search starts again from the top of the scene tree and takes the first object whose root
    // has no parent. If there is none, the touched part itself is the answer.
    for (DrawnObject* each : touched->Object().Root().GetAllInChildren<DrawnObject>())
        if (each->Root() && !each->Root()->Parent()) return each;
    return touched;
}

// Most areas are as large as their picture, whose corners are empty: what lies behind shows there.
static bool IsInCorner(const Collider& hit, Vec2 point) {
    const auto* box = dynamic_cast<const BoxCollider*>(&hit);
    // The corner rule is kept to boxes with no size of their own, at pick depth 0, that sit on a
    // drawn object. Other colliders count over their whole area.
    if (!box || box->size != Vec2{} || box->pickDepth != 0 || !box->Get<DrawnObject>()) return false;
    const Box area = box->Bounds();
    const Vec3 size = area.Size(), away = Vec3(point) - area.Center();
    // The distances, as shares of width and height, add up to a diamond that touches the middle of
    // each side. In an area 4 wide and 2 high, a point 1 to the right of the centre gives 0.25 and
    // counts; one 1.5 to the right and 0.75 up gives 0.375 + 0.375 = 0.75 and lies in a corner.
    return std::abs(away.x) / size.x + std::abs(away.y) / size.y > 0.5f;
}
static Collider* TouchedAt(Vec2 point, const Camera& camera) {
    const std::vector<Collider*> hits = Picking::AllAt(point, &camera);
    const auto seen = std::ranges::find_if(hits, [&](const Collider* each) { return !IsInCorner(*each, point); });
    // If the point lies in a corner of everything it hits, the first hit is taken after all, so an
    // object standing alone can still be touched at its corners.
    return seen != hits.end() ? *seen : hits.empty() ? nullptr : hits.front();
}

DrawnObject* Globals::GetObjectUnderScreenPoint(int screenX, int screenY) {
    const Camera& camera = CameraManager::Instance()->TheCamera();
    Vec2 point = camera.ScreenToWorld({float(screenX), float(screenY)}).Flat();
    if (Collider* hit = TouchedAt(point, camera)) {
        DrawnObject* touched = hit->Object().GetInParents<DrawnObject>();
        // A collider that belongs to no drawn object ends the search with null; the cells below it
        // are not asked.
        return touched ? OutermostOf(touched) : nullptr;
    }
    if (!Game::InLevelOrHome()) return nullptr;
    const Board& board = *Board::Instance();
    constexpr bool carpet = true, wall = true;
    // Cells are tried in a fixed order: the ordinary ones, then carpet, then wall, the last two
    // just where the level has them. The first cell found decides, even if it is empty, so an
    // empty ordinary cell hides a carpet cell at the same point.
    Cell* cell = board.GetCell(point);
    if (!cell && Game::CurrentLevel()->IsBelongHask()) cell = board.GetCell(point, carpet);
    if (!cell && Game::CurrentLevel()->HasWall()) cell = board.GetCell(point, !carpet, wall);
    return cell ? cell->m_occupant.Get() : nullptr;
}

SceneObject* Globals::GetGameObjectUnderScreenPoint(int screenX, int screenY) {
    if (!CameraManager::Exists()) return nullptr;
    const Camera& camera = CameraManager::Instance()->TheCamera();
    Collider* hit = TouchedAt(camera.ScreenToWorld({float(screenX), float(screenY)}).Flat(), camera);
    // This gives the very object that carries the collider, without climbing to the outermost one
    // as GetObjectUnderScreenPoint does.
    return hit ? &hit->Object() : nullptr;
}

std::vector<DrawnObject*> Globals::GetObjectsUnderWorldPoint(float worldX, float worldY) {
    std::vector<DrawnObject*> objects;
    // There is no camera and no corner rule here, and the drawn object must sit on the collider's
    // own object. Hits on parts whose drawn object is further up are left out.
    for (Collider* hit : Picking::AllAt({worldX, worldY}))
        if (DrawnObject* object = hit->Get<DrawnObject>()) objects.push_back(object);
    return objects;
}

Vec3 Globals::GetScreenCenter_WorldSpace() { return CameraManager::Instance()->ScreenCenterWorldCoords(); }

Box Globals::GetBoundJustMainObject(const DrawnObject& object) {
    constexpr Box unitBox = Box::Around({}, {1, 1, 1});
    const SceneObject& shown = object.Object();
    if (!shown.IsActiveInTree()) return unitBox;
    // For this category the figure's bounds come first; without a figure the first sprite decides,
    // as for the others. Globals::GetTotalBounds, by contrast, joins the bounds of the whole
    // active tree.
    if (object.HasCategory(CategoryID::RoleEnd))
        if (Figure* figure = shown.GetInChildren<Figure>()) return figure->WorldBounds();
    if (SpriteRenderer* sprite = shown.GetInChildren<SpriteRenderer>()) return sprite->WorldBounds();
    return unitBox;
}

Vec3 Globals::WideLevelBoundsCheck(const MatchObjectDefinition& definition, Vec3 position) {
    if (!Game::InLevelOrHome()) return position;
    const Board& board = *Board::Instance();
    // Objects that may drop far out are held to a wide range of plain numbers on each axis; the
    // others must be within the board's wide bounds or on a cell.
    if (definition.CanDropFarOutOfBounds) {
        const RangeF& sane = k_CRAZY_FLOAT_POSITION_CHECK_RANGE;
        if (sane.Contains(position.x) && sane.Contains(position.y) && sane.Contains(position.z)) return position;
    } else if (board.InWideBounds_WorldSpace(position) || board.GetCell(position.Flat()))
        return position;  // some boards have cells beyond their bounds
    DebugTool::LogError("Fixing a position that {0} for {1} with position: ({2}, {3}, {4})",
                        definition.CanDropFarOutOfBounds ? "seems crazy" : "is out of level bounds",
                        definition.PrefabName, position.x, position.y, position.z);
    // A refused position isn't moved to the nearest edge but replaced by a random point, so
    // callers have to use what is returned.
    return board.GetRandomPointOnOpenLand();
}

// ---- later ----

static Routine DoLater(float seconds, std::function<void()> action, bool abortIfSceneChanges) {
    // Both the scene and the action live in the routine, as the caller has long returned when the
    // wait ends. What the action refers to must still exist then. Scenes are compared by their ID,
    // so leaving and coming back to the same one in the meantime doesn't stop it.
    Enums::SceneID scene = Game::Instance()->m_currentScene;
    co_await WaitSeconds(seconds);
    if (!abortIfSceneChanges || Game::Instance()->m_currentScene == scene) action();
}
void Globals::WaitThenDo(float seconds, std::function<void()> action, bool abortIfSceneChanges) {
    Run(DoLater(seconds, std::move(action), abortIfSceneChanges));
}

static Routine LightFireworks(int amount) {
    Enums::SceneID scene = Game::Instance()->m_currentScene;
    for (int lit = 1;; ++lit) {
        AudioManager::Instance()->PlayByBundle("SFX_Bundle_TamselAppear_Fireworks", BundlePlayTypeID::Random);
        // Tested after the sound and before the wait: the first sound comes at once, an amount of
        // 3 has two pauses, and an amount of 0 still plays one.
        if (lit >= amount) co_return;
        co_await WaitSeconds(Globals::Random(0.2f, 0.4f));
        if (Game::Instance()->m_currentScene != scene) co_return;
    }
}
void Globals::PlayFireworks(int amount) { Run(LightFireworks(amount)); }

static Routine ShowDragonPower(Ref<DrawnObject> owner, int delta) {
    // Kept in case the owner is destroyed during the wait, so the text still has a place. If the
    // owner lives on, its new position is taken below, as it may have moved.
    Vec3 place = owner->Position();
    co_await WaitSeconds(owner->IsABeing() ? 4 : 2);
    if (owner) place = owner->Position();
    // Asked again although the caller has checked it, because the player may have left the home
    // area during the wait.
    if (Game::InAHomeArea()) FloatingText::CreateDragonPowerUpAtLocation(place, delta);
}
void Globals::Specific_ThrowDragonPowerFloatingText(DrawnObject& owner, int delta) {
    if (!owner.Verify() || !Game::InAHomeArea()) return;
    if (DrawnObject::DragonPowerHeadlineStyle == DragonPowerHeadlineStyleID::OverallDelta)
        Run(ShowDragonPower(&owner, delta));
}

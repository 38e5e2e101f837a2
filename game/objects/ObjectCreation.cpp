/*
 * Makes board objects from the names of their kinds and puts them where they belong. A name is
 * looked up as a definition, the definition's prefab is instantiated, and Create dresses the
 * result; the other ways of creating add a search for room, a swoop, loot or an icon's anchor.
 * Where the prefab is missing, a placeholder of the same size stands in, and SwapWithOriginal
 * later exchanges it for the real object. Where the board has no room, a loot orb may come back
 * instead, so the answer isn't necessarily the kind that was asked for. Null means that nothing
 * was made.
 */
#include "game/objects/ObjectCreation.h"

#include "engine/input/Collider.h"
#include "engine/render/Particles.h"
#include "engine/tween/Tweens.h"
#include "game/assets/PrefabDB.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/Cell.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/Moments.h"
#include "game/devtools/DEBUG.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/ObjectParts.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootBundle.h"
#include "game/objects/loot/LootOrb.h"
#include "game/objects/loot/LootTable.h"
#include "game/ui/motion/Component_BaseAnimTween.h"
#include "game/ui/motion/ObjectAnim.h"
#include "game/ui/motion/Tween.h"
#include "game/ui/widgets/Component_Ui_DrawnObjectIcon.h"

DEFINE_DUTY(ObjectCreation)

// ---- by name ----

const MatchObjectDefinition* ObjectCreation::PickLevelEgg() {
    // Egg names set on the board go before the level's own random choice. If either way finds no
    // definition, the default egg is tried; if that is missing too, the answer is null and Create
    // makes nothing.
    Board* board = Board::Instance();
    const MatchObjectDefinition* egg =
        board->LevelEggPrefabNames.empty()
            ? DrawnObject::CurrentLevel()->Data().GetRandomEggRewardDef()
            : MatchObjectDefinition::Find(Globals::RandomElement(board->LevelEggPrefabNames));
    if (!egg) egg = MatchObjectDefinition::Find(Globals::k_DEFAULT_EGG);
    if (!egg || egg->LEVEL_EGG_HomeProxy.empty()) return egg;

    // Off the levels a chest stands for the egg, a better one for a strong island.
    bool home = Game::InAHomeArea(), away = Game::InAnEventArea() || Game::InAChallengeArea();
    // Being away outweighs being at home in the test below: an event or challenge area takes the
    // chest from the loot table however high the dragon power is.
    if (!home && !away) return egg;
    int power = DrawnObject::TotalDragonPower, needed = egg->LEVEL_EGG_Proxy_MinDragonPower;
    std::string proxy = egg->LEVEL_EGG_HomeProxy;
    // At home the needed power divides the cases. With 25 needed and a multiplier of 1.5, a power
    // of 24 gives the loot table's chest and 25 to 36 the plain proxy. From 37 on, as 37.5 is cut
    // to an int, chance decides between the plain proxy and the second tier.
    if (away || power < needed)
        proxy = LootTable::GetLoot_CreateIfNecessary(LootTable::k_LOOT_FOR_HOME_EGG_PROXY_BELOW_MIN_DP)->DropPrefab();
    else if (!egg->LEVEL_EGG_HomeProxy_Tier2.empty() &&
             power >= int(Globals::k_minDragonPowerMultiplierToDropT2ProxyChest() * float(needed)) &&
             Globals::Chance(Globals::k_chanceOfTier2HomeEggProxyChest))
        proxy = egg->LEVEL_EGG_HomeProxy_Tier2;
    return MatchObjectDefinition::Find(proxy);
}

// Answers an object that has no place yet: callers set its position and occupy cells or let it
// swoop. Null comes back for an empty or unknown name, and for a prefab without a DrawnObject in
// it.
DrawnObject* ObjectCreation::Create(const std::string& name, const SceneObject* particles, float particleZPush) {
    if (name.empty()) {
        DebugTool::LogError("Tried to create drawnObject with null prefab!");
        return nullptr;
    }
    // The level egg is an alias without a fixed kind, so it is resolved anew at each call. From
    // here on kind->PrefabName counts, not the name that was passed.
    const MatchObjectDefinition* kind =
        name == Globals::k_LEVEL_EGG ? PickLevelEgg() : MatchObjectDefinition::Find(name);
    if (!kind) return nullptr;
    // A known kind without a prefab still gives an object. The placeholder returns from here,
    // before parts and particles are added, and carries the original definition along.
    if (!PrefabDB::PrefabExists(kind->PrefabName))
        return CreateTemporaryObject(name, kind->WidthInTiles(), kind->HeightInTiles(), kind);
    SceneObject* made = Globals::CreateFromPrefab(kind->PrefabName);
    // The DrawnObject may sit on a child of the prefab or be inactive, so the search goes through
    // the whole tree.
    DrawnObject* object = made ? made->GetInChildren<DrawnObject>(SceneObject::WithInactive) : nullptr;
    if (!object) return nullptr;
    object->SetDefinition(kind);
    object->PrefabName = kind->PrefabName;
    ObjectParts::AddTo(*object);
    if (particles) object->AttachParticles(particles, particleZPush);
    return object;
}

// Places the effect at the object's present position, then hangs it under the root. The push is
// added to the proper depth: at depth 3 the default of -0.5 gives 2.5. A null template gives null,
// so callers can hand on their optional particles untested.
SceneObject* ObjectCreation::AttachParticles(const SceneObject* particles, float particleZPush) {
    if (!particles) return nullptr;
    DrawnObject& self = Drawn();
    SceneObject* made =
        Globals::CreateFromPrefabAt(particles, {self.X(), self.Y(), self.GetProperZDepth() + particleZPush});
    if (made) made->SetParent(self.m_root);
    return made;
}

// True for a name without a definition. CreateAtPointAndSwoopToFreeCell makes the same choice but
// exempts the level egg, whose name is only an alias.
bool ObjectCreation::ShouldSpawnIntoLootOrb(const std::string& name) { return !MatchObjectDefinition::Find(name); }

// ---- onto the board ----

// Free cells near the point; none when there are none.
static MetaCell FindPlaceNear(Vec3 center, const MatchObjectDefinition& kind) {
    const Board& board = *Board::Instance();
    const int width = kind.WidthInTiles(), height = kind.HeightInTiles();
    // Both steps of the search get the same two flags and the same size. If they differed, the
    // starting footprint and the free cells found near it would belong to different kinds of
    // placement.
    const bool carpet = kind.HasCategory(CategoryID::CarpetDrawn), wall = kind.HasCategory(CategoryID::WallDrawn);
    // First the footprint around the point, then the nearest empty one. The footprint itself may
    // be overlapped, so a 2x2 object can end up partly shifted from where it was wanted.
    MetaCell around = board.GetMetaCell_CenteredOnWorld(center.x, center.y, width, height, false, wall, carpet);
    return board.GetEmptyMetaCellNearWithMeta(
        around,
        {.allowOverlapOfCenter = true, .width = width, .height = height, .isCarpet = carpet, .isWallDrawn = wall});
}

// Looks for room before it makes anything, so a full board costs no object that would have to be
// destroyed again. An unknown name ends in an error here, not in an orb.
DrawnObject* ObjectCreation::CreateInFreeCell(const std::string& name, const FreeCellOptions& options) {
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(name);
    if (!kind) {
        Log::Error("can't create {}: there is no such object", name);
        return nullptr;
    }
    Board& board = *Board::Instance();
    Vec3 center = options.searchCenter ? *options.searchCenter : CameraManager::Instance()->ScreenCenterWorldCoords();
    // Last step for object and orb alike. A zero start stands for "not given" and becomes the
    // drawn centre, so the position must be set before this runs.
    auto showArrival = [&](DrawnObject& arrived) {
        Vec3 start = options.flyStartPos == Vec3{} ? arrived.DrawnCenter() : options.flyStartPos;
        DrawnObjectManager::Instance()->ShowFlyAndEffect(arrived, start, options.isShowFlyEffect, options.swType);
        return &arrived;
    };

    // A kind that needs no cells is never refused for lack of room; it becomes an orb only when
    // forceLootOrb is set.
    const bool takesCells = kind->RequiresCellPlacement;
    const MetaCell place = takesCells ? FindPlaceNear(center, *kind) : MetaCell();
    // Even with a free place the board may count as too full for this kind. The tests run in this
    // order so that the board is asked only when a place was found.
    if (options.forceLootOrb || (takesCells && (!place || board.BoardTooFullForByPrefabName(name)))) {
        // allowLootOrb also governs a forced orb: with forceLootOrb set and allowLootOrb off, the
        // answer is null.
        DrawnObject* orb = options.allowLootOrb ? LootOrb::Create(name) : nullptr;
        if (!orb) return nullptr;
        // The orb starts at the search centre and finds its own cell by swooping, since no place
        // was found for the object or none is used.
        orb->SetRootPosition(center.x, center.y);
        ObjectAnim::PlayNewObjectAppear(*orb);
        Globals::SwoopDropToFreeMetaCell(*orb);
        return showArrival(*orb);
    }

    DrawnObject* object = Create(name);
    if (!object) return nullptr;
    // Three cases: the cells found above, else the given centre with its depth dropped, else a
    // random living cell. If there is no such cell, the object stays where its prefab put it.
    if (takesCells) {
        object->OccupyMetaCell(place);
        object->SetRootPosition(place.Center);
    } else if (options.searchCenter)
        object->SetRootPosition(center.Flat());
    else if (const Cell* cell = board.GetRandomLivingCell(true))
        object->SetRootPosition(cell->Center());
    ObjectAnim::PlayNewObjectAppear(*object);
    if (options.shakeCamera) Tween::ShakeCamera_VerticalImpact();
    object->AttachParticles(options.particles, options.particleZPush);
    return showArrival(*object);
}

// Drops an object at a point and lets it find its own cell, with no search beforehand. On a full
// board a known kind goes into an orb, either the one passed in or a new one.
DrawnObject* ObjectCreation::CreateAtPointAndSwoopToFreeCell(const std::string& name, Vec2 point, DrawnObject* lootOrb,
                                                             const SceneObject* particles, bool shakeCamera,
                                                             float particleZPush) {
    if (name.empty()) {
        DebugTool::LogError(
            "Trying to create a null prefab, most likely from requesting a prefab for an malformed ID.");
        return nullptr;
    }
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(name);
    DrawnObject* object = nullptr;
    // The level egg has no definition under its alias, so it must be kept out of this branch and
    // reach Create, which picks the egg. It skips the test for a full board too, as that needs a
    // definition.
    if (!kind && name != Globals::k_LEVEL_EGG)
        object = LootOrb::Create(name);
    else if (kind && Board::Instance()->BoardTooFullFor(*kind)) {
        // A caller that drops several things can pass the same orb each time and have it collect
        // them. The orb is already on its way, so position, particles and shake are skipped.
        if (lootOrb) {
            lootOrb->Object().Get<LootOrb>()->AddTreasure(name);
            return lootOrb;
        }
        object = LootOrb::Create(name);
    } else
        object = Create(name);
    if (!object) return nullptr;
    // The point comes first: the appearance, the match particles and the swoop that follow all
    // work on the object where it stands.
    object->SetRootPosition(point);
    ObjectAnim::PlayNewObjectAppear(*object);
    DrawnObjectManager::Instance()->CreateMatchParticlesFor(*object);
    Globals::SwoopDropToFreeMetaCell(*object);
    object->AttachParticles(particles, particleZPush);
    if (shakeCamera) Tween::ShakeCamera_VerticalImpact();
    return object;
}

// Searches near the first living object of the kind that is on screen, so that the new one lands
// where the player can see its fellows. If none is visible, the point itself is the centre.
DrawnObject* ObjectCreation::CreateAtPointBySameName(const std::string& name, Vec2 point,
                                                     const SameNameOptions& options) {
    Vec3 center{point};
    for (DrawnObject* each : DrawnObject::ObjectsOf(MatchObjectDefinition::Find(name))) {
        // Viewport coordinates run from 0 to 1 and the edges don't count: x = 0.5, y = 0.9 is
        // visible, x = 1 isn't. The dead are tested first and never projected.
        if (each->Dead() || !IsInCamera(CameraManager::Instance()->WorldToViewport(each->Position()))) continue;
        center = each->Position();
        break;
    }
    // searchCenter points to a local variable, which is sound because CreateInFreeCell uses it
    // only during the call. Without the fly effect the start is left at zero, meaning the object's
    // own centre.
    return CreateInFreeCell(name, {.allowLootOrb = options.allowFlyPlane,
                                   .searchCenter = &center,
                                   .flyStartPos = options.isShowFlyEffect ? Vec3{point} : Vec3{},
                                   .isShowFlyEffect = options.isShowFlyEffect,
                                   .swType = options.swType});
}

// The loot goes into the object itself, so there is no detour through an orb and no test for a
// full board here. An empty loot string leaves the bundle untouched.
DrawnObject* ObjectCreation::CreateAndSwoopAndSetCustomLootBundle(const std::string& name, Vec2 creationPoint,
                                                                  const CustomLootOptions& options) {
    DrawnObject* object = Create(name);
    if (!object) return nullptr;
    if (!options.loot.empty()) object->CustomLootBundle().AddLoot(options.loot);
    object->SetRootPosition(creationPoint);
    DrawnObjectManager::Instance()->CreateMatchParticlesFor(*object);
    // Flipping can change how many tiles a kind takes in width and height, so it is set before the
    // swoop looks for cells.
    if (options.isNeedFlip) object->m_IsFlip = true;
    Globals::SwoopDropToFreeMetaCell(*object);
    object->AttachParticles(options.particles, options.particleZPush);
    if (options.shakeCamera) Tween::ShakeCamera_VerticalImpact();
    return object;
}

// ---- placeholders ----

std::string ObjectCreation::GetDimensionSuffix(int width, int height) { return fmt::format("{}x{}", width, height); }

// A 2x3 object looks for "Temporary_Object_2x3". Each size in use needs a definition under such a
// name; without it the answer is null and no placeholder can be made.
const MatchObjectDefinition* ObjectCreation::GetTemporaryObjectDef(int width, int height) {
    return MatchObjectDefinition::Find("Temporary_Object_" + GetDimensionSuffix(width, height));
}

// Gives the object two identities: Definition and cell size come from the placeholder, while
// PrefabName names what it stands for. temporaryDef must not be null; originalDef may be.
void ObjectCreation::SetAsTemporary(const std::string& name, const MatchObjectDefinition* temporaryDef,
                                    const MatchObjectDefinition* originalDef) {
    DrawnObject& self = Drawn();
    self.Definition = temporaryDef;
    self.OriginalDefinition = originalDef;
    self.IsTemporary = true;
    // SwapWithOriginal looks the real kind up by this name, so the placeholder's own name must not
    // end up here. The name passed in serves when there is no original definition or it names no
    // prefab.
    self.PrefabName = originalDef && !originalDef->PrefabName.empty() ? originalDef->PrefabName : name;
    self.WidthCell = temporaryDef->WidthInTiles();
    self.HeightCell = temporaryDef->HeightInTiles();
    DebugTool::Log("设置物体预制体名称: {}", self.PrefabName);
}

DrawnObject* ObjectCreation::CreateTemporaryObject(const std::string& name, int width, int height,
                                                   const MatchObjectDefinition* originalDef) {
    // A size without a placeholder definition gives null, as does a prefab without a DrawnObject;
    // SetAsTemporary then isn't reached and can rely on the definition.
    const MatchObjectDefinition* placeholder = GetTemporaryObjectDef(width, height);
    SceneObject* made = placeholder ? Globals::CreateFromPrefab(placeholder->PrefabName) : nullptr;
    DrawnObject* object = made ? made->GetInChildren<DrawnObject>(SceneObject::WithInactive) : nullptr;
    if (object) object->SetAsTemporary(name, placeholder, originalDef);
    return object;
}

// ---- icons ----

static DrawnObject* MakeIcon(const std::string& name) {
    // An unknown name still gets an icon, a 1x1 placeholder. With no original definition it keeps
    // the name as asked, which CreateIcon_ForUi needs to recognise it the next time.
    DrawnObject* icon = MatchObjectDefinition::Find(name) ? DrawnObject::Create(name)
                                                          : DrawnObject::CreateTemporaryObject(name, 1, 1, nullptr);
    if (!icon) return nullptr;
    icon->SetMatchState(MatchStateID::Icon);
    icon->IsIcon = true;
    return icon;
}

// Keeps one icon per container. The container must be set, as it is used at once. The icon is
// made, stripped of what would disturb the interface, hung under an anchor of its own and then
// handed to the container.
DrawnObject* ObjectCreation::CreateIcon_ForUi(const std::string& name, const IconOptions& options) {
    SceneObject& container = options.container->Object();
    std::vector<DrawnObject*> held = container.GetAllInChildren<DrawnObject>(SceneObject::WithInactive);
    if (held.size() > 1)
        DebugTool::LogError(
            "There are multiple Drawn Objects under an Ui_DrawnObjectIcon! Including this first one: {}",
            held.front()->Object().Name());
    if (!held.empty()) {
        // Asking again for the same name costs nothing and gives back the icon that is there; the
        // new options aren't applied to it. Another name destroys the old icon first.
        if (held.front()->PrefabName == name) return held.front();
        held.front()->DestroyDrawnObject_UI_Icon();
    }
    DrawnObject* icon = MakeIcon(name);
    if (!icon) return nullptr;
    // Kept for SwapWithOriginal, which builds the icon anew from them. A set container is also how
    // ObstacleToSwap tells these icons from those in the world.
    icon->_iconOptions = options;
    SceneObject& root = *icon->m_root;
    if (options.removeParticleSystems) Globals::RemoveAllParticleSystemsFrom(root);
    // What it stands on takes the finger.
    for (Collider* each : root.GetAllInChildren<Collider>(SceneObject::WithInactive)) each->SetEnabled(false);
    Globals::SetLayerOnAll(root, container.layer);
    if (options.changeSortingLayer)
        Globals::SetSortingLayerOnAll(root, "Default",
                                      options.sortOrderRemapType.value_or(Enums::SortOrderTransferTypeID::CollapseToZ));
    // The anchor sits between container and root, so the root can be reset to zero position and
    // scale 1 beneath it. Being the topmost object of the icon, it is what
    // DestroyDrawnObject_UI_Icon has to destroy.
    SceneObject& anchor = SceneObject::Create("SuperRootForAnchor", &container);
    anchor.layer = container.layer;
    icon->Icon_SuperRootForAnchor = anchor;
    Globals::SetVisibility(root, Enums::VisibilityID::Invisible);
    root.SetParent(&anchor, false);
    root.SetLocalPosition({});
    root.SetLocalScale(1);
    options.container->AttachDrawnObject(*icon, options.anchorToBottomOfBounds, options.renderQueueModifier);
    // Only icons that move by tween need this: their movement takes its scale from the root, and a
    // fixer for the local position is added.
    if (auto* animation = icon->Get<Component_BaseAnimTween>()) {
        animation->m_pullOverallMovementScaleFactorFromRoot = true;
        icon->Object().Add<Component_LocalPositionFixer>();
    }
    return icon;
}

// Has no container and so no anchor: destroying it falls back to its root, and a placeholder made
// here can't be swapped.
DrawnObject* ObjectCreation::CreateIcon_ForInWorld(const std::string& name) { return MakeIcon(name); }

void ObjectCreation::DestroyDrawnObject_UI_Icon() {
    DrawnObject& self = Drawn();
    // The flag is set and tested in one step, so a second call does nothing and the steps below
    // run once per object.
    if (std::exchange(self.m_destroyedProperly, true)) return;
    if (DEBUG::PrintObjectDestruction)
        DebugTool::Log("Destroying DrawnObject as Icon: {0}, [GUID: {1}]", self.PrefabName, self.GUID());
    Tweens::Stop(self.Object());
    // The entry is removed only if it still points to this object; one that has since taken the
    // same GUID keeps its own.
    if (DrawnObject::GuidMap[self.GUID()] == &self) DrawnObject::GuidMap.Remove(self.GUID());
    // The anchor holds the root, so destroying it takes both. Without an anchor the root is the
    // top.
    SceneObject* top = Icon_SuperRootForAnchor ? Icon_SuperRootForAnchor.Get() : self.m_root.Get();
    if (!top) return;
    top->SetActive(false);
    top->Destroy();
}

// ---- one in place of another ----

DrawnObject* ObjectCreation::DestroyAndReplaceWith(const MatchObjectDefinition& kind, Change change) {
    // Position, cells and size are read first, while this object still has them. The new one is
    // made before the old one goes, so a failure leaves the board as it was.
    DrawnObject& self = Drawn();
    Vec2 place = self.Position2D();
    // An object on its way somewhere is replaced at its target, not at the cells it is leaving.
    MetaCell cells = self.m_targetMetaCell ? self.m_targetMetaCell : self.m_metaCell;
    // One longer side is enough: 1x2 replaced by 2x1 counts as larger although the area is equal.
    bool larger = kind.WidthInTiles() > self.WidthInTiles() || kind.HeightInTiles() > self.HeightInTiles();
    DrawnObject* made = Create(kind.PrefabName);
    if (!made) {
        Log::Error("{} stays: {} can't be created", self.PrefabName, kind.PrefabName);
        return nullptr;
    }
    made->m_justBuilt = change == WasConstructed;
    Moments::Replaced(self, *made);  // while what it was can still be asked
    // Must come before the cells are asked for occupants, or the old object would be found in its
    // own place.
    self.DestroyDrawnObject(DeathReasonID::Replaced);
    bool fits = !larger;
    // For a smaller one the footprint is worked out anew around the same spot: after a 2x2, a 1x1
    // must occupy one cell and not four.
    if (fits && kind.RequiresCellPlacement && cells && !made->HasSameMetaCellSizeAs(self))
        cells = Board::Instance()->GetMetaCell_CenteredOnDrawn(cells.X(), cells.Y(), *made, false, {});
    // The cells are taken only if they are empty by now. A kind that needs no cells goes to the
    // other branch, where it gets the old position and stays there.
    if (fits && kind.RequiresCellPlacement && cells && cells.GetOccupants().empty()) {
        made->SetRootPosition(cells.Center);
        made->OccupyMetaCell(cells);
    } else {
        made->SetRootPosition(place);
        // Larger than what it replaces: to the nearest room for it, or into an orb.
        if (kind.RequiresCellPlacement) made = Globals::SwoopDropToFreeMetaCell_OrShoveIntoOrb(*made, true);
        // From here made may be the orb instead of the new object, and the appearance, particles
        // and initialization below apply to whichever it is.
        if (!made) return nullptr;
    }
    ObjectAnim::PlayNewObjectAppear(*made);
    DrawnObjectManager& manager = *DrawnObjectManager::Instance();
    if (change == WasConstructed)
        manager.CreatFixBuildParticlesFor(*made);
    else
        manager.CreateMatchParticlesFor(*made);
    made->MainInitialization();
    // Initialization can already doom the object, and then its sound is left out.
    if (!made->IsDoomed()) made->PlayMatchCreatedSound();
    return made;
}

// Why a placeholder has to stay one; none when it can be swapped.
static const char* ObstacleToSwap(const DrawnObject& object) {
    // The missing definition is tested first, and SwapWithOriginal relies on it: past this check
    // it uses the definition without a null test.
    if (!MatchObjectDefinition::Find(object.PrefabName))
        return "ObjectDefinitionMissing: We are trying to swap temp without having the original definition";
    if (object.Dead()) return "InvalidSwap: We are trying to swap a dead object";
    if (object.IsIcon && !object._iconOptions.container)
        return "InvalidSwap: We don't support swapping TapVisualiser objects";
    return nullptr;
}

// Takes one of four ways: an icon is built again in its container, a kind of another size goes
// into an orb, a fresh object is replaced in place, and a saved one is loaded from its own record.
// Null means that there was nothing to swap or that it failed.
DrawnObject* ObjectCreation::SwapWithOriginal() {
    DrawnObject& self = Drawn();
    if (!self.IsTemporary) return nullptr;
    if (const char* obstacle = ObstacleToSwap(self)) {
        DebugTool::LogError("{}: {}", obstacle, self.PrefabName);
        return nullptr;
    }
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(self.PrefabName);
    if (self.IsIcon) {
        // Options and name are copied, because both live in the icon that is destroyed before they
        // are used.
        IconOptions options = _iconOptions;
        std::string name = self.PrefabName;
        DestroyDrawnObject_UI_Icon();
        return CreateIcon_ForUi(name, options);
    }
    MetaCell cells = self.m_metaCell;
    // The kind is measured with this object's flip, or a flipped 1x2 would seem to differ from its
    // own placeholder. If a 1x1 placeholder stands for a 2x2, its cells can't hold the real one.
    if (kind->WidthInTiles(self.m_IsFlip) != self.WidthInTiles() ||
        kind->HeightInTiles(self.m_IsFlip) != self.HeightInTiles()) {
        // The orb is made from the living instance, so the placeholder is destroyed only
        // afterwards.
        DrawnObject* orb = LootOrb::CreateFromInstance(self);
        self.DestroyDrawnObject(DeathReasonID::Replaced);
        return orb;
    }
    if (!self.LoadedFromSave) return DestroyAndReplaceWith(*kind);
    // It goes on as it was saved.
    auto record = self.GetSaveDataObject();
    // The record had to be written before this, while the object still exists. Its cells were
    // copied above for the same reason and are occupied again once the real object is loaded.
    self.DestroyDrawnObject(DeathReasonID::Replaced);
    DrawnObject* real = DrawnObject::LoadFromSave_Entity(record, false);
    if (real && cells) {
        real->OccupyMetaCell(cells);
        real->SetRootPosition(cells.Center);
    }
    return real;
}

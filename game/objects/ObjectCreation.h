// The ways in which board objects come into being: by name, into a free cell or a loot orb, as an icon.
#pragma once

#include <string>

#include "engine/scene/Enumeration.h"
#include "engine/scene/Ref.h"
#include "engine/scene/Vector.h"
#include "game/objects/ObjectDuty.h"
#include "game/objects/ObjectTypes.h"

class Component_Ui_DrawnObjectIcon;
class LootOrb;
class MatchObjectDefinition;
class SceneObject;
namespace Enums {
enum class SortOrderTransferTypeID : int;
}

ENUMERATION(RenderQueueModifierID, FRONT, BACK)

struct IconOptions {
    Ref<Component_Ui_DrawnObjectIcon> container;
    RenderQueueModifierID renderQueueModifier = RenderQueueModifierID::FRONT;
    std::optional<Enums::SortOrderTransferTypeID> sortOrderRemapType;  // of its pictures; otherwise CollapseToZ
    bool anchorToBottomOfBounds = false;
    bool removeParticleSystems = false;
    bool changeSortingLayer = true;
};

// How an object is put into a free cell.
struct FreeCellOptions {
    const SceneObject* particles = nullptr;
    bool shakeCamera = false;
    bool allowLootOrb = true;  // when the board is full
    bool forceLootOrb = false;
    const Vec3* searchCenter = nullptr;  // else the middle of the screen
    float particleZPush = -0.5f;
    Vec3 flyStartPos;  // zero: where the object appears
    bool isShowFlyEffect = false;
    SwoopType swType = SwoopType::None;
};

// How an object comes to lie near one of its kind.
struct SameNameOptions {
    bool isShowFlyEffect = true;  // it flies there from the point
    bool allowFlyPlane = true;    // a loot orb holds it when the board is full
    SwoopType swType = SwoopType::Output;
};

// An object that holds loot of its own.
struct CustomLootOptions {
    std::string loot{};
    const SceneObject* particles = nullptr;
    bool shakeCamera = false;
    float particleZPush = -0.5f;
    bool isNeedFlip = false;
};

class ObjectCreation : public ObjectDuty<ObjectCreation> {
public:
    // By the name of the kind; "LEVEL_EGG" stands for an egg of the level. None for an unknown name.
    static DrawnObject* Create(const std::string& name, const SceneObject* particles = nullptr,
                               float particleZPush = -0.5f);
    // Answers the object, or the loot orb that holds it when the board is full.
    static DrawnObject* CreateInFreeCell(const std::string& name, const FreeCellOptions& options = {});
    static DrawnObject* CreateAtPointAndSwoopToFreeCell(const std::string& name, Vec2 point,
                                                        DrawnObject* lootOrb = nullptr,
                                                        const SceneObject* particles = nullptr,
                                                        bool shakeCamera = false, float particleZPush = -0.5f);
    // Near a visible object of the same kind, else near the point.
    static DrawnObject* CreateAtPointBySameName(const std::string& name, Vec2 point,
                                                const SameNameOptions& options = {});
    static DrawnObject* CreateAndSwoopAndSetCustomLootBundle(const std::string& name, Vec2 creationPoint,
                                                             const CustomLootOptions& options = {});

    static DrawnObject* CreateIcon_ForUi(const std::string& name, const IconOptions& options);
    static DrawnObject* CreateIcon_ForInWorld(const std::string& name);
    void DestroyDrawnObject_UI_Icon();

    // A placeholder for a kind whose drawing isn't there; it is saved under the name it stands for.
    static DrawnObject* CreateTemporaryObject(const std::string& name, int width, int height,
                                              const MatchObjectDefinition* originalDef);
    static const MatchObjectDefinition* GetTemporaryObjectDef(int width, int height);
    static std::string GetDimensionSuffix(int width, int height);
    void SetAsTemporary(const std::string& name, const MatchObjectDefinition* temporaryDef,
                        const MatchObjectDefinition* originalDef);

    static bool CanCreateObjectPrefab(const std::string& name) { return !name.empty(); }
    static bool ShouldSpawnIntoLootOrb(const std::string& name);
    static bool IsInCamera(Vec2 viewPos) { return viewPos.x > 0 && viewPos.x < 1 && viewPos.y > 0 && viewPos.y < 1; }
    SceneObject* AttachParticles(const SceneObject* particles, float particleZPush);

    // The new object of the kind in this one's place, or the orb that holds it when it finds no room. This one stays
    // when the kind can't be made.
    enum Change { Plain, WasConstructed };  // the latter: a building is done
    DrawnObject* DestroyAndReplaceWith(const MatchObjectDefinition& definitionOfObjectToCreate, Change change = Plain);
    // The real object in place of a placeholder, once its kind can be drawn.
    DrawnObject* SwapWithOriginal();

    IconOptions _iconOptions;
    Ref<SceneObject> Icon_SuperRootForAnchor;

private:
    static const MatchObjectDefinition* PickLevelEgg();
};

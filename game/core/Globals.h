// Game-wide numbers and small tools: the tunables of "_Data_Globals", the game's chance, the placing of new objects,
// and helpers for scene objects.
//
// Whatever the rules decide by chance is drawn here, from one generator that tests and the driver can seed.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Material.h"
#include "engine/render/Renderable.h"
#include "engine/scene/Enumeration.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Vector.h"
#include "game/core/ConstUtils.h"
#include "game/core/RandomGenerator.h"
#include "game/core/Singletons.h"
#include "game/core/tables/EnumText.h"
#include "game/core/tables/Range.h"
#include "game/core/tables/UberDictionary.h"
#include "game/economy/CurrencyID.h"

class Date;
class DrawnObject;
class LootTable;
class MatchObjectDefinition;
class MetaCell;

namespace Enums {
ENUMERATION(ObjectPlacementMoveTypeID, Swoop, Jump)
ENUMERATION(VisibilityID, Visible, Invisible)
ENUMERATION(SortOrderTransferTypeID, LeaveAlone, RemapTo1AsMinimum, CollapseToZ)
ENUMERATION(MaterialTypeID, SharedMaterial, InstancedMaterial)
}  // namespace Enums

class Globals : public Component, public SingleMono<Globals>, public EnumText {
    DESCRIBED(Globals, Component)
public:
    // ---- tunables ----

    static constexpr const char* k_homeLevelID = ConstUtils::Level_Home;
    static constexpr const char* k_DataResourceFileName = "_Data_Globals";
    static constexpr int k_minFreeLivingTiles = 2;
    // With so many or fewer empty living ground cells the board is too full for a creature to harvest, or to create.
    static constexpr int k_minFreeLivingTilesToInitiateHarvests = 3;
    static constexpr int k_minFreeLivingTilesForBeingToCreateObjects = 5;
    static constexpr float k_chanceOfTier2HomeEggProxyChest = 0.2f;
    static constexpr float k_FloatPrecision = 1e-8f;
    static constexpr float k_DegreesToRadians = 0.017453292f;
    static constexpr float k_RadiansToDegrees = 57.29578f;
    static constexpr const char* k_defaultDialogTextColorRed = "[63020B]";
    static constexpr const char* k_LEVEL_EGG = "LEVEL_EGG";  // stands for a random egg of the current level
    static constexpr const char* k_DEFAULT_EGG = "Dragon_Crimson_0";
    static constexpr RangeF k_CRAZY_FLOAT_POSITION_CHECK_RANGE{-9999, 9999};
    static constexpr const char* k_HSV_BLACK_MaterialName = "Resource_Material_HSV_0-0-0";

    static inline UberDictionary<CurrencyID, int> CurrencyBaseStorageAmounts{"CurrencyBaseStorageAmounts", "cs"};
    static inline float k_chanceToGetFreeItemOnLevelRecomplete = 0;
    static inline bool DropBonusPoints_InHomeLevels = false;
    static inline bool DropBonusPoints_InAwayLevels = false;
    static inline int DropBonusPoints_MinStars = 0;
    static inline float k_rareEggChance = 0;
    static inline float k_pickAndChoose_EliteNestChance = 0;
    static inline float k_pickAndChoose_ExaltedNestChance = 0;
    static inline float k_pickAndChoose_BasicEggIsFreeChance = 0;
    static inline float k_pickAndChoose_BasicEggIsFreeChance_VictoryChest = 0;
    static inline float k_pickAndChoose_ChanceOfBasicEggIfNotFree = 0;
    static float k_minDragonPowerMultiplierToDropT2ProxyChest();

    // Reads "_Data_Globals", the first of all tables. Throws, and sets nothing, when variables are missing.
    static void Init();

    // ---- chance ----

    static void SeedRandom(int seed) { s_randomNumberGenerator = RandomGenerator(seed); }
    static float Random(float min, float max) { return (max - min) * RandomFloat() + min; }  // both ends can come
    static float Random(float max) { return Random(0, max); }
    static float RandomFloat() { return float(s_randomNumberGenerator.NextDouble()); }
    static int RandomInt(int min, int max);  // both ends included
    static bool CoinFlip() { return Random(0, 1) > 0.5f; }
    static float RandomSignFlip(float f) { return CoinFlip() ? f : -f; }
    static bool Chance(float chanceOfSuccess) { return RandomFloat() <= chanceOfSuccess; }

    // The default value, a none or 0, when the list is empty.
    template <class T>
    static T RandomElement(const std::vector<T>& list) {
        return list.empty() ? T{} : list[RandomInt(0, int(list.size()) - 1)];
    }
    template <class T>
    static T RemoveRandomElement(std::vector<T>& list) {
        if (list.empty()) return T{};
        auto at = list.begin() + RandomInt(0, int(list.size()) - 1);
        T element = std::move(*at);
        list.erase(at);
        return element;
    }
    template <class T>
    static std::vector<T> RandomizedListCopy(std::vector<T> list) {
        std::vector<T> result;
        while (!list.empty()) result.push_back(RemoveRandomElement(list));
        return result;
    }
    // From elements with their weights, in the order of the map. Ties go to the earlier element.
    template <class Map>
    static auto RandomElementWeighted(const Map& weights) {
        using Element = std::decay_t<decltype((*weights.begin()).first)>;
        float sum = 0;
        for (const auto& [element, weight] : weights) sum += float(weight);
        const Element* last = nullptr;
        float draw = Random(0, sum), total = 0;
        for (const auto& [element, weight] : weights) {
            last = &element;
            total += float(weight);
            if (draw <= total) break;
        }
        return last ? *last : Element{};
    }
    // One of the dragons among these objects, or none.
    static DrawnObject* GetRandomMonsterFromList(const std::vector<DrawnObject*>& objects);

    // ---- noise and curves ----

    static float IntegerNoise(int32_t seed);  // from -1 to 1
    static float CoherentNoise(float x);
    static float SCurve_Cubic(float x) { return x * x * (3 - 2 * x); }
    static float SCurve_Quintic(float x) { return x * x * x * (x * (x * 6 - 15) + 10); }

    // ---- placing new objects: to the free place nearest to where they are ----

    static void SwoopDropToFreeMetaCell(DrawnObject& object);  // flies there
    static void JumpDropToFreeMetaCell(DrawnObject& object);   // is there at once
    static void MoveDropToFreeMetaCell(DrawnObject& object, Enums::ObjectPlacementMoveTypeID moveType,
                                       bool allowStickyCells);
    // On a board too full for it the object is packed into a loot orb, and the orb is placed and returned.
    static DrawnObject* SwoopDropToFreeMetaCell_OrShoveIntoOrb(DrawnObject& object, bool createdThisFrame);
    static DrawnObject* JumpDropToFreeMetaCell_OrShoveIntoOrb(DrawnObject& object, bool createdThisFrame,
                                                              const SceneObject* particles = nullptr,
                                                              bool parentParticles = false, bool shakeCamera = false);
    // To these cells, without a test whether they are free.
    static void SwoopDropToMetaCell(DrawnObject& object, const MetaCell& target, Vec2 from);
    // Drops what was left over of a collected currency; lost when the board is too full.
    static void HandleCurrencyRemainderCreation(Vec3 from, const std::string& remainderName, float amount);
    static LootTable* TryGetLoot(const std::string& name);

    // ---- making scene objects ----

    static SceneObject* CreateFromGameObject(const SceneObject* original);  // a copy at the origin
    static SceneObject* CreateFromPrefab(const std::string& name);
    static SceneObject* CreateFromPrefabAt(const std::string& name, Vec3 position);
    static SceneObject* CreateFromPrefabAt(const SceneObject* prefab, Vec3 position);
    static SceneObject* CreateNewRoot() { return CreateFromPrefab("Root"); }
    // An effect in the UI, below an object of it. Its sizes are in units of the UI there.
    static SceneObject* CreateParticlesOverUI(const std::string& name, SceneObject& uiObject);
    static void RemoveAllParticleSystemsFrom(SceneObject& object);
    static void RemoveShadows(DrawnObject& object);

    // ---- what lies where ----

    static DrawnObject* GetObjectUnderScreenPoint(int screenX, int screenY);
    static SceneObject* GetGameObjectUnderScreenPoint(int screenX, int screenY);
    static std::vector<DrawnObject*> GetObjectsUnderWorldPoint(float worldX, float worldY);
    static Vec3 GetScreenCenter_WorldSpace();
    static float DistanceBetween(const SceneObject& one, const SceneObject& other);  // across, without z

    // ---- sizes and looks of whole trees ----

    static Box GetTotalBounds(const SceneObject& object);
    static Box GetTotalColliderBounds(const SceneObject& object);
    static Box GetBoundJustMainObject(const DrawnObject& object);
    static void SetLocalScaleToXOnLargestSide(SceneObject& object, float size);
    static void SetVisibility(SceneObject& object, Enums::VisibilityID visibility);
    static void SetLayerOnAll(SceneObject& object, int layer);
    static void SetSortingLayerOnAll(SceneObject& root, const SortingLayer& layer,
                                     Enums::SortOrderTransferTypeID transfer);
    // Gives back the first sprite's material as it was.
    static std::shared_ptr<Material> SetMaterialOnAll(SceneObject& object, const std::shared_ptr<Material>& material,
                                                      Enums::MaterialTypeID returned, Enums::MaterialTypeID set);
    static std::shared_ptr<Material> HSV_BLACK_Material();

    // ---- positions that must stay sound ----

    static Vec3 InfinityAndNaNCheck(Vec3 position);
    static Vec2 InfinityAndNaNCheck(Vec2 position);
    // The position, or a random one on the board when it lies too far out for such an object.
    static Vec3 WideLevelBoundsCheck(const MatchObjectDefinition& definition, Vec3 position);

    // ---- texts, numbers, days ----

    static std::string FormatWithCommas(int number);
    static std::string StripPathToFilename(const std::string& path);
    static std::string StripExtensionFromFilename(const std::string& name);
    static std::string StripPathAndFileExtension(const std::string& path);
    static std::string TruncateFloatString(std::string text, int decimals);
    static float Truncate(float f, int decimals);
    static bool IsFloatNearZero(float f) { return -k_FloatPrecision < f && f < k_FloatPrecision; }
    static bool IsToday(const Date& date);
    static int DaysAgo(const Date& date);

    // ---- later ----

    void WaitThenDo(float seconds, std::function<void()> action, bool abortIfSceneChanges);
    void PlayFireworks(int amount);  // so many bangs; they are only heard
    void Specific_ThrowDragonPowerFloatingText(DrawnObject& owner, int delta);

    static void SendFeedbackEmail_General(const std::string& subject);
    static void SendFeedbackEmail_Negative();
    static std::string BetterEscapeURL(std::string_view text);

private:
    static DrawnObject* MoveDropToFreeMetaCell_OrShoveIntoOrb(DrawnObject& object, bool createdThisFrame,
                                                              Enums::ObjectPlacementMoveTypeID moveType);

    static RandomGenerator s_randomNumberGenerator;
};

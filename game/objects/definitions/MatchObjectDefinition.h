// One kind of board object, as a row of the object tables describes it: read once at start-up, kept for the whole run.
//
// The text of the "Prefab" column names the kind everywhere: here, as its template, in saves, recipes and tables.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Vector.h"
#include "game/core/ConstUtils.h"
#include "game/core/tables/Range.h"
#include "game/core/tables/UberDictionary.h"
#include "game/economy/CurrencyID.h"
#include "game/objects/ObjectTypes.h"
#include "game/objects/definitions/CategoryID.h"
#include "game/objects/loot/LootTableRef.h"

// Forward declarations are enough because the header uses these types through pointers, references
// and function signatures. Code that calls their members includes their own headers.
class DrawnObject;
class ExcelRow;
class MatchRecipe;
class MetaCell;
class OnTapBehaviorDefinition;
class ProjectileDefinition;
class SceneObject;
class SpawnBehaviorDefinition;
struct DiscoveryChain;
struct RarityRecord;

// Fixed by the constructor of the derived definition. Rows of the object tables become Object;
// IsAMonsterDef tests for Monster.
ENUMERATION(MatchObjectDefinitionType, NONE, Monster, Enemy, Object)
ENUMERATION(DiscoveryItemStateID, NONE, Undiscovered, JustDiscoveredAndUnlockable, Discovered)

class MatchObjectDefinition {
public:
    explicit MatchObjectDefinition(MatchObjectDefinitionType type) : defType(type) {}
    // Virtual because the registry owns derived definitions through pointers to this base and
    // deletes them that way.
    virtual ~MatchObjectDefinition();

    // ---- the registry ----
    static inline UberDictionary<std::string, std::unique_ptr<MatchObjectDefinition>> Definitions{
        "Definitions", "MatchObjectDefinition"};
    // The registry keeps ownership. Pointers obtained here end with Clear, so they mustn't be held
    // across a reload.
    static MatchObjectDefinition* Find(const std::string& name);
    static void LoadMatchObjectDefs();
    // The tables named in one call are read as one database and share one row limit.
    static void LoadObjectDefinitionConfig(const std::vector<std::string>& tables);
    static void LoadUIAtlasNameConfig(const std::string& table);
    // The first of a name stays.
    static bool AddDefinitionToDictionary(std::unique_ptr<MatchObjectDefinition> definition);
    static std::vector<MatchObjectDefinition*> GetDefinitionsForCategories(const std::vector<std::string>& categories);
    static void Clear();
    // Fills this definition from a row; creatures' tables use it too.
    void LoadRowBaseData(const ExcelRow& row);

    // Constant, so a definition can't change its type after construction and can't be assigned
    // over another.
    const MatchObjectDefinitionType defType;
    std::string PrefabName;

    // ---- texts ----
    std::string m_locKey_Name, m_locKey_NamePlural, m_locKey_Description, m_locKey_Chain, m_locKey_Action,
        m_locKey_Text2;
    // Taken from the English texts at load, so they don't follow the player's language as Name()
    // and ChainName() do. The chain's name stays empty for a kind without a chain.
    std::string EnglishName, EnglishChainName;
    std::string Name() const;
    std::string NamePlural() const;
    std::string ChainName() const;
    std::string ActionText() const;
    std::string Text2() const;
    std::string DescriptionShort_Base() const;
    // Virtual so that other types of definition can give the panel a different headline.
    virtual std::string InfoPanelHeadlineText() const;
    std::string GetVisibleLevelText() const;
    std::string GetVisibleLevelTextShortParenthetical() const;

    // ---- size and place ----
    int WidthInTitleDefinition = 1, HeightInTitlesDefinition = 1;
    // Flipping swaps the two sides: a kind 3 wide and 1 high reports width 1 and height 3. The
    // stored fields keep the unflipped size.
    int WidthInTiles(bool isFlip = false) const { return isFlip ? HeightInTitlesDefinition : WidthInTitleDefinition; }
    int HeightInTiles(bool isFlip = false) const { return isFlip ? WidthInTitleDefinition : HeightInTitlesDefinition; }
    // Needs no flip argument, since swapping the sides leaves the product the same.
    int AreaInTiles() const { return WidthInTitleDefinition * HeightInTitlesDefinition; }
    bool IsSameSize(const MatchObjectDefinition& other, bool isFlip) const;
    float ZPush = 0;
    bool RequiresCellPlacement = true;
    // freeDrag is set from CanDropFarOutOfBounds when the row is read and has no column of its
    // own.
    bool CanDropFarOutOfBounds = false, freeDrag = false;
    bool KeepAtBirthPoint = false, SpawnAtSpawnersRoot = false;
    bool ImmuneToDeathComponent = false;

    // ---- chain and collection ----
    bool HasChain() const { return !m_locKey_Chain.empty(); }
    const std::string& ChainLocID() const { return m_locKey_Chain; }
    // Counted from 1 within the chain; -1 for a kind without one.
    int ChainPosition = -1;
    // Not owned. AddDefinitionToDictionary sets it after the row has been read, so it is still
    // null during LoadRowBaseData and stays null where no chain takes the kind.
    DiscoveryChain* ChainObj = nullptr;
    // A prediscovered member of a chain starts as Discovered. While the state is Undiscovered,
    // GetDupeChance adds its bonus.
    DiscoveryItemStateID m_discoveryState = DiscoveryItemStateID::Undiscovered;
    int ItemLevel = 1;
    int VisibleLevel = -1;
    // Levels count from 1, so both 0 and -1 mean that none is shown.
    bool HasVisibleLevel() const { return VisibleLevel > 0; }
    int CollectionBookSortOrder = 0;
    int CreationScore = 0;
    int BookCoin = 0;
    const RarityRecord* Rarity = nullptr;
    // Both conditions matter: position 5 without a visible level qualifies, while position 4, or
    // position 5 showing a level, does not. The default position of -1 rules out kinds without a
    // chain.
    bool IsWonder() const { return VisibleLevel < 1 && ChainPosition > 4; }
    bool IsFinallyChian() const;
    bool IsDurostone() const { return PrefabName == ConstUtils::Durostone_4; }  // the wildcard of merges
    bool IsDurstoneChain() const;
    bool IsSuperWorker() const { return PrefabName == "SuperWorker_5"; }

    // ---- what it is ----
    std::vector<CategoryID> Categories;
    bool HasCategory(CategoryID category) const;
    bool HasCategory(const std::vector<CategoryID>& categories) const;
    std::vector<std::string> LevelName;
    bool HaveLevelName(const std::string& name) const;
    bool IsAMonsterDef() const { return defType == MatchObjectDefinitionType::Monster; }
    bool IsEgg = false, IsFog = false, IsDeadThing = false, IsUIKindOfObject = false, IsFixable = false;
    bool IsCheckFirstGuide = false;
    bool Saves = false;
    // Reading a row makes a draggable kind selectable as well. Code that sets these flags itself
    // has to keep that rule.
    bool Draggable = false, Selectable = false, HideInfoAndHighlight = false, Shovelable = false;
    bool Stealable = false, EnemyBreakable = false, DragonBreakable = false;
    bool DisallowAsPrefabLoot = false;
    float Strength = 0, FloatRegister2 = 0, FloatRegister3 = 0;
    bool UsesDynamicStrength = false;
    int DragonPower = 0;
    bool HasDragonPower() const { return DragonPower > 0; }

    // ---- the template ----
    const SceneObject* Prefab() const;
    const SceneObject* WinProxyPrefab() const;
    std::string DieVFXPrefabName;

    // ---- merging ----
    std::shared_ptr<const MatchRecipe> Recipe;
    // Depends on the recipe alone; whether the kind is in a chain plays no part.
    bool Matchable() const { return Recipe != nullptr; }
    std::vector<std::string> GetMatchOutputList() const;
    float GetDupeChance(bool isEvent) const;
    // Judges the table's value without the bonus for undiscovered kinds, so it agrees with
    // GetDupeChance on which kinds have a chance at all.
    bool HasDupeChance(bool isEvent) const { return (isEvent ? m_eventDupeChance : m_dupeChance) > 0; }
    int GetDupeCostGems(bool inEvent) const { return inEvent ? m_eventDupeCostGems : m_dupeCostGems; }

    // ---- taps, harvest, life ----
    std::shared_ptr<const OnTapBehaviorDefinition> TapBehavior;
    RangeI NumTaps{0, 0};
    // Derived from NumTaps while the row is read. Changing NumTaps later doesn't update it.
    bool InfiniteTaps = false;
    bool ConfirmOnTap = false, ShowTapArrowBeforeFirstTap = false;
    int OnTapGemCost = 0;
    // In seconds, although the table gives hours; -1 when no time is set.
    float TimedUnlockSeconds = -1;
    // Kinds the player has tapped before; saved.
    bool EverTapped = false;
    static inline std::vector<std::string> TapArrow_EverTappedList;

    int MaxConcurrentHarvesters = 1;
    int HarvestCharges = 0;
    float HarvestSeconds = 0, HarvestTimeoutSeconds = 0;
    bool HarvestRequiresDeadLand = false, PreventHomeAutonomyHarvest = false, ShrinkWithHarvest = false;
    // Zero charges, the default, means that harvesting doesn't use the kind up.
    bool HarvestIsExhaustible() const { return HarvestCharges > 0; }

    std::optional<RangeF> LifetimeRange;
    // Presence of the range is what counts, not its length.
    bool DiesAfterTimeout() const { return LifetimeRange.has_value(); }
    bool InstaDeathOnDie = false;
    int StartingHP = -1;
    // Both the default of -1 and a table value of 0 mean the kind has no HP.
    bool HasHP() const { return StartingHP > 0; }
    // Starts at 1, and reading rows can only raise it, so it stays above zero even if no kind has
    // HP.
    static inline int s_maxStartingHPFound = 1;

    std::shared_ptr<const SpawnBehaviorDefinition> SpawnDefinition;
    bool SpawnsObjects() const { return SpawnDefinition != nullptr; }
    const ProjectileDefinition* ProjectileDef_BasicAttack = nullptr;
    bool Shoots() const { return ProjectileDef_BasicAttack != nullptr; }
    float AttackInitiationRange = 0;
    std::optional<RangeF> AttackDistanceRange;

    // ---- loot; each is none without a name ----
    LootTableRef BreaksInto, HarvestLoot, DeathLootTable, TransformOnLevelWinLootTable, ChainBonusLootTable,
        OnDefeated_Loot1, OnDefeated_Loot2;
    // Empty has different causes: the first is empty for a kind that doesn't break, as breakable
    // ones fall back to 2 to 2. The second is also empty when the loot is set but its count can't
    // be read.
    std::optional<RangeI> BreakIntoCountRange, OnDefeated_Loot2CountRange;
    // Decided by the loot that replaces the object at the end of a level, not by its lifetime.
    bool IsDecayObject() const { return bool(TransformOnLevelWinLootTable); }

    // ---- call-backs the table names; none for an unknown name ----
    std::function<void(DrawnObject&)> Event_CreatedFunction, Event_AdjacentTileRestored;
    std::function<void(DrawnObject&, DeathReasonID)> Event_DestroyedFunction;

    // ---- money ----
    bool GetIsSellable(bool isEvent) const;
    int GetSellValue(bool isEvent) const;
    bool ConfirmSell = false;
    // NONE means no restriction on selling the last one of a category.
    CategoryID PreventSellIfLastInThisCategory = CategoryID::NONE;
    CurrencyID CurrencyTypeStored = CurrencyID::NONE;
    bool CanTakeHome = false, ForceIntoTakeHomeList = false;
    // Its default of 0 looks like a free trip, so check CanTakeHome before using the cost.
    int TakeHomeCost = 0;

    // ---- sounds: clip names, empty for none; a name with "Bundle" in it is a bundle's ----
    std::string SFX_UniqueAppearByMatchingSound, SFX_Destroyed, SFX_Bundle_Destroyed;

    // ---- features ----
    std::string LEVEL_EGG_HomeProxy, LEVEL_EGG_HomeProxy_Tier2;  // what stands for this egg on other islands
    // Already multiplied and rounded at load, so don't apply the multiplier again. It stays 0 when
    // the table has no proxy column.
    int LEVEL_EGG_Proxy_MinDragonPower = 0;
    std::string OnCreatedDialogID, Selected_GameTip;
    std::string BulidInfoSaveID;
    std::vector<std::string> BuildFourName;
    int ExcavateID = 0, GiftMenuID = 0;

    // The pictures of the kind in the UI.
    struct ObjectUIAtlasNameData {
        std::string PrefabName, WholeImg, HalfImg, RescueImg;
    };
    static const ObjectUIAtlasNameData* GetUIAtlasData(const std::string& name);
    // Looked up at the call, so the pictures' table may be loaded after the kinds, as
    // LoadMatchObjectDefs does. Null if the kind has no row there.
    const ObjectUIAtlasNameData* UIAtlasData() const { return GetUIAtlasData(PrefabName); }

    // ---- making objects of the kind ----
    DrawnObject* CreateInstance() const;
    // None when the cells are taken.
    DrawnObject* CreateInMetaCell(const MetaCell& target, bool isLevelLoad = false,
                                  bool isFromFreshMapData = false) const;
    // Fails in the same cases as CreateInMetaCell and then starts no flight.
    DrawnObject* CreateInMetaCell_SwoopFrom(const MetaCell& target, Vec2 originatorPosition,
                                            bool isLevelLoad = false) const;

private:
    void ReadTexts(const ExcelRow& row);
    void ReadMoney(const ExcelRow& row);
    void ReadFighting(const ExcelRow& row);
    void ReadHarvest(const ExcelRow& row);
    void ParseCategories(const std::vector<std::string>& names);
    // For a definition that has been read but refused by the registry; it has to run before that
    // definition is destroyed.
    void Withdraw();

    // The defaults make a kind unsellable until its row gives a price; 0 is a valid price.
    int m_baseSellValue = -1, m_eventBaseSellValue = -1;  // below 0: not sellable
    float m_dupeChance = 0, m_eventDupeChance = 0;
    int m_dupeCostGems = 0, m_eventDupeCostGems = 0;
    std::string m_winProxyName;

    // Keyed by the category's text as written in the table, not by the enum, so requests must use
    // the same spelling. The pointers are not owned.
    static inline UberDictionary<std::string, std::vector<MatchObjectDefinition*>> CategoryObjects{
        "CategoryObjects", "MatchObjectDefinition"};
    static inline UberDictionary<std::string, ObjectUIAtlasNameData> DefinitionUIAtlasList{"DefinitionUIAtlasList",
                                                                                           "MatchObjectDefinition"};
};

// Every row of the object tables becomes one.
class DrawnObjectDefinition : public MatchObjectDefinition {
public:
    // Adds no data of its own; it just fixes the type to Object, so IsAMonsterDef is false for
    // these kinds.
    DrawnObjectDefinition() : MatchObjectDefinition(MatchObjectDefinitionType::Object) {}
};

/*
 * Turns rows of the object tables into a registry of definitions, answers questions about a kind
 * and makes board objects of it. When the load sequence calls it, LoadMatchObjectDefs empties the
 * registry and reads the tables; a row first fills a definition, which is then entered into the
 * registry and its merge chain. The registry owns the definitions, while category lists and chains
 * merely point to them, so all of these are cleared together. The text getters look up their terms
 * at the time of the call, whereas the English names are fixed at load. The creating methods can
 * return null, so callers have to check.
 */
#include "game/objects/definitions/MatchObjectDefinition.h"

#include "engine/render/Picture.h"
#include "engine/text/Numbers.h"
#include "game/assets/ABGameManager.h"
#include "game/assets/PrefabDB.h"
#include "game/board/Board.h"
#include "game/board/Cell.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ReadFields.h"
#include "game/devtools/DEBUG.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/Rarity.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/objects/definitions/ProjectileDefinition.h"
#include "game/objects/merge/MatchRecipe.h"
#include "game/objects/parts/SpawnBehaviorDefinition.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/objects/touch/OnTapBehaviorDefinition.h"
#include "game/text/LanguageManager.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/motion/ObjectAnim.h"

MatchObjectDefinition::~MatchObjectDefinition() = default;

// ---- reading the tables ----

namespace {

bool IsFilled(const ExcelRow& row, std::string_view caption) { return row.Optional(caption).HasValue(); }

// An empty cell leaves the reference as it was, so a new definition keeps its default of no loot
// table.
void ReadLoot(const ExcelRow& row, std::string_view caption, LootTableRef& loot) {
    if (IsFilled(row, caption)) loot = LootTableRef(row[caption].String());
}

}  // namespace

// One call reads no more rows of a set of tables than this.
static constexpr size_t k_rowsToLoadPerFrame = 5000;

// Clearing comes first, or a second load would have its rows refused as duplicates of the first.
// Since the first definition of a name stays, the two general tables take precedence over the ones
// EachTable hands over afterwards.
void MatchObjectDefinition::LoadMatchObjectDefs() {
    Clear();
    LoadObjectDefinitionConfig({"_Data_Object Definitions", "_Data_Object Definitions - Event"});
    ABGameManager::EachTable("_Data_Object Definitions",
                             [](const std::string& table) { LoadObjectDefinitionConfig({table}); });
    LoadUIAtlasNameConfig("_Data_Object UIAtlasName Definition");
    ABGameManager::EachTable("_Data_Object UIAtlasName Definition", LoadUIAtlasNameConfig);
}

void MatchObjectDefinition::LoadObjectDefinitionConfig(const std::vector<std::string>& tables) {
    ExcelTextDatabase database(tables);
    // The limit counts the rows of the tables in this call together, and rows without a name count
    // too. A separate call for another table starts again from zero.
    for (size_t i = 0; i < std::min(database.Rows.size(), k_rowsToLoadPerFrame); ++i) {
        const ExcelRow& row = database.Rows[i];
        std::string name = row["Prefab"];
        if (name.empty()) continue;
        auto textOr = [&](const char* column, const std::string& otherwise) {
            return IsFilled(row, column) ? row[column].String() : otherwise;
        };
        // Registers the template under the kind's name, which is how Prefab() looks it up later. A
        // row "Tree_1" with empty Drawing and Template cells gets the drawing "Tree_1" and the
        // template "BoardObject".
        PrefabDB::AddPlainKind(name, textOr("Drawing", name), textOr("Template", "BoardObject"));
        auto definition = std::make_unique<DrawnObjectDefinition>();
        // Registration waits for a row that was read successfully, because entering the chain
        // needs the chain key and position that LoadRowBaseData fills in.
        if (Guard("object definition " + name, [&] { definition->LoadRowBaseData(row); }))
            AddDefinitionToDictionary(std::move(definition));
    }
}

void MatchObjectDefinition::LoadUIAtlasNameConfig(const std::string& table) {
    // Rows is a data member, so binding it in the loop keeps the temporary database alive until
    // the loop ends. An accessor function returning a reference would not extend its life that
    // way.
    for (const ExcelRow& row : ExcelTextDatabase({table}).Rows) {
        std::string name = row["PrefabName"];
        // The first row of a name wins here as well; a later one is logged and skipped, and
        // reading goes on with the next row.
        if (DefinitionUIAtlasList.ContainsKey(name)) {
            DebugTool::LogError("图集键值名重复请检查 {} 表 {}", table, name);
            continue;
        }
        DefinitionUIAtlasList.Add(name, {name, row["WholeImg"], row["HalfImg"], row.Optional("RescueImg")});
    }
}

bool MatchObjectDefinition::AddDefinitionToDictionary(std::unique_ptr<MatchObjectDefinition> definition) {
    const std::string name = definition->PrefabName;
    // Reading the row has already put this definition into the category lists. Withdraw therefore
    // has to run here, while the object still exists, since the unique_ptr destroys it on return.
    if (Definitions.ContainsKey(name)) {
        DebugTool::LogError("ERROR: Found two Match Object Definitions with the same Prefab Name! --> [{}]", name);
        definition->Withdraw();
        return false;
    }
    // Taken before the move: afterwards the unique_ptr parameter is empty, but the object itself
    // stays at the same address, so the reference remains good.
    MatchObjectDefinition& kind = *definition;
    Definitions.Add(name, std::move(definition));
    kind.ChainObj = DiscoveryChainManager::AddToChain(kind);
    return true;
}

// What a refused row was already entered into must not point to it.
void MatchObjectDefinition::Withdraw() {
    for (auto [category, kinds] : CategoryObjects) std::erase(kinds, this);
}

// The lists and chains that hold plain pointers to definitions are emptied before Definitions
// destroys what they point to. A new container of such pointers has to be cleared here too, ahead
// of the last line.
void MatchObjectDefinition::Clear() {
    CategoryObjects.Clear();
    DefinitionUIAtlasList.Clear();
    TapArrow_EverTappedList.clear();
    s_maxStartingHPFound = 1;
    DiscoveryChainManager::Clear();
    Definitions.Clear();
}

MatchObjectDefinition* MatchObjectDefinition::Find(const std::string& name) { return Definitions[name]; }

// PrefabName comes first because the messages, the enum parsing and the recipe lookup further down
// use it. Other steps depend on order too: selectability is corrected after both flags are read,
// and the off-grid check needs both of its columns. Fields whose cells are skipped keep the
// defaults given in the header.
void MatchObjectDefinition::LoadRowBaseData(const ExcelRow& row) {
    PrefabName = row["Prefab"].String();
    ItemLevel = row["iLvl"];
    Draggable = row["Can Drag"];
    Selectable = row["Can Select"];
    Strength = row["Strength"];
    Saves = row["Saves"];
    VisibleLevel = row["Visible Level"];
    Selected_GameTip = row["On Selected: Game Tip"].String();
    CollectionBookSortOrder = row["Sort Order"];
    DragonPower = row["Dragon Power"];
    ReadIfPresent(row, "Tap Confirm?", ConfirmOnTap);
    ReadTexts(row);
    ReadIfPresent(row, "Tap Arrow?", ShowTapArrowBeforeFirstTap);
    ReadIfPresent(row, "UI?", IsUIKindOfObject);
    ReadIfPresent(row, "On Created: Dialog ID", OnCreatedDialogID);
    // Tables without the proxy column skip all three fields, so the extra columns read here are
    // expected just where that one exists.
    if (row.HasColumn("Level Egg Home Proxy")) {
        LEVEL_EGG_HomeProxy = row["Level Egg Home Proxy"].String();
        LEVEL_EGG_HomeProxy_Tier2 = row["LEHP_T2"].String();
        // The table's dragon power is scaled first and rounded afterwards. With a multiplier of
        // 1.2, for example, a value of 11 becomes 13.2 and is stored as 13.
        LEVEL_EGG_Proxy_MinDragonPower = int(
            Numbers::Round(row["Egg Proxy - Min DP"].Float() * KessaryAppConfig::LOCKED_CHEST_APPEARANCE_MULTIPLIER));
    }
    HideInfoAndHighlight = row["Hide Selection Info and Highlight"];
    // Dragging requires selecting, so a contradictory row is corrected as well as reported. After
    // this point a draggable kind is also selectable.
    if (Draggable && !Selectable) {
        DebugTool::LogError(
            "Object {} is set to be draggable but not selectable. This makes no sense. Temporarily letting it be "
            "selectable. Please fix the definition.",
            PrefabName);
        Selectable = true;
    }
    CreationScore = row["Creation Score"];
    ReadIfPresent(row, "Uses Dynamic Strength", UsesDynamicStrength);
    ReadIfPresent(row, "Float Register 2", FloatRegister2);
    ReadIfPresent(row, "Float Register 3", FloatRegister3);
    ReadIfFilled(row, "Is Egg", IsEgg);
    ReadIfFilled(row, "Is Dead", IsDeadThing);
    ReadIfFilled(row, "W", WidthInTitleDefinition);
    ReadIfFilled(row, "H", HeightInTitlesDefinition);

    TapBehavior = OnTapBehaviorDefinition::CreateIfHasBehaviors(row);
    if (row["On Tap: Num Taps"].HasValue()) NumTaps = row["On Tap: Num Taps"].ReadRangeI().value_or(RangeI{0, 0});
    // A maximum below 1 means no limit. An empty cell leaves the range at 0 to 0 and an unreadable
    // one falls back to it, so both give infinite taps; a maximum of 3 does not.
    InfiniteTaps = NumTaps.Max < 1;
    ReadIfPresent(row, "On Tap: Gem Cost", OnTapGemCost);
    if (row["Rarity"].HasValue()) Rarity = RarityRecord::Find(row["Rarity"].String());
    ReadIfFilled(row, "Win Proxy", m_winProxyName);
    ReadMoney(row);
    if (row["SFX Unique Appear"].HasValue()) SFX_UniqueAppearByMatchingSound = row["SFX Unique Appear"].String();

    Event_CreatedFunction = CustomCalls::FindCreated(row["On Created: Custom Function"].String());
    Event_DestroyedFunction = CustomCalls::FindDestroyed(row["On Destroyed: Custom Function"].String());
    // Looked up among the "created" calls because both events take just the object, while the
    // "destroyed" ones also receive a death reason.
    if (IsFilled(row, "Adjacent Tile Restored Callback"))
        Event_AdjacentTileRestored = CustomCalls::FindCreated(row["Adjacent Tile Restored Callback"].String());
    ReadLoot(row, "Chain Bonus Loot Drop", ChainBonusLootTable);

    // The column states the opposite of the field, hence the negation. Without the column a kind
    // keeps the default and needs cells.
    if (row.HasColumn("Off-Grid")) RequiresCellPlacement = !row["Off-Grid"].Bool();
    ReadIfPresent(row, "Allow Drop Far Out Of Bounds", CanDropFarOutOfBounds);
    // Has to follow both reads above, as it compares their results. The contradiction is logged
    // and the flags stay as the table gave them.
    if (CanDropFarOutOfBounds && RequiresCellPlacement)
        DebugTool::LogError("Object {} has CanDropFarOutOfBounds set true, but it isn't an off-grid object.",
                            PrefabName);
    freeDrag = CanDropFarOutOfBounds;
    ReadIfPresent(row, "On Creation: Keep At Birth Point", KeepAtBirthPoint);
    ReadIfPresent(row, "On Created by Other Object: Spawn at Root", SpawnAtSpawnersRoot);
    ReadIfPresent(row, "Immune to Death Component", ImmuneToDeathComponent);
    ReadIfFilled(row, "Can Steal", Stealable);
    // The table gives hours and the field holds seconds: 1.5 becomes 5400. An empty cell leaves
    // the field at -1, which differs from a filled 0.
    if (IsFilled(row, "Unlock Hours")) TimedUnlockSeconds = row["Unlock Hours"].Float() * 60 * 60;
    ReadFighting(row);
    ReadIfFilled(row, "ZPush", ZPush);

    LifetimeRange = row.Optional("Lifetime Range");
    ReadIfPresent(row, "Insta-Death on Die", InstaDeathOnDie);
    ReadLoot(row, "Lifetime / Tap / Harvest: On Die", DeathLootTable);
    ReadLoot(row, "Level End Loot Swap", TransformOnLevelWinLootTable);
    if (IsFilled(row, "Loot Spawn Nearby")) SpawnDefinition = std::make_shared<SpawnBehaviorDefinition>(row);
    ReadIfPresent(row, "DAPL", DisallowAsPrefabLoot);
    ReadHarvest(row);

    ReadIfFilled(row, "Catalog Build SaveID", BulidInfoSaveID);
    ReadIfFilled(row, "Build Four Name", BuildFourName);
    ReadIfFilled(row, "Excavate ID", ExcavateID);
    ReadIfFilled(row, "GiftMenu ID", GiftMenuID);
    // The recipe is fetched once, by prefab name, so the recipes have to be in place before the
    // object tables load. A kind without one counts as not matchable.
    Recipe = MatchRecipe::MatchRecipes[PrefabName];
    if (!Recipe && DEBUG::PrintNoMatchRecipeWarning)
        DebugTool::Log("Build Match Object Definition for [{}]. It has no recipes to match into. Is this okay?",
                       PrefabName);
    ReadIfFilled(row, "BookCoin", BookCoin);
    ReadIfFilled(row, "Can Be Shoveled", Shovelable);
    ReadIfFilled(row, "IsFixable", IsFixable);
    ReadIfFilled(row, "IsCheckFirstGuide", IsCheckFirstGuide);
}

// Reads the text keys, and with them the categories, level names and chain data. A missing name
// key is only a warning and the kind still loads, with an empty EnglishName.
void MatchObjectDefinition::ReadTexts(const ExcelRow& row) {
    m_locKey_Name = row["Key - Name"].String();
    m_locKey_NamePlural = row["Key - Name - Plural"].String();
    if (m_locKey_Name.empty())
        DebugTool::LogWarning("表[Object Definitions]中 {}未配置Key - Name", PrefabName);
    else {
        EnglishName = LanguageManager::GetEnglish(m_locKey_Name);
        // GetEnglish reports an unknown key through this text rather than an empty one, so the
        // comparison has to match it exactly.
        if (EnglishName == "KEY NOT FOUND")
            DebugTool::LogError("总表Object Definitions中物体名为 {} 所对应的键值 {} 在多语言表中未配置", PrefabName,
                                m_locKey_Name);
    }
    ReadIfPresent(row, "Key - Desc", m_locKey_Description);
    ReadIfPresent(row, "Key - Chain", m_locKey_Chain);
    ReadIfPresent(row, "Key - Action", m_locKey_Action);
    ReadIfPresent(row, "Key - Text2", m_locKey_Text2);
    if (IsFilled(row, "Categories")) ParseCategories(row["Categories"]);
    ReadIfFilled(row, "LevelName", LevelName);
    // What follows belongs to chains. A kind without a chain key keeps position -1 and starts
    // undiscovered, whatever its "Prediscovered?" cell says.
    if (!HasChain()) return;
    EnglishChainName = LanguageManager::GetEnglish(m_locKey_Chain);
    ChainPosition = row["Chain Order"];
    if (row["Prediscovered?"].Bool()) m_discoveryState = DiscoveryItemStateID::Discovered;
}

void MatchObjectDefinition::ReadMoney(const ExcelRow& row) {
    if (ReadIfFilled(row, "Bring Home Cost", TakeHomeCost)) {
        ForceIntoTakeHomeList = row["Force Home?"];
        // A negative cost in the table marks a kind that can't be taken home, while 0 means it
        // goes for free. With an empty cell this line isn't reached and CanTakeHome stays false.
        CanTakeHome = TakeHomeCost >= 0;
    }
    // The event price, the confirmation and the category rule are read together with the normal
    // price. If "Sell Value" is empty they are ignored and both prices stay at -1, not sellable.
    if (ReadIfFilled(row, "Sell Value", m_baseSellValue)) {
        m_eventBaseSellValue = row.Optional("Event Sell Value");
        ConfirmSell = row["Confirm Sell?"];
        if (row["Stop Sell if Last of Category"].HasValue())
            PreventSellIfLastInThisCategory = row["Stop Sell if Last of Category"].Enum<CategoryID>(PrefabName);
    }
    if (IsFilled(row, "Stores Currency Enum"))
        CurrencyTypeStored = row["Stores Currency Enum"].Enum<CurrencyID>(PrefabName);
    // A cost is read along with its chance; without a chance it stays 0. The normal and event
    // pairs are independent of each other.
    if (ReadIfFilled(row, "Dupe Chance", m_dupeChance)) m_dupeCostGems = row["Dupe Cost"];
    if (ReadIfFilled(row, "Event Dupe Chance", m_eventDupeChance)) m_eventDupeCostGems = row["Event Dupe Cost"];
}

void MatchObjectDefinition::ReadFighting(const ExcelRow& row) {
    if (row["HP"].HasValue()) {
        StartingHP = row["HP"];
        // Keeps the highest HP met so far across the loaded rows. With rows of 40, 120 and 75 HP
        // it ends at 120.
        s_maxStartingHPFound = std::max(s_maxStartingHPFound, StartingHP);
    }
    // The check relies on the HP having been read just above; a kind without HP still has -1 here
    // and is reported.
    if (ReadIfFilled(row, "Destroyed VFX", DieVFXPrefabName) && StartingHP < 1)
        DebugTool::LogError("Object Definition for {} has value for Destroyed VFX, but has no HP defined.", PrefabName);
    if (IsFilled(row, "Break: Breaks Into")) {
        ReadLoot(row, "Break: Breaks Into", BreaksInto);
        EnemyBreakable = row["Enemy Breakable"];
        DragonBreakable = row["Dragon Breakable"];
        // A breakable kind without a readable count breaks into exactly two. The field stays empty
        // for kinds that don't break at all.
        BreakIntoCountRange = row["Break: Count Range"].ReadRangeI().value_or(RangeI{2, 2});
    }
    // One column feeds two fields, and the clip's name decides which. A name containing "Bundle",
    // in exactly that spelling, goes to the bundle field, and the other field stays empty.
    if (const std::string& clip = row["Destroyed SFX"].String(); !clip.empty())
        (clip.find("Bundle") == clip.npos ? SFX_Destroyed : SFX_Bundle_Destroyed) = clip;
    if (IsFilled(row, "Projectile ID: Basic Attack"))
        ProjectileDef_BasicAttack = ProjectileDefinition::Find(row["Projectile ID: Basic Attack"].String());
    ReadIfPresent(row, "Attack Initiation Range", AttackInitiationRange);
    AttackDistanceRange = row.Optional("Attack Distance Range");
    ReadLoot(row, "Defeated: Loot 1", OnDefeated_Loot1);
    if (IsFilled(row, "Defeated: Loot 2")) {
        ReadLoot(row, "Defeated: Loot 2", OnDefeated_Loot2);
        OnDefeated_Loot2CountRange = row["Defeated: Loot 2 Drop Count Range"].ReadRangeI();
    }
}

void MatchObjectDefinition::ReadHarvest(const ExcelRow& row) {
    ReadIfPresent(row, "Max Concurrent Harvesters", MaxConcurrentHarvesters);
    // Harvest loot is what makes a kind harvestable here. Without it the times, charges and flags
    // keep their defaults, even if their cells are filled; the number of harvesters is read either
    // way.
    if (!IsFilled(row, "Harvest Loot")) return;
    ReadLoot(row, "Harvest Loot", HarvestLoot);
    HarvestSeconds = row["Harvest Seconds"];
    HarvestCharges = row["Harvest Charges"];
    HarvestTimeoutSeconds = row["Harvest Timeout Seconds"];
    HarvestRequiresDeadLand = row["Harvest Requires Dead Land"];
    PreventHomeAutonomyHarvest = row["Stop Home Harvest?"];
    ReadIfPresent(row, "On Harvest: Shrink", ShrinkWithHarvest);
}

// Enters the kind twice: as enum values in its own list, for HasCategory, and as a pointer under
// the category's text, for GetDefinitionsForCategories. It runs before the definition is
// registered, which is why a refused row needs Withdraw.
void MatchObjectDefinition::ParseCategories(const std::vector<std::string>& names) {
    for (const std::string& name : names) {
        Categories.push_back(Globals::GetEnumValue<CategoryID>(name, PrefabName));
        CategoryObjects.GetOrAdd(name).push_back(this);
    }
}

std::vector<MatchObjectDefinition*> MatchObjectDefinition::GetDefinitionsForCategories(
    const std::vector<std::string>& categories) {
    // The lists are joined in the order asked for, and repeats are kept: a kind in two of the
    // requested categories appears twice. Unknown categories add nothing.
    std::vector<MatchObjectDefinition*> all;
    for (const std::string& category : categories)
        if (auto* kinds = CategoryObjects.Find(category)) all.insert(all.end(), kinds->begin(), kinds->end());
    return all;
}

// ---- texts ----

static std::string Localised(const std::string& term) { return term.empty() ? "" : ScriptLocalization::Get(term); }

std::string MatchObjectDefinition::Name() const { return Localised(m_locKey_Name); }
std::string MatchObjectDefinition::ChainName() const { return Localised(m_locKey_Chain); }
std::string MatchObjectDefinition::ActionText() const { return Localised(m_locKey_Action); }
std::string MatchObjectDefinition::Text2() const { return Localised(m_locKey_Text2); }
std::string MatchObjectDefinition::DescriptionShort_Base() const { return Localised(m_locKey_Description); }

std::string MatchObjectDefinition::NamePlural() const {
    // Two failures end differently. Without a plural key the singular name stands in; with a key
    // whose text turns out empty, the empty text is returned. Both are logged.
    if (m_locKey_NamePlural.empty()) {
        DebugTool::LogError("Trying to get plural for thing that has no plural defined: {}", Name());
        return Name();
    }
    std::string plural = Localised(m_locKey_NamePlural);
    if (plural.empty())
        DebugTool::LogError("No plural name found for object, but code is trying to use it: {}", PrefabName);
    return plural;
}

std::string MatchObjectDefinition::InfoPanelHeadlineText() const {
    // Kinds without a visible level show their bare name. Otherwise name, label and number are
    // joined, as in "Oak - Level 3" when the label reads "Level".
    if (VisibleLevel < 1) return Name();
    return fmt::format("{} - {} {}", Name(), ScriptLocalization::Get("Script/ObjectLevelLabel"), VisibleLevel);
}

static std::string LevelText(const MatchObjectDefinition& kind, const char* term) {
    return kind.HasVisibleLevel() ? ScriptLocalization::Format(term, kind.VisibleLevel) : "";
}
std::string MatchObjectDefinition::GetVisibleLevelText() const {
    return LevelText(*this, "Script/ObjectLevelLabel_WithNumber");
}
std::string MatchObjectDefinition::GetVisibleLevelTextShortParenthetical() const {
    return LevelText(*this, "Script/ObjectLevelLabel_WithNumber_Short");
}

// ---- questions ----

bool MatchObjectDefinition::IsSameSize(const MatchObjectDefinition& other, bool isFlip) const {
    // Only the other kind is turned. With isFlip, a kind 2 wide and 1 high equals one that is 1
    // wide and 2 high; without it, the two differ.
    return WidthInTitleDefinition == other.WidthInTiles(isFlip) &&
           HeightInTitlesDefinition == other.HeightInTiles(isFlip);
}
bool MatchObjectDefinition::HasCategory(CategoryID category) const {
    return std::find(Categories.begin(), Categories.end(), category) != Categories.end();
}
bool MatchObjectDefinition::HasCategory(const std::vector<CategoryID>& categories) const {
    // One shared category is enough, and an empty list gives false.
    return std::any_of(categories.begin(), categories.end(), [&](CategoryID each) { return HasCategory(each); });
}
bool MatchObjectDefinition::HaveLevelName(const std::string& name) const {
    return std::find(LevelName.begin(), LevelName.end(), name) != LevelName.end();
}
// Compares the position, counted from 1, with the number of kinds in the chain: in a chain of 7,
// position 7 is the last. The result can change while tables load, as the size grows with added
// kinds.
bool MatchObjectDefinition::IsFinallyChian() const { return ChainObj && ChainPosition == ChainObj->ChainSize; }
bool MatchObjectDefinition::IsDurstoneChain() const { return HasChain() && m_locKey_Chain == "Obj/Chain/Durostone"; }

const SceneObject* MatchObjectDefinition::Prefab() const {
    const SceneObject* found = PrefabDB::GetPrefab(PrefabName);
    if (!found) DebugTool::LogError("Failed to load a prefab with name: {}", PrefabName);
    return found;
}
const SceneObject* MatchObjectDefinition::WinProxyPrefab() const {
    // Having no proxy is normal and gives null without a message, unlike a missing prefab of the
    // kind itself.
    return m_winProxyName.empty() ? nullptr : PrefabDB::GetPrefab(m_winProxyName);
}

std::vector<std::string> MatchObjectDefinition::GetMatchOutputList() const {
    // Callers should ask Matchable() first: without a recipe this logs an error and returns an
    // empty list.
    if (Recipe) return Recipe->GetPrefabsOfOutputs();
    DebugTool::LogError("Trying to create a match output from an object that isn't matchable: {}", PrefabName);
    return {};
}

float MatchObjectDefinition::GetDupeChance(bool isEvent) const {
    constexpr float firstTimeBonus = 0.1f;
    float chance = isEvent ? m_eventDupeChance : m_dupeChance;
    // Leaves before the bonus is added, so a kind without a chance doesn't gain one by being
    // undiscovered. This matches HasDupeChance.
    if (chance <= 0) return 0;
    // An undiscovered kind gets 0.1 on top, capped at certainty: 0.25 becomes 0.35, and 0.95
    // becomes 1 rather than 1.05.
    return m_discoveryState == DiscoveryItemStateID::Undiscovered ? std::min(chance + firstTimeBonus, 1.0f) : chance;
}

bool MatchObjectDefinition::GetIsSellable(bool isEvent) const {
    // Dead things can be sold in a home area only, whatever their price says.
    if (IsDeadThing && !Game::InAHomeArea()) return false;
    // A price of 0 still counts as sellable, for nothing; a negative one means not for sale.
    return (isEvent ? m_eventBaseSellValue : m_baseSellValue) >= 0;
}
int MatchObjectDefinition::GetSellValue(bool isEvent) const {
    // A result of 0 can mean either "not sellable" or "worth nothing". Use GetIsSellable to tell
    // them apart.
    return GetIsSellable(isEvent) ? (isEvent ? m_eventBaseSellValue : m_baseSellValue) : 0;
}

const MatchObjectDefinition::ObjectUIAtlasNameData* MatchObjectDefinition::GetUIAtlasData(const std::string& name) {
    // Null for a name without a row. The result points into the list, so don't keep it beyond
    // Clear.
    return DefinitionUIAtlasList.Find(name);
}

// ---- making objects ----

DrawnObject* MatchObjectDefinition::CreateInstance() const {
    // Prefab() logs a missing template by its prefab name, and the message below adds the display
    // name.
    if (Prefab()) return DrawnObject::Create(PrefabName);
    DebugTool::LogError("Trying to instantiate an object definition [{}] with a null prefab", Name());
    return nullptr;
}

DrawnObject* MatchObjectDefinition::CreateInMetaCell(const MetaCell& target, bool isLevelLoad,
                                                     bool isFromFreshMapData) const {
    // Checked for off-grid kinds too, although they wouldn't take the cells. Nothing has been
    // created yet, so there is nothing to undo.
    if (target.Occupied()) {
        const Cell* anchor = target.Anchor();
        // Either the anchor cell or its occupant may be absent, so both are tested before the name
        // is used; the message then says "something".
        DrawnObject* there = anchor ? anchor->m_occupant.Get() : nullptr;
        DebugTool::Log("Trying to create a prefab ({0}) in a cell at ({1}), {2}) that is occupied by {3}!", Name(),
                       target.X(), target.Y(), there ? there->Object().Name() : "something");
        return nullptr;
    }
    DrawnObject* made = DrawnObject::Create(PrefabName);
    if (!made) return nullptr;
    made->CreatedDuringFreshMapLoad = isFromFreshMapData;
    made->SetRootPosition(target.Center);
    // Off-grid kinds are placed at the centre of the target but leave its cells free for others.
    if (RequiresCellPlacement) made->OccupyMetaCell(target);
    // During a level load the appearing animation is left out unless the board asks for it;
    // objects made in play show it.
    if (!isLevelLoad || Board::Instance()->PlayObjectAppearAnimsOnLoad()) ObjectAnim::PlayNewObjectAppear(*made);
    return made;
}

DrawnObject* MatchObjectDefinition::CreateInMetaCell_SwoopFrom(const MetaCell& target, Vec2 originatorPosition,
                                                               bool isLevelLoad) const {
    DrawnObject* made = CreateInMetaCell(target, isLevelLoad);
    // The object already holds its position and cells when the swoop starts, so the flight from
    // the originator doesn't decide where it belongs.
    if (made) Globals::SwoopDropToMetaCell(*made, target, originatorPosition);
    return made;
}

// Exists for its initialiser, which enrols the loader under "objects" when the program's statics
// are set up. The tables themselves are read later, when the sequence runs.
static const bool loads = LoadSequence::Join("objects", MatchObjectDefinition::LoadMatchObjectDefs);

/*
 * Holds what the events on the home board share: their tables, their saved marks, and how their
 * things are turned into coins at the end. The constructor enters each slot in the manager's list
 * and tells MainActivityShares how to keep it. The slot's name is the key to the rest: LoadDatas
 * looks up the definitions by it, reads the levels and lets the kind of event read its own table.
 * Kinds join a common map when the program starts. OnClear settles the event and empties the slot
 * for the next one.
 */
#include "features/activities/schedule/MainActivity.h"

#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/collection/AtlasRedUtils.h"
#include "features/collection/RoleDataManager.h"
#include "features/guides/GuideManager.h"
#include "features/travel/ABLoadPop.h"
#include "game/assets/ABGameManager.h"
#include "game/assets/ABKey.h"
#include "game/assets/Silence.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/core/time/SyncTime.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/PendingOutputs.h"
#include "game/objects/parts/CreatDrawnBallMono.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/flights/Gain.h"

// ---- the tables ----

MainActivityMenuDefinition::MainActivityMenuDefinition(const ExcelRow& row)
    : MainActivityName(row["MainActivityName"].String()),
      MainActivityID(row["MainActivityID"]),
      MainActivityType(row["MainActivityType"].Enum<enum MainActivityType>("_Data_MainActivity_Menu")),
      MainActivityTriggleGuideList(row["MainActivityTriggleGuideList"]) {
    ActivityMaterialExpList = row.Optional("ActivityMaterialExpList").IntArray();
    // The enum is read only if the column is there; tables without it leave the member at its
    // default.
    if (row.HasColumn("MainActivityBuffType"))
        MainActivityBuffType = row["MainActivityBuffType"].Enum<Enums::BuffType>("_Data_MainActivity_Menu");
    CreatPosMatrix = row.Optional("CreatPosMatrix").Matrix();
}
// Filled up to three digits: 7 gives C007, and 1234 gives C1234.
std::string MainActivityMenuDefinition::GroupName() const { return fmt::format("C{:03}", MainActivityID); }
std::string MainActivityMenuDefinition::Table(const std::string& table) const {
    return ABKey::PathIn(GroupName(), ABKey::PART_TAG_0, "Config/" + table + ".txt");
}

MainActivityInfo::MainActivityInfo(const ExcelRow& row) {
    auto text = [&](const char* caption) { return row.Optional(caption).String(); };
    auto number = [&](const char* caption) { return row.Optional(caption).Int32(); };
    eventName = text("EventName");
    uiIconPath = text("UIIconPath");
    eventTitle = text("Event_Title");
    eventDes = text("Event_Des");
    loadDataName = text("LoadDataName");
    optionDataName = text("OptionDataName");
    uiLoadPath = text("UILoadPath");
    hintUIPath = text("HintUIPath");
    normalSkinPreviewId = number("NormalSkinPreviewId");
    chargeSkinPreviewId = number("ChargeSkinPreviewId");
    skinId = number("SkinID");
    initialPieceCount = number("InitPieceCount");
    pieceCount = number("PieceCount");
    wholeDes = text("Whole_Des");
    wholeCoins = number("Whole_Coins");
    taskId = number("TaskId");
    taskDes = text("TaskDes");
    hintIcon = text("HintUI_ItemIconPath");
    findUIPath = text("FindUIPath");
}

// ---- the kinds ----

static std::map<MainActivityType, ActivityKind>& Kinds() {
    // Created at the first call. Kinds join from static initialisers of other sources, whose order
    // isn't fixed, so a plain global might not exist yet.
    static std::map<MainActivityType, ActivityKind> kinds;
    return kinds;
}
bool ActivityKind::Join(MainActivityType type, ActivityKind kind) {
    // The first to join a type stays: emplace doesn't overwrite, and a second one gets false.
    return Kinds().emplace(type, std::move(kind)).second;
}
const ActivityKind* ActivityKind::Of(MainActivityType type) {
    auto found = Kinds().find(type);
    // The pointer stays valid while further kinds join, since a map doesn't move its entries.
    return found == Kinds().end() ? nullptr : &found->second;
}
MainActivityMainType ActivityKind::SlotOf(MainActivityType type) {
    // Types that aren't named here, None among them, fall to the daily slot.
    return type == MainActivityType::Jigsaw     ? MainActivityMainType::Normal
           : type == MainActivityType::SunBeach ? MainActivityMainType::Long
                                                : MainActivityMainType::Daliy;
}

// ---- what stands in a slot ----

MainActivity::MainActivity(MainActivityMainType slot, const char* id, std::vector<const char*> icons)
    : TrackedEvent(id, std::move(icons)), slot(slot) {
    // The list holds the bare pointer and the functions below capture this, so a slot must stay
    // where it was made.
    MainlandActivityManager::Slots().push_back(this);
    using Shares = MainActivityShares;
    const bool isDaily = slot == MainActivityMainType::Daliy;
    // One row for each slot, picked by the slot's number. They are keys of the save: a changed
    // number would no longer find what players have stored.
    static constexpr struct { int name, start, end; } keys[]{{20, 11, 200}, {18, 10, 201}, {19, 12, 230}};
    const auto& key = keys[int(slot)];
    // An empty slot writes an empty text and, for its end, 0. Text that can't be read as a date
    // gives an empty date.
    Shares::Keep<std::string>(
        key.start, id, [this] { return name.empty() ? "" : start.ToText(); },
        [this](const std::string& saved) { start = Date::Parse(saved).value_or(Date()); });
    Shares::Keep<int64_t>(
        key.end, id, [this] { return name.empty() ? 0 : end.ToFileTime(); },
        [this](int64_t saved) { end = saved ? TvDate::SavedTime(saved) : Date(); });
    Shares::Keep(key.name, id, &name);
    if (isDaily) Shares::Keep(6, id, &isCreatResources);
    // Each kind has a mark of its own; what another game has left goes.
    static constexpr std::pair<int, MainActivityType> marks[]{
        {3, MainActivityType::Jigsaw},       {5, MainActivityType::HarvestSeason},
        {7, MainActivityType::BUFFActivity}, {8, MainActivityType::SeaFoodActivity},
        {9, MainActivityType::SunBeach},     {15, MainActivityType::ShipTycoon}};
    // begun is stored as one yes or no for each kind that fits the slot.
    for (const auto& [key, type] : marks)
        if (ActivityKind::SlotOf(type) == slot)
            Shares::Keep<bool>(
                key, id, [this, type] { return begun == type; },
                [this, type](bool saved) {
                    // A no clears begun only if it names this very kind. If HarvestSeason was read
                    // as yes and BUFFActivity follows with no, the harvest stays; a plain
                    // assignment would lose it.
                    if (saved || begun == type) begun = saved ? type : MainActivityType::None;
                });
}

void MainActivity::LoadDatas() {
    // Both stay null if the name is unknown. The levels are then empty, and no kind is asked to
    // read its table.
    activityDefinition = MainlandActivityManager::GetMainActivityMenuData(name);
    infoData = MainlandActivityManager::GetInfo(name);
    if (activityDefinition && !infoData) Log::Error("[LimitedEventInfo]加载 {} 信息为空", name);
    track.levels = LevelsOf(name);
    const ActivityKind* kind = activityDefinition ? ActivityKind::Of(activityDefinition->MainActivityType) : nullptr;
    // The kind's table is looked up in the event's own group, so two events of one kind can have
    // different numbers.
    if (kind && kind->table) kind->readTable(activityDefinition->Table(kind->table));
}
std::vector<TrackLevel> MainActivity::LevelsOf(const std::string& name) {
    const auto* menu = MainlandActivityManager::GetMainActivityMenuData(name);
    const MainActivityInfo* info = MainlandActivityManager::GetInfo(name);
    return menu && info ? TrackLevel::Read(menu->Table(info->loadDataName)) : std::vector<TrackLevel>();
}

bool MainActivity::IsInEventTime() const {
    const Level* level = Game::CurrentLevel();
    // The island's level is asked for on the home board alone; in other levels the time and the
    // state of the event decide.
    return level && activityDefinition && IsTriggle() && IsInTime() &&
           !(level->IsHomeLevel() && level->curLevel < MainlandActivityManager::RowOf(slot).islandLevel);
}

void MainActivity::TriggleGuide(size_t index) const {
    // Callers may ask on each visit and with any index: one beyond the list, a guide of 0 or one
    // that was already shown does nothing.
    if (!activityDefinition || index >= activityDefinition->MainActivityTriggleGuideList.size()) return;
    int guide = activityDefinition->MainActivityTriggleGuideList[index];
    if (guide > 0 && !GuideManager::IsAlreadyGuide(guide)) GuideManager::TriggerGuide(guide);
}

bool MainActivity::IsNew() const {
    // New as long as the first guide of the list hasn't been shown. An event without guides is
    // never new.
    return activityDefinition && !activityDefinition->MainActivityTriggleGuideList.empty() &&
           !GuideManager::IsAlreadyGuide(activityDefinition->MainActivityTriggleGuideList[0]);
}

std::vector<DrawnObject*> MainActivity::Things(CategoryID category) const {
    // A copy, which callers rely on: they destroy or replace the objects while they go through it,
    // and the board's own list changes with that.
    std::vector<DrawnObject*> things = DrawnObject::ObjectsOf(category);
    std::erase_if(things, [&](DrawnObject* each) {
        const std::vector<std::string>& levels = each->Definition->LevelName;
        // Several events may share a category, so what belongs to this one is told by the level
        // names of its definition.
        return std::ranges::find(levels, name) == levels.end();
    });
    return things;
}
std::vector<MatchObjectDefinition*> MainActivity::MainChain() const {
    const int event = activityDefinition ? activityDefinition->MainActivityID : 0;
    const auto* first = MatchObjectDefinition::Find(ChainNameManager::GetActivityMaterialName(false, 0, 1, 1, event));
    // Without a definition the event is 0 and the chain is empty, whatever the lookup found.
    return event && first && first->ChainObj ? first->ChainObj->ChainMatchObjectDefinition()
                                             : std::vector<MatchObjectDefinition*>();
}

void MainActivity::ForgetMainChain() const {
    for (MatchObjectDefinition* step : MainChain()) step->m_discoveryState = DiscoveryItemStateID::Undiscovered;
}

// What it has ready isn't lost.
static void ToCoin(DrawnObject& thing) {
    const Silence silence;
    // The outputs have to come out before the thing itself is turned into coins.
    if (auto* outputs = thing.Get<PendingOutputs>()) outputs->OutResources();
    RoleDataManager::RoleToCoin(thing);
}
void MainActivity::ToCoins(CategoryID category) const {
    for (DrawnObject* each : Things(category)) ToCoin(*each);
}

// A dig that ended while it lay in an orb has yet to find something.
static Routine ToCoinSoon(DrawnObject& thing) {
    co_await NextFrame();
    ToCoin(thing);
}

// What waited in an orb or a box until its event was over.
static void ComesTooLate(DrawnObject& object) {
    static constexpr CategoryID kinds[]{CategoryID::MainActivityJigsawMaterial, CategoryID::MainActivityJigsawResource,
                                        CategoryID::MainActivityDailyMaterial, CategoryID::MainActivityDailyResource};
    // Icons aren't on the board, and things outside these four categories don't end with an event.
    if (object.IsIcon || std::ranges::none_of(kinds, [&](CategoryID kind) { return object.HasCategory(kind); })) return;
    const std::vector<std::string>& levels = object.Definition->LevelName;
    bool isOn = std::ranges::any_of(MainlandActivityManager::Slots(), [&](const MainActivity* event) {
        // A thing stays if one slot holds an event that its definition names and that isn't over
        // or still runs. An emptied slot has no name to match.
        return (!event->isOver || event->IsTriggle()) && std::ranges::count(levels, event->name);
    });
    if (!isOn) object.Run(ToCoinSoon(object));
}
static const bool joined =
    Moments::ObjectAppeared.Join(ObjectTurn::ActivityLevels, "things of ended events", ComesTooLate);

// ---- its end ----

static std::vector<MatchObjectDefinition*> Unopened(const std::string& name) {
    std::vector<MatchObjectDefinition*> kinds;
    const auto* chains = DiscoveryChainManager::GetLevelDiscoverChains(CategoryID::ActivityType, name);
    // Without chains under this name the list is empty, and no coins are due.
    if (!chains) return kinds;
    for (const auto& [term, chain] : *chains)
        for (MatchObjectDefinition* kind : chain->ChainMatchObjectDefinition())
            if (kind->m_discoveryState == DiscoveryItemStateID::JustDiscoveredAndUnlockable) kinds.push_back(kind);
    return kinds;
}
int MainActivity::GetUnCollectedCoin() const {
    int coins = 0;
    for (const MatchObjectDefinition* kind : Unopened(name)) coins += kind->BookCoin;
    return coins;
}
// The boxes count as opened: the book pays for each kind once, also when the event returns.
void MainActivity::PayRest(SceneObject& from) {
    // The sum has to be taken before the states change, because both go by Unopened. A second call
    // finds none and pays nothing.
    if (int coins = GetUnCollectedCoin()) Gain({CurrencyID::Emblems, coins}, from);
    for (MatchObjectDefinition* kind : Unopened(name)) kind->m_discoveryState = DiscoveryItemStateID::Discovered;
}

void MainActivity::GoOn(const TvSyncObject& settled) {
    MainActivityShares::PutBack({MainlandActivityManager::RowOf(slot).track}, settled);
    // Set after the progress was put back, since that may bring its own mark: the save of a
    // LimitedEvent holds isOver too.
    isOver = false;
    LoadDatas();
}

void MainActivity::OnClear() {
    DebugTool::Log("重置主岛屿活动数据重置 {0}", name);
    // Settled while the name, the dates and the track are still there; all of them are emptied
    // below. A slot without a name has nothing to settle.
    if (!name.empty()) MainlandActivityManager::Settle(*this);
    name.clear();
    start = end = {};
    isOver = isCreatResources = false;
    begun = MainActivityType::None;
    activityDefinition = nullptr;
    infoData = nullptr;
    track.levels.clear();
    track.Clear();
}

// ---- its screens ----

bool MainActivity::HaveRed() const { return track.HasReward() || AtlasRedUtils::HaveActivityRed(name); }
std::string MainActivity::Title() const {
    return infoData && !infoData->eventTitle.empty() ? ScriptLocalization::Get(infoData->eventTitle) : "";
}
std::string MainActivity::Description() const {
    return infoData && !infoData->eventDes.empty() ? ScriptLocalization::Get(infoData->eventDes) : "";
}

BattlePassIconBase::Exp MainActivity::IconExp() const {
    // With a need of 1 for each level, 4 finds out of 12 show as 4 of 12. Otherwise the bar shows
    // the experience within the present level.
    const std::string picture = infoData ? infoData->uiIconPath : "";
    // Where each level is one find, the bar tells how many were found.
    if (track.CurrentMaxExp() == 1) return {track.Completed(), int(track.levels.size()), picture};
    return {track.CurrentExp(), track.CurrentMaxExp(), picture};
}

void MainActivity::PanelClosed() {
    static Ref<CreatDrawnBallMono> balloon;  // the last one; it comes again when it didn't land
    // isCreatResources is set when a balloon reports back, not when it is sent. If that never
    // happened, the next closing of a panel sends it again, unless the last one is still in the
    // air.
    if (!IsTriggle() || isOver || isCreatResources || (balloon && balloon->Object().IsActive())) return;
    // With several resources a balloon goes out for each, and the last one is remembered.
    for (int number : ActivityKind::Of(begun)->firstResources)
        balloon = CreatDrawnBallMono::Send(
            ChainNameManager::GetMainActivityResourcesName(activityDefinition->MainActivityID, number),
            [this] { isCreatResources = true; });
}

void MainActivity::OpenPanel() {
    IABGroup* group = activityDefinition ? ABGameManager::GetGroup('C', name) : nullptr;
    if (!group) return;
    // The panel opens only from a group that has finished loading. Until then a popup for loading
    // takes its place, with a type that depends on the slot.
    if (group->State == ABLoadingState::COMPLETE) {
        group->Enter();
        return TrackedEvent::OpenPanel();
    }
    ABLoadType type = slot == MainActivityMainType::Normal ? ABLoadType::LimitedBuild : ABLoadType::LimitedEvent;
    PopupManager::Show(std::make_shared<ABLoadDefinition>(true, type), PopupAdditionMode::STACK);
}

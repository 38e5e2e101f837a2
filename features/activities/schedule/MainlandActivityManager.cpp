/*
 * Decides which event stands in each slot and leads it from offer to board to settlement. Present
 * turns the publisher's list into Offers, which CheckRefresh applies each second and Enter when a
 * level is entered. Refresh ends or clears what a slot holds, Adopt puts the first fitting offer
 * there, and Begin brings it onto the board through its ActivityKind. LeaveBoard records a round
 * in the settled list before the kind cleans up; Adopt and Begin read that back when the same
 * round returns. Load must have filled the tables first, since Next takes only offers with a menu
 * row.
 */
#include "features/activities/schedule/MainlandActivityManager.h"

#include "engine/text/Numbers.h"
#include "features/collection/SkinManager.h"
#include "game/assets/ABGameManager.h"
#include "game/assets/ABMgr.h"
#include "game/board/Board.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/core/time/SyncTime.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/records/PlayerRecord.h"
#include "game/save/storage/TvSaveLoad.h"

using Manager = MainlandActivityManager;

LimitedIslandBuild Manager::buildMgr;
LimitedEvent Manager::eventMgr;
WaterDrop Manager::waterDropMgr;
// A static inside the function is built at the first call, so events constructed at program start
// can use the list whatever the order of the sources.
std::vector<MainActivity*>& Manager::Slots() {
    static std::vector<MainActivity*> slots;
    return slots;
}

// A slot without an event has an empty name, so a search for an empty name would find it; that
// search gives none instead.
MainActivity* Manager::Find(const std::string& name) {
    auto found = std::ranges::find(Slots(), name, &MainActivity::name);
    return found == Slots().end() || name.empty() ? nullptr : *found;
}

const Manager::SlotRow& Manager::RowOf(MainActivityMainType slot) {
    // The rows stand in the order of MainActivityMainType, which indexes them: Daliy needs island
    // level 10 and 2 free cells, and keeps its track in share 101.
    static constexpr SlotRow rows[]{{10, 2, 101}, {8, 1, 100}, {9, 0, 102}};
    return rows[size_t(slot)];
}

// ---- the tables ----

static std::map<std::string, MainActivityMenuDefinition> menu;
static std::map<std::string, MainActivityInfo> infos;

template <class Row>
static void Read(const std::string& table, const char* key, std::map<std::string, Row>& rows) {
    // emplace keeps the first row of a name, so when two tables bring the same one, the table read
    // earlier wins.
    ReadTables({table}, key, [&](const ExcelRow& row) { rows.emplace(row[key].String(), Row(row)); });
}
void Manager::LoadMainActivityMenuData(const std::string& table) { Read(table, "MainActivityName", menu); }
void Manager::LoadInfo(const std::string& table) { Read(table, "EventName", infos); }

// A map doesn't move its rows, so the pointer holds while more are read, but not beyond the clear
// in Load.
template <class Row>
static const Row* RowIn(const std::map<std::string, Row>& rows, const std::string& name) {
    auto found = rows.find(name);
    return found == rows.end() ? nullptr : &found->second;
}
const MainActivityMenuDefinition* Manager::GetMainActivityMenuData(const std::string& name) {
    return RowIn(menu, name);
}
const MainActivityInfo* Manager::GetInfo(const std::string& name) { return RowIn(infos, name); }

// ---- what runs ----

const MainActivityMenuDefinition* Manager::GetMainActivityDef(MainActivityMainType slot) {
    for (const MainActivity* each : Slots())
        if (each->slot == slot) return each->isOver ? nullptr : each->activityDefinition;
    return nullptr;
}
int Manager::GetDailyActivityID() {
    const MainActivityMenuDefinition* daily = GetMainActivityDef(MainActivityMainType::Daliy);
    return daily ? daily->MainActivityID : 0;
}
bool Manager::IsAtHome() { return Game::InHomeCampArea() && Game::GameState == Enums::GameStateID::InLevel; }

// Asks the group's present window, which can differ from the one saved with the event in the slot.
// The start belongs to it and the end doesn't: from 10:00 to 12:00 it is true at 10:00 and false
// at 12:00.
bool Manager::IsActivityInTime(const std::string& activityLevel) {
    const IABGroup* group =
        activityLevel.starts_with("MainActivity_") ? ABGameManager::GetGroup('C', activityLevel) : nullptr;
    Date now = TvDate::Now();
    return group && group->StartTime <= now && now < group->LimitEndTime;
}

// ---- the schedule ----

Manager::Offers Manager::Offers::Present() {
    Offers offers;
    // Taken before the filter below: a list without any C group still counts as a list, so events
    // that it doesn't offer are cleared, while an empty one changes nothing.
    offers.hasList = !ABMgr::Inst()->List().empty();
    for (const QGameResItem& item : ABMgr::Inst()->List()) {
        if (item.Type[0] != 'C') continue;
        // atoi drops the leading zeros: "C002" gives 2 and so "MainActivity_2", the key of the
        // menu rows.
        std::string name = fmt::format("MainActivity_{}", std::atoi(item.Type.c_str() + 1));
        offers.push_back({name, item.StartTime, item.LimitEndTime, GetMainActivityMenuData(name) != nullptr});
    }
    return offers;
}

// ---- what is settled ----

namespace {
struct SettledEvent {
    std::string round;       // by name and start
    std::vector<int> found;  // how far each step of its main chain was discovered
    TvSyncObject others;     // its shares
    static const SaveFields<SettledEvent> fields;
};
}  // namespace
SAVE_FIELDS(SettledEvent, Key("round", &R::round), Key("found", &R::found))

static std::vector<SettledEvent> settled;
static std::vector<std::string> barred;  // rounds of which an earlier version has kept nothing else

// The start is part of the key, so the same event offered later with another start is a new round
// and gets nothing back from the old one.
static std::string RoundOf(const std::string& name, Date start) { return name + " " + start.ToText(); }
static SettledEvent* FindSettled(const MainActivity& event) {
    auto found = std::ranges::find(settled, RoundOf(event.name, event.start), &SettledEvent::round);
    return found == settled.end() ? nullptr : &*found;
}

void Manager::Settle(const MainActivity& event, std::vector<int> shares) {
    SettledEvent record{.round = RoundOf(event.name, event.start)};
    if (SettledEvent* before = FindSettled(event)) {
        record = std::move(*before);
        // The old record leaves its place and is added again at the end, which keeps the list
        // ordered by last settlement. The pointer is dead after this erase.
        settled.erase(settled.begin() + (before - settled.data()));
    }
    shares.push_back(RowOf(event.slot).track);
    const TvSyncObject now = MainActivityShares::Copy(shares);
    // Present shares replace those of the same key; others from an earlier settlement stay.
    for (const auto& [key, value] : now.Entries()) record.others.SetValue(key, value);
    const std::vector<MatchObjectDefinition*> chain = event.MainChain();
    // Neither a shorter chain nor a lower state loses what was known: {3, 1} before and {1, 2, 0}
    // now give {3, 2, 0}.
    record.found.resize(std::max(record.found.size(), chain.size()));
    for (size_t i = 0; i < chain.size(); ++i)
        record.found[i] = std::max(record.found[i], int(chain[i]->m_discoveryState));
    // What was settled longest ago gives way, whatever dates a wrong clock has shown since.
    constexpr size_t remembered = 12;
    if (settled.size() >= remembered) settled.erase(settled.begin());
    settled.push_back(std::move(record));
}

// Its guests and things go, for which the player must be at home.
bool Manager::LeaveBoard(MainActivity& event) {
    // True means that the board is free of it, also when it had never begun. On false Refresh
    // leaves the event as it is and tries again at a later call.
    if (!event.IsTriggle()) return true;
    if (!IsAtHome()) return false;
    DebugTool::Log("结算主岛屿日常活动成功 {0}", event.name);
    if (const ActivityKind* kind = ActivityKind::Of(event.begun)) {
        // Must come before end, which removes what belongs to the event: the shares and
        // discoveries are copied while they still stand.
        Settle(event, kind->keeps);
        kind->end();
    }
    event.begun = MainActivityType::None;
    return true;
}

bool Manager::Refresh(MainActivity& event, const Offers& offers) {
    if (!offers.hasList || event.IsShown()) return false;
    if (!event.name.empty()) {
        auto offer = std::ranges::find(offers, event.name, &Offer::name);
        if (offer == offers.end()) {
            if (event.activityDefinition && !LeaveBoard(event)) return false;
            Log::Error("主岛屿限时小活动活动：{}资源包未获取到 自动清除", event.name);
            event.OnClear();
            // The slot stays empty for now; the next call finds no name and goes straight to
            // Adopt.
            return false;
        }
        if (!event.activityDefinition) {
            // Whoever was too new for it has nothing of it, and its group doesn't come again before its next round.
            if (event.IsTriggle() || event.HasProgress() || event.start == Date() || TvDate::Now() <= event.end)
                return false;
            event.OnClear();
            return Adopt(event, offers);
        }
        if (event.start == Date()) event.start = offer->start;
        // Only the same round can be prolonged or cut short. If it was saved for days 1 to 8, an
        // offer for days 1 to 10 moves the end to 10, but one that starts on day 9 leaves it at 8.
        if (event.start == offer->start) event.end = offer->end;
        const bool isEarly = event.IsEarly();
        // An early event gives way only if Next has something to put in its place; otherwise it
        // stays and waits.
        const bool isOver = isEarly ? Next(event, offers) != nullptr : TvDate::Now() > event.end;
        const bool wasOver = std::exchange(event.isOver, isOver);
        // A running event normally stops here. One that was over and no longer is goes on as it
        // was if it is still on the board; if it had left, it is cleared and adopted afresh, so
        // that its settled record is put back.
        if (!isOver && (!wasOver || event.IsTriggle())) return false;
        if (isOver && !LeaveBoard(event)) return false;
        // Holds the slot until the rewards are collected, though the board is already free. An
        // early event doesn't wait for that.
        if (isOver && !isEarly && event.HaveRewardToReceive()) return false;  // its panel pays that
        event.OnClear();
    }
    return Adopt(event, offers);
}

// The first fitting offer in list order wins when several overlap. The result points into offers
// and must not outlive them.
const Manager::Offer* Manager::Next(const MainActivity& event, const Offers& offers) {
    Date now = TvDate::Now();
    for (const Offer& offer : offers) {
        const MainActivityMenuDefinition* row = offer.isHere ? GetMainActivityMenuData(offer.name) : nullptr;
        if (!row || ActivityKind::SlotOf(row->MainActivityType) != event.slot) continue;
        if (!ActivityKind::Of(row->MainActivityType) || now < offer.start || now >= offer.end) continue;
        if (std::ranges::count(barred, RoundOf(offer.name, offer.start))) continue;
        return &offer;
    }
    return nullptr;
}

bool Manager::Adopt(MainActivity& event, const Offers& offers) {
    const Offer* offer = Next(event, offers);
    if (!offer) return false;
    // Name and start come first: LoadDatas needs the name to find the rows, and FindSettled looks
    // for both together.
    event.name = offer->name;
    event.start = offer->start;
    event.end = offer->end;
    event.LoadDatas();
    DebugTool::Log("限时活动信息 name:{0} start:{1} end:{2}", event.name, event.start.ToText(), event.end.ToText());
    if (const MainActivityInfo* info = event.infoData)
        for (int skin : {info->normalSkinPreviewId, info->chargeSkinPreviewId, info->skinId})
            if (const auto* look = skin > 0 ? SkinManager::Instance()->GetSkinDefinition(skin) : nullptr) {
                SkinManager::Instance()->AddDrawnSkin(skin, 0);
                if (std::string group = look->Group(); !group.empty()) AddActivityGroup(group);
            }
    event.Adopted();
    // After Adopted, so that the track of a round settled earlier has the last word over the fresh
    // start.
    if (const SettledEvent* record = FindSettled(event)) event.GoOn(record->others);
    Begin(event);
    return true;
}

// What the player has yet to get to know comes one at a time: the next when he enters his island again.
static bool IsMeetingAnother(const MainActivity& event) {
    return event.IsNew() && std::ranges::any_of(Manager::Slots(), [&](const MainActivity* other) {
               return other != &event && other->IsTriggle() && other->IsNew();
           });
}

// At home, once the island is large enough and has room.
void Manager::Begin(MainActivity& event) {
    // An event that is turned away here isn't tried each second, because CheckRefresh reaches
    // Begin only through Adopt. Its next chance is Enter.
    if (!IsAtHome() || event.isOver || !event.activityDefinition || !event.IsInTime()) return;
    const ActivityKind* kind = ActivityKind::Of(event.activityDefinition->MainActivityType);
    if (!kind) return;
    const SlotRow& row = RowOf(event.slot);
    if (!event.IsTriggle()) {
        // Asked only before it begins: an event already on the board goes on when the cells fill
        // up. A Daliy event with 1 free cell waits, with 2 it may begin.
        if (Game::CurrentLevel()->curLevel < row.islandLevel || Board::Instance()->BoardFreeCount() < row.freeCells)
            return;
        // begin stands last because it already acts on the board, so it must not run while another
        // new event is being met. If it fails, begun stays None.
        if (IsMeetingAnother(event) || !kind->begin()) return;
        event.begun = event.activityDefinition->MainActivityType;
        AddActivityGroup(event.activityDefinition->GroupName());
        if (const SettledEvent* record = FindSettled(event)) {
            // Only after begin has succeeded, so that the saved shares replace whatever it set up.
            // The track isn't among them; GoOn had it in Adopt.
            MainActivityShares::PutBack(kind->keeps, record->others);
            const std::vector<MatchObjectDefinition*> chain = event.MainChain();
            // The chain may have changed its length since, so only steps known to both are raised.
            // A recorded 2 lifts a 0 to 2 and leaves a 3 alone.
            for (size_t i = 0; i < std::min(chain.size(), record->found.size()); ++i)
                chain[i]->m_discoveryState =
                    std::max(chain[i]->m_discoveryState, DiscoveryItemStateID(record->found[i]));
        }
    }
    kind->visit();
}

// The default argument is evaluated at each call, so every turn sees the list as it is then.
void Manager::CheckRefresh(const Offers& offers) {
    for (MainActivity* event : Slots()) Guard(event->id, [&] { Refresh(*event, offers); });
}

void Manager::Enter(const Offers& offers) {
    for (MainActivity* event : Slots())
        Guard(event->id, [&] {
            // Refresh goes first, so that an event whose time is over leaves instead of being
            // visited. When it returns true, Adopt has already called Begin, and a second call
            // would run visit twice.
            if (!Refresh(*event, offers)) Begin(*event);
        });
}

// Joins at program start. The lambdas are needed because a plain function pointer wouldn't carry
// the default argument.
static const bool joined[]{
    LoadSequence::Join("main-island activities", Manager::Load),
    Moments::EachSecond.Join(SecondTurn::MainActivities, "events of the home island", [] { Manager::CheckRefresh(); }),
    Moments::LevelEntered.Join(LevelTurn::MainActivities, "events of the home island",
                               [](Level&) { Manager::Enter(); }),
};

// ---- for the save ----

static const bool kept[]{
    // These numbers identify the shares in the save, like the tracks 100 to 102 in RowOf: they
    // must stay as they are and differ from one another.
    MainActivityShares::Keep(202, "events that never return", &barred),
    MainActivityShares::Keep(203, "events that are settled", &settled),
    // The start has read it before, to know what must be downloaded, and may have added some.
    PlayerShares::Keep<std::vector<std::string>>(
        94, "groups of activities", [] { return Manager::m_RecordActivityName.value_or(std::vector<std::string>()); },
        [](const std::vector<std::string>& saved) {
            for (const std::string& group : saved) Manager::AddActivityGroup(group);
        }),
};

void Manager::Load() {
    menu.clear();
    infos.clear();
    ABGameManager::EachTable("_Data_MainActivity_Menu", LoadMainActivityMenuData);
    ABGameManager::EachTable("_Data_LimitedBuild_Info", LoadInfo);
    ABGameManager::EachTable("_Data_LimitedEvent_Info", LoadInfo);
    ABGameManager::EachTable("_Data_WaterDrop_Info", LoadInfo);
    // Between the tables and LoadDatas: the saved shares tell which event stands in a slot, and
    // its rows can be looked up only when both are there.
    MainActivityShares::Load(TvSaveLoad::LoadMainActivityData().get());
    for (MainActivity* event : Slots()) event->LoadDatas();
}

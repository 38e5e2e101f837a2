// The map from which the player sails to the islands that are open now.
#include "engine/host/Clock.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UIRoot.h"
#include "features/tasks/NewbieTaskManager.h"
#include "features/travel/ACServerUtil.h"
#include "features/travel/ServerInitInfoData.h"
#include "features/travel/TravelUtils.h"
#include "game/assets/PrefabDB.h"
#include "game/assets/ResourcesVersionDealManager.h"
#include "game/board/Level.h"
#include "game/board/LevelData.h"
#include "game/core/Game.h"
#include "game/core/time/SyncTime.h"
#include "game/core/time/Timer.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/flights/FlyTween.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/motion/BouncingArrow.h"
#include "game/ui/panels/SlidingPanel.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/CountdownLabel.h"
#include "game/ui/widgets/UiAtlasUtils.h"

namespace {

// One island on the map, with all that its row is drawn from. An entry that has neither `opens`
// nor `opensFrom` can be sailed to.
struct Entry {
    LandType land;
    std::string level, name, picture;
    std::optional<Date> opens;  // it is only announced
    int opensFrom = 0;          // it is locked until that level of the home island

    // Compares every field, so the panel notices a new name, picture, date or lock as well as
    // another island.
    bool operator==(const Entry&) const = default;
};

// Lands that aren't listed, such as the main land, never get an arrow.
const std::pair<LandType, HelpArrowTypeID> arrows[]{
    {LandType::ActivityLand_Server, HelpArrowTypeID::TravelItem_Server_Arrow},
    {LandType::OceanLand, HelpArrowTypeID::TravelItem_Ocean_Arrow},
    {LandType::ActivityLand_Chain, HelpArrowTypeID::TravelItem_Chain_Arrow},
    {LandType::HaskLand, HelpArrowTypeID::TravelItem_Hask_Arrow},
    {LandType::ActivityLand_Magic, HelpArrowTypeID::TravelItem_Magic_Arrow},
};

// None for an island that the game doesn't know.
std::optional<Entry> EntryOf(LandType land, const std::string& level) {
    // A client that is too old looks among the substitute rows first. When they don't have the
    // level, the lookup goes on in the game's own level table.
    if (ResourcesVersionDealManager::IsNeedUpdateClient())
        if (const ServerInitInfoData* row = ServerInitInfoData::GetServerInitInfoByName(level))
            return Entry{land, level, ScriptLocalization::Get(row->levelTitle), row->travelBgPath};
    const LevelData* row = LevelDataManager::LevelData[level];
    if (!row) return {};
    return Entry{land, level, row->LevelBanner(), row->travelBgPath};
}

// The level of the home island decides in two steps. With seenFrom 5 and opensFrom 8, the land is
// absent at level 4, shown locked with "8" at level 6, and open from level 8 on, where opensFrom
// stays 0.
std::optional<Entry> Open(LandType land) {
    const int homeLevel = NewbieTaskManager::GetMainLandLevel();
    const Land& row = Land::Of(land);
    if (!TravelManager::IsReachable(land) || homeLevel < row.seenFrom) return {};
    std::optional<Entry> entry = EntryOf(land, TravelManager::On(land).level);
    if (entry && homeLevel < row.opensFrom) entry->opensFrom = row.opensFrom;
    return entry;
}
std::optional<Entry> Announced() {
    const std::optional<TravelUtils::Preview> next = TravelUtils::GetPreviewActivity();
    // It gets no land, since it can't be sailed to yet. Whoever uses an entry has to look at
    // `opens` before asking TravelManager about its land.
    std::optional<Entry> entry = next ? EntryOf(LandType::None, next->level) : std::optional<Entry>();
    if (entry) entry->opens = next->opens;
    return entry;
}
std::vector<Entry> Entries() {
    using enum LandType;
    std::vector<Entry> entries;
    // The order here is the order on the map. The announced island comes right after the
    // downloaded one that it will follow.
    for (const std::optional<Entry>& each :
         {Open(MainLand), Open(SpecialActvityLand), Open(ActivityLand_Server), Announced(), Open(OceanLand),
          Open(ActivityLand_Chain), Open(HaskLand), Open(ActivityLand_Magic)})
        if (each) entries.push_back(*each);
    return entries;
}

}  // namespace

// A new level is celebrated first: who left at once would never hear of it.
static Routine OpenOnceAllHasLanded() {
    constexpr float longest = 3;  // seconds
    // Waits until neither the flight of experience nor a match is under way, but opens after three
    // seconds in any case, so that an animation that doesn't end can't keep the map shut.
    for (float waited = 0; waited < longest; waited += Clock::UnscaledFrameTime()) {
        if (!FlyTween::isAddExpTween() && !DrawnObjectManager::Instance()->IsMatching()) break;
        co_await NextFrame();
    }
    UIUtil::OpenView(UIUtil::GetNormalUIPanel("TravelUIPanel"));
}
static const bool opens = HudButton::Taps("travelObj", [] {
    static RoutineHandle opening;
    // The handle outlives the tap, so the wait that an earlier tap began can be ended. Otherwise
    // both would run on and each would open the panel.
    opening.Stop();  // a second tap
    opening = Hud::Instance()->Run(OpenOnceAllHasLanded());
});

// Shows the entries as rows and compares them once a second with a fresh list, so that the map
// follows islands that open, close or unlock while it is on the screen.
class TravelUIPanel : public SlidingPanel {
    DESCRIBED(TravelUIPanel, SlidingPanel)

    void Fill() override {
        // Comes before the list is built, so that the entries are taken from the islands as they
        // stand after the check.
        TravelManager::CheckRefreshAll();
        entries = Entries();
        dialog->Get<Widget>()->SetWidth(WidthFor(entries.size()));
        rows->Show(entries, [&](Parts row, const Entry& entry) { ShowIsland(row, entry); });
    }

    // Islands come and go while the player looks on.
    void EachFrame() override {
        SlidingPanel::EachFrame();
        // Runs on unscaled time, so the check keeps its pace when game time is slowed or stopped.
        // Building the list asks about every land, which is why it isn't done each frame.
        second.Update(Clock::UnscaledFrameTime());
        if (second.Going()) return;
        second.Reset();
        // The width is compared too, since it depends on the screen: the same islands need another
        // width when the UI root's changes.
        if (Entries() != entries || dialog->Get<Widget>()->Width() != WidthFor(entries.size())) Refresh();
    }

    // Where they don't fit beside each other, half an island tells that there are more.
    static int WidthFor(size_t islands) {
        constexpr int each = 564, edges = 112, beside = 100;
        // There is room for at least two, even with a single island. With a UI width of 2000,
        // (2000 - 100 - 112) / 564 gives 3 that fit. Three islands then take 112 + 3 * 564 = 1804,
        // while five take 112 + 3 * 564 - 282 = 1522, which cuts the third in half.
        const int fit = (UIRoot::Instance()->Width() - beside - edges) / each, count = std::max(int(islands), 2);
        return edges + (count > fit ? each * fit - each / 2 : each * count);
    }

    void ShowIsland(Parts row, const Entry& entry) {
        const LandType land = entry.land;
        // An announced island can have the very level that is being played, when the present one
        // only waits to be settled. It must not count as the place where the player is.
        const bool isHere = Game::CurrentLevel() && Game::CurrentLevel()->ID == entry.level && !entry.opens;
        const bool isOpen = !entry.opens && !entry.opensFrom;
        row.Text("Name", entry.name);
        if (!entry.picture.empty()) row.Picture("Picture", entry.picture);
        row.Shown("Here", isHere);
        row.Shown("Go", isOpen && !isHere);
        // The land is copied, because the entry belongs to a list that the next refresh replaces.
        // The panel closes only when the player really leaves, not when a download or a message
        // comes up instead.
        row.OnClick("Go", [this, land] { TravelUtils::Go(land, {this, [this] { OnClickClose(); }}); });
        row.Shown("Opens", entry.opens.has_value());
        if (entry.opens)
            row.Get<CountdownLabel>("Opens").Count(
                [opens = *entry.opens] { return (opens - TvDate::Now()).TotalSeconds(); });
        // `opens` is tested first because an announced entry has no land to ask about.
        const bool isShort = !entry.opens && TravelManager::On(land).Left().TotalDays() < 30;
        row.Shown("Ends", isShort);
        if (isShort)
            row.Get<CountdownLabel>("Ends").Count([land] { return TravelManager::On(land).Left().TotalSeconds(); });
        row.Shown("Locked", entry.opensFrom > 0);
        row.Text("Locked/Text", ScriptLocalization::Format("Dialogs/HomeDecoration_15", entry.opensFrom));
        row.Shown("RedMark", isOpen && !isHere && TravelUtils::HaveRed(land));
        ShowArrow(row, entry, isOpen && !isHere);

        // What is owed to the island; the first things say enough.
        const SaveData_BringHome* owed = isHere || !isOpen ? nullptr : LootOrbManager::GetLootorb(entry.level);
        // A copy, since it is filtered and cut below and the saved list has to stay whole.
        std::vector<std::string> things = owed ? owed->m_DrawnObjectName : std::vector<std::string>();
        // An island that is downloaded brings their pictures.
        if (owed && ACServerUtil::IsLoadComplteByName(entry.level)) ACServerUtil::GetLevelABGroup(entry.level)->Enter();
        // Comes after the island's group is entered, so that prefabs it brings are found, and
        // before the cut, so that unknown kinds take no places: of six names with two unknown, the
        // other four are shown.
        std::erase_if(things, [](const std::string& kind) { return !PrefabDB::PrefabExists(kind); });
        constexpr size_t shown = 4;
        // The minimum matters, as resize alone would fill a list of two up to four with empty
        // names.
        things.resize(std::min(things.size(), shown));
        row.Get<Rows>("Waiting").Show(things, [](Parts thing, const std::string& kind) {
            UiAtlasUtils::SetCreateItemSprite(thing.Get<Sprite>("Icon"), MatchObjectDefinition::Find(kind));
        });
    }

    // Points to an island where the player has never been, and that stays for more than a day.
    void ShowArrow(Parts row, const Entry& entry, bool canGo) {
        auto found = std::ranges::find(arrows, entry.land, &std::pair<LandType, HelpArrowTypeID>::first);
        // canGo is tested before the land's island is asked, so an announced or locked entry ends
        // here.
        const bool isNew = found != std::end(arrows) && canGo && !TravelUtils::HaveEntered(entry.land) &&
                           TravelManager::On(entry.land).Left().TotalDays() >= 1;
        auto& arrow = row.Get<BouncingArrow>("HelpArrow");
        arrow.ArrowType = found != std::end(arrows) ? found->second : HelpArrowTypeID::NONE;
        arrow.ArrowObj->SetActive(isNew);
    }

    std::vector<Entry> entries;
    Timer second{1};
};
DESCRIBE(TravelUIPanel)

/*
 * Runs the farmer of the harvest event: a table gives a list of wishes, and the counter exchanges
 * says which one is current. Each question about a wish goes through CurHarvestMissionData, which
 * copies the current entry and counts its order. A successful exchange moves the counter on and
 * adds experience to the event's track. HarvestPlay sets the counter back to zero when the event
 * begins and when it ends, and hooks the whole into the activity system.
 */
#include "features/activities/harvest/HarvestActivityMgr.h"

#include "features/activities/schedule/ActivityGuest.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/guides/GuideManager.h"
#include "features/orders/Guest.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/ChainNameManager.h"

static constexpr ActivityGuest farmer{CategoryID::MainActivityHarvestRole, 1, "TransparentStaticHarvest"};
static LimitedEvent& Harvest() { return MainlandActivityManager::eventMgr; }
static bool IsOn() { return Harvest().IsTriggle(MainActivityType::HarvestSeason); }

// ---- his wishes ----

static HarvestActivityMgr::Wish Read(const ExcelRow& row, int event) {
    HarvestActivityMgr::Wish wish;
    wish.order = MaterialOrder::Read(row, event);
    std::vector<int> gives = row["RewardCount"];
    // Pads a short column with zeros, so that the reads up to gives[3] stay in range. "5,2,0,1"
    // gives 5 experience, two of the first resource, none of the second and one seed bag.
    gives.resize(4);
    wish.exp = gives[0];
    constexpr int seedBag = 3;
    const std::string things[]{ChainNameManager::GetMainActivityResourcesName(event, 1),
                               ChainNameManager::GetMainActivityResourcesName(event, 2),
                               ChainNameManager::GetGiftChainName(GiftDifinitionType::种子袋, seedBag)};
    for (size_t i = 0; i < std::size(things); ++i)
        if (gives[i + 1] > 0) wish.things.emplace_back(things[i], gives[i + 1]);
    return wish;
}

static std::vector<HarvestActivityMgr::Wish> wishes;
void HarvestActivityMgr::LoadMainActivityHarvestData(const std::string& table) {
    // Cleared first, since reading the table again would otherwise append the same wishes. The
    // event's definition must be set by now, as its ID picks the names of the resources.
    wishes.clear();
    const int event = Harvest().activityDefinition->MainActivityID;
    ReadTables({table}, "ID", [&](const ExcelRow& row) { wishes.push_back(Read(row, event)); });
}

std::optional<HarvestActivityMgr::Wish> HarvestActivityMgr::CurHarvestMissionData() {
    // The completeness test also guards the index below. With no wishes loaded, 0 >= 0 counts as
    // complete and there is none.
    if (!IsOn() || IsHarvestMissionComplete()) return std::nullopt;
    // A copy, so that counting never touches the loaded table.
    Wish wish = wishes[size_t(exchanges)];
    wish.order.Count();
    return wish;
}
bool HarvestActivityMgr::IsHarvestMissionComplete() { return exchanges >= int(wishes.size()); }
// Asks only for room for his gifts. Missing materials show up when ExchangeHarvest returns false.
bool HarvestActivityMgr::IsEnoughToExchange() {
    std::optional<Wish> wish = CurHarvestMissionData();
    return wish && wish->HasRoom();
}

bool HarvestActivityMgr::ExchangeHarvest() {
    std::optional<Wish> wish = CurHarvestMissionData();
    const DrawnObject* guest = farmer.Here();
    if (!guest || !wish || !wish->Make(*guest, CameraManager::Instance()->Position2D())) return false;
    // Moves on only after Make has succeeded. The experience comes from the copy taken before, so
    // it belongs to the wish just done.
    ++exchanges;
    Harvest().track.AddExp(wish->exp);
    return true;
}

// ---- the farmer ----

class HarvestRole : public Guest {
    DESCRIBED(HarvestRole, Guest)
public:
    void Tapped() override { Harvest().OpenPanel(); }

protected:
    // When the last thing for his wish was made, he says so.
    void Look() override {
        std::optional<HarvestActivityMgr::Wish> exchange = HarvestActivityMgr::CurHarvestMissionData();
        ShowWish(exchange ? &exchange->order : nullptr);
        bool isReady = exchange && exchange->order.IsComplete();
        // An exchange changes totalExp, and seenExp starts at -1, so neither the look after an
        // exchange nor the first look at a fresh farmer opens the panel.
        bool isNew = std::exchange(seenExp, Harvest().track.totalExp) != Harvest().track.totalExp;
        // The exchange of wasReady stands first so that it is updated at each look, even when a
        // later condition keeps the panel shut.
        if (!std::exchange(wasReady, isReady) && isReady && !isNew && !GuideManager::isGuiding() &&
            !Harvest().IsPanelOpen())
            Harvest().OpenPanel();
    }

private:
    int seenExp = -1;
    bool wasReady = false;
};
DESCRIBE(HarvestRole)

// ---- its course ----

struct HarvestPlay {
    static bool Begin() {
        HarvestActivityMgr::exchanges = 0;
        return farmer.Come(Harvest());
    }
    static void Visit() {
        // Without a free cell he isn't placed on this visit, but the guide is still triggered.
        if (Board::Instance()->BoardFreeCount() > 0) farmer.Come(Harvest());
        Harvest().TriggleGuide(0);
    }
    static void End() {
        farmer.Leave(Harvest());
        Harvest().ToCoins(CategoryID::MainActivityDailyResource);
        Harvest().ToCoins(CategoryID::MainActivityDailyMaterial);
        HarvestActivityMgr::exchanges = 0;
    }

    // Filled during static initialisation, which registers the event. The 4 in keeps and in Keep
    // is the same slot, so change both together.
    static inline const bool joined[]{
        ActivityKind::Join(MainActivityType::HarvestSeason,
                           {.begin = Begin,
                            .visit = Visit,
                            .firstResources = {0},
                            .table = "_Data_MainActivity_HarvesSeason",
                            .readTable = HarvestActivityMgr::LoadMainActivityHarvestData,
                            .end = End,
                            .keeps = {4}}),
        MainActivityShares::Keep(4, "exchanges of the harvest", &HarvestActivityMgr::exchanges),
    };
};

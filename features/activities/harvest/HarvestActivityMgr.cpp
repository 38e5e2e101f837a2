#include "features/activities/harvest/HarvestActivityMgr.h"

#include "features/activities/schedule/ActivityGuest.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/guides/GuideManager.h"
#include "features/orders/Guest.h"
#include "game/assets/AudioManager.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"

static constexpr ActivityGuest farmer{CategoryID::MainActivityHarvestRole, 1, "TransparentStaticHarvest"};
static LimitedEvent& Harvest() { return MainlandActivityManager::eventMgr; }
static bool IsOn() { return Harvest().IsTriggle(MainActivityType::HarvestSeason) && Harvest().activityDefinition; }

// ---- his wishes ----

static HarvestActivityMgr::Exchange Read(const ExcelRow& row, int event) {
    HarvestActivityMgr::Exchange exchange;
    std::vector<int> materials = row["NeedMaterialID"], steps = row["NeedMaterialOrder"],
                     counts = row["NeedMaterialCount"], gives = row["RewardCount"];
    for (size_t i = 0; i < std::min({materials.size(), steps.size(), counts.size()}); ++i)
        exchange.order.materials.push_back(
            {ChainNameManager::GetActivityMaterialName(false, 0, materials[i], steps[i], event), counts[i]});
    gives.resize(4);
    exchange.exp = gives[0];
    constexpr int seedBag = 3;
    const std::string things[]{ChainNameManager::GetMainActivityResourcesName(event, 1),
                               ChainNameManager::GetMainActivityResourcesName(event, 2),
                               ChainNameManager::GetGiftChainName(GiftDifinitionType::种子袋, seedBag)};
    for (size_t i = 0; i < std::size(things); ++i)
        if (gives[i + 1] > 0) exchange.things.emplace_back(things[i], gives[i + 1]);
    return exchange;
}

static std::vector<HarvestActivityMgr::Exchange> wishes;
void HarvestActivityMgr::LoadMainActivityHarvestData(const std::string& table) {
    wishes.clear();
    const int event = Harvest().activityDefinition->MainActivityID;
    ReadTables({table}, "ID", [&](const ExcelRow& row) { wishes.push_back(Read(row, event)); });
}
const std::vector<HarvestActivityMgr::Exchange>& HarvestActivityMgr::Wishes() {
    static const MainActivityMenuDefinition* of = nullptr;
    const MainActivityMenuDefinition* menu = Harvest().activityDefinition;
    if (std::exchange(of, menu) != menu && menu)
        LoadMainActivityHarvestData(menu->Table("_Data_MainActivity_HarvesSeason"));
    return wishes;
}

int HarvestActivityMgr::Exchange::Room() const {
    int cells = 0;
    for (const Reward& each : things) cells += each.count;
    return cells;
}

std::optional<HarvestActivityMgr::Exchange> HarvestActivityMgr::CurHarvestMissionData() {
    if (!IsOn() || IsHarvestMissionComplete()) return std::nullopt;
    Exchange exchange = Wishes()[size_t(exchanges)];
    exchange.order.Count();
    return exchange;
}
bool HarvestActivityMgr::IsHarvestMissionComplete() { return exchanges >= int(Wishes().size()); }
bool HarvestActivityMgr::IsEnoughToExchange() {
    std::optional<Exchange> exchange = CurHarvestMissionData();
    return exchange && Board::Instance()->BoardFreeCount() >= exchange->Room();
}

bool HarvestActivityMgr::ExchangeHarvest() {
    std::optional<Exchange> exchange = CurHarvestMissionData();
    const DrawnObject* guest = farmer.Here();
    if (!guest || !IsEnoughToExchange() || !exchange->order.Take(*guest->m_root)) return false;
    ++exchanges;
    for (const Reward& each : exchange->things)
        for (int i = 0; i < each.count; ++i)
            if (DrawnObject* made = DrawnObject::CreateAtPointBySameName(
                    each.object, CameraManager::Instance()->Position2D(), true, false, SwoopType::Output))
                made->MainInitialization();
    AudioManager::Instance()->PlayByClipName("SFX_MissionComplete");
    Harvest().track.AddExp(exchange->exp);
    Guest::LookAgain();
    return true;
}

// ---- the farmer ----

class HarvestRole : public Guest {
    DESCRIBED(HarvestRole, Guest)
protected:
    // When the last thing for his wish was made, he says so.
    void Look() override {
        std::optional<HarvestActivityMgr::Exchange> exchange = HarvestActivityMgr::CurHarvestMissionData();
        ShowWish(exchange ? &exchange->order : nullptr);
        bool isReady = exchange && exchange->order.IsComplete();
        bool isNew = std::exchange(seenExp, Harvest().track.totalExp) != Harvest().track.totalExp;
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
        if (Board::Instance()->BoardFreeCount() > 0) farmer.Come(Harvest());
        Harvest().TriggleGuide(0);
    }
    static void End() {
        farmer.Leave(Harvest());
        Harvest().ToCoins(CategoryID::MainActivityDailyResource);
        Harvest().ToCoins(CategoryID::MainActivityDailyMaterial);
        HarvestActivityMgr::exchanges = 0;
    }
    static void TapGuest(Component_OnTapBehavior&) {
        if (GuideManager::IsGuideClick()) GuideManager::CompletOperationClick();
        Harvest().OpenPanel();
    }

    static inline const bool joined[]{
        ActivityKind::Join(MainActivityType::HarvestSeason,
                           {.begin = Begin, .visit = Visit, .firstResources = {0}, .end = End}),
        CustomCalls::AddTap("CustomCall_TapMainActivityRole", TapGuest),
        MainActivityShares::Keep(4, "exchanges of the harvest", &HarvestActivityMgr::exchanges),
    };
};

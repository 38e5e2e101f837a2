/*
 * Takes the player to another island and answers what the map and the HUD ask about islands. A
 * journey passes its checks in order: the island is reachable, the client new enough, the files
 * loaded. Each failure ends with a message or an offer, and only after all of them is the stay
 * marked, the save changed and the level loaded. That mark is also what tells a first visit, which
 * the red marks and the arrows on the map build on.
 */
#include "features/travel/TravelUtils.h"

#include "features/account/LogUtils.h"
#include "features/collection/AtlasRedUtils.h"
#include "features/food/FoodMakeMono.h"
#include "features/ocean/PetBag.h"
#include "features/rewards/lottery/LotteryUtil.h"
#include "features/shops/coin/ShopOffers.h"
#include "features/shops/energy/EnergyShopMgr.h"
#include "features/tasks/TaskRedUtils.h"
#include "features/travel/ABLoadPop.h"
#include "features/travel/ACServerUtil.h"
#include "game/assets/ABMgr.h"
#include "game/assets/ResourcesVersionDealManager.h"
#include "game/board/Level.h"
#include "game/core/ConstUtils.h"
#include "game/core/Game.h"
#include "game/core/Questions.h"
#include "game/core/framework/UPlayerUtils.h"
#include "game/core/time/SyncTime.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/save/records/LevelRecords.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"

using Island = TravelManager::Island;

// ---- the way there ----

static bool Enter(LandType land) {
    // True when the level can be loaded at once. A land that isn't downloaded needs nothing; for
    // the others the files must be there, and a group of the ACServerUtil kind is also entered
    // here, so this is more than a question.
    const std::string& level = TravelManager::On(land).level;
    if (!Land::Of(land).isDownloaded) return true;
    if (ABLoadDefinition::TypeOf(land) == ABLoadType::GPActivity) return GPServerUtil::IsLoadComplteByName(level);
    if (!ACServerUtil::IsLoadComplteByName(level)) return false;
    ACServerUtil::GetLevelABGroup(level)->Enter();
    return ACServerUtil::IsLoadComplteByName(level);  // a damaged one isn't
}

void TravelUtils::Go(LandType land, const Callback<>& leaving) {
    if (!TravelManager::IsReachable(land)) return TipsManager::ShowTipKey("Travel/Gone");
    auto show = [](const std::shared_ptr<ModalDialogDefinition>& dialog) {
        dialog->SetShowOrder(false);
        PopupManager::Show(dialog, PopupAdditionMode::STACK);
    };
    // Asked before the download, so that a client that is too old isn't offered files it can't
    // play.
    if (Land::Of(land).isDownloaded && ResourcesVersionDealManager::IsNeedUpdateClient())
        return show(std::make_shared<CommomTipDefinition>(ScriptLocalization::Get("Dialogs/Mall_download")));
    if (!Enter(land)) {
        auto download = std::make_shared<ABLoadDefinition>(false, ABLoadDefinition::TypeOf(land));
        // The island may have changed while its files came, so the level wanted at the time of the
        // tap is kept and compared. Then the journey starts over with all its checks, and files
        // that still can't be used lead to the offer again.
        download->ConfirmCallback = [=, wanted = TravelManager::On(land).level] {
            if (TravelManager::On(land).level != wanted) return TipsManager::ShowTipKey("Travel/Gone");
            Go(land, leaving);
        };
        return show(download);
    }

    // A copy, so that the level and the start stay the same while the records are changed and the
    // caller's callback runs.
    const Island island = TravelManager::On(land);
    // Has to come before the mark below, which makes HaveEntered true: the entry for an island by
    // download is sent on the first visit of a stay only.
    if (land == LandType::HaskLand)
        LogUtils::Send("module", {{"id", 1}});
    else if (Land::Of(land).isDownloaded && !HaveEntered(land))
        LogUtils::Send("island", {{"id", island.level}, {"task", 0}});
    Mark(Land::Of(land).entered, island);
    // Nobody returns to the last one now, and this one takes its place in the save.
    if (Island& past = TravelManager::On(Land::Of(land).past); !past.level.empty())
        past.end = std::min(past.end, island.start);
    TravelManager::ChangeSaves();
    // Called on this path alone, after the last check and before the level is loaded, so the
    // caller's panel stays open when the journey fails.
    leaving();
    Game::Instance()->LoadLevel(island.level);
}

// ---- marks of a stay ----

bool TravelUtils::IsMarked(const char* mark, const Island& island) {
    // By hours a clock differs where the player flies.
    const int marked = UPlayerUtils::GetInt(mark + island.level);
    // Zero stands for no mark, which is why Mark saves at least 1. A neighbouring number still
    // counts as the same stay: with 120 saved, 119 to 121 match and 122 is a new stay.
    return marked && std::abs(marked - std::max(island.Stay(), 1)) <= 1;
}
void TravelUtils::Mark(const char* mark, const Island& island) {
    UPlayerUtils::Save(mark + island.level, std::max(island.Stay(), 1));
}
bool TravelUtils::HaveEntered(LandType land) { return IsMarked(Land::Of(land).entered, TravelManager::On(land)); }
bool TravelUtils::ShowsEventsAtHome(LandType land) {
    constexpr int opensTravel = 201, opensPasses = 33;
    // The guide for travelling is needed in either case. After it, a visit in this stay or the
    // guide for passes is enough.
    return Questions::IsGuideDone(opensTravel) && (HaveEntered(land) || Questions::IsGuideDone(opensPasses));
}

// ---- what waits there ----

bool TravelUtils::HaveItemReward(const std::string& levelName) {
    const SaveData_BringHome* owed = LootOrbManager::GetLootorb(levelName);
    return owed && !owed->m_DrawnObjectName.empty();
}

// Each land has its own reasons for a red mark, and one that isn't listed has none. On most lands
// here that the player hasn't visited in this stay, the missing visit is a reason by itself.
bool TravelUtils::HaveRed(LandType land) {
    const std::string& level = TravelManager::On(land).level;
    if (!Level::Exists(level)) return false;  // the map can't show it
    // A function and not a value, so that the book is searched only when the cheaper reasons
    // before it have said no.
    auto hasBook = [&] { return AtlasRedUtils::HaveRedByLevelName(level); };
    using enum LandType;
    switch (land) {
        case MainLand:
            return FoodRedUtils::HaveFoddRed() != FoodRed::None || ShopSpecialUtils::HaveMainLandRed() ||
                   TaskRedUtils::HaveDailyTaskRed() || EnergyShopRedUtils::HaveMainlandFreeEnergy() ||
                   HaveItemReward(level);
        case OceanLand:
            return PetBagUtil::HaveFishLevel() &&
                   (!HaveEntered(land) || ShopSpecialUtils::HaveOceanLandRed() || hasBook() || HaveItemReward(level));
        case HaskLand:
            return LotteryUtil::HaveHaskLevelData() && (!HaveEntered(land) || LotteryUtil::HaveFreeDraw());
        case CurrentActivityLand:
        case SpecialActvityLand:
            // A missing visit is no reason here, unlike for the lands below: only the shop and the
            // book count.
            return TravelManager::IsReachable(land) && (ShopSpecialUtils::HaveActivitylandRed(land) || hasBook());
        case ActivityLand_Server:
        case ActivityLand_Chain:
        case ActivityLand_Magic:
            return TravelManager::IsReachable(land) &&
                   (!HaveEntered(land) || hasBook() ||
                    (land == ActivityLand_Server && ShopSpecialUtils::HaveActivitylandRed(land)));
        default:
            return false;
    }
}

std::optional<TravelUtils::Preview> TravelUtils::GetPreviewActivity() {
    const Island& island = TravelManager::On(LandType::ActivityLand_Server);
    const Date now = TvDate::Now(), settled = TravelManager::SettledAt(LandType::ActivityLand_Server);
    // An open island whose settling still lies ahead is announced itself, with that moment as its
    // opening. The groups are looked at only when this isn't so.
    if (island.IsOpen() && settled >= now) return Preview{island.level, settled};
    for (const QGameResItem& item : ABMgr::Inst()->List()) {
        const std::string name = item.GroupName();
        const IABGroup* group = name[0] == 'A' ? ABMgr::Inst()->GetABGroup(name) : nullptr;
        // The level is the common tag followed by the digits after the letter, so the group "A12"
        // stands for the tag with 12.
        std::string level = ConstUtils::Level_Activity_Tag + std::to_string(std::atoi(name.c_str() + 1));
        // Leaves out the island that is there now and groups that have begun already. The first
        // group that passes is taken, in the order of the list.
        if (group && level != island.level && group->StartTime >= now && group->StartTime > group->OpenPreviewTime)
            return Preview{level, group->StartTime};
    }
    return {};
}

static const bool marks = HudButton::Marks("travelObj", [] {
    // The island where the player is doesn't count, since the button leads away from it. One other
    // island with something waiting is enough.
    for (const Land& land : Lands)
        if (land.type != Hud::Instance()->curLandType && TravelUtils::HaveRed(land.type)) return true;
    return false;
});

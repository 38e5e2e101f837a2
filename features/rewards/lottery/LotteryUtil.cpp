/*
 * Answers what the HUD, the save and the spectator ask about the lotteries, and invites players
 * who hold enough tickets. The joins below connect it to the HUD button and to changes of currency
 * amounts, and each such change runs through the filters of CanShowLotteryUseTip before a popup is
 * queued. During play tickets and points live in Currencies; OnSave copies them into the record of
 * each lottery and OnLoad puts them back.
 */
#include "features/rewards/lottery/LotteryUtil.h"

#include "engine/resources/TemplateValue.h"
#include "features/account/ServiceUtils.h"
#include "features/decoration/HaskObjectDefinitionManager.h"
#include "features/rewards/lottery/LotteryBase.h"
#include "features/rewards/lottery/LotterySpectator.h"
#include "features/rewards/lottery/LotteryTables.h"
#include "features/rewards/lottery/LotteryUseTipPop.h"
#include "features/shops/state/ShopSaveManager.h"
#include "features/tasks/NewbieTaskManager.h"
#include "game/core/Moments.h"
#include "game/core/framework/UPlayerUtils.h"
#include "game/core/time/SyncTime.h"
#include "game/economy/Currencies.h"
#include "game/lands/TravelManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"

// ---- what waits ----

const LotteryInfoData* LotteryUtil::CurLimitData() {
    const ServiceUtils& service = *ServiceUtils::Instance();
    const Date now = TvDate::Now();
    // The start belongs to the period and the end doesn't, so two periods that touch never
    // overlap.
    const bool isOn = service.LimitLotteryStartTime <= now && now < service.LimitLotteryEndTime;
    // Null also when the id is zero or less, or when the tables have no lottery with that id;
    // callers must expect it even within the dates.
    return isOn && service.CurLimitLotteryID > 0 ? LotteryInfoData::Find(service.CurLimitLotteryID) : nullptr;
}

bool LotteryUtil::HaveFreeDraw() { return std::ranges::any_of(LotteryBase::All(), &LotteryBase::HaveFreeDraw); }

static const bool joined[]{
    HudButton::Marks("lotteryBtn", LotteryUtil::HaveFreeDraw),
    HudButton::Shows("lotteryBtn",
                     [] { return std::ranges::any_of(LotteryBase::All(), [](auto& each) { return each.Data(); }); }),
    Moments::AmountChanged.Join("lottery tickets", LotteryUtil::CanShowLotteryUseTip),
};

// ---- the tip ----

bool LotteryUtil::HaveHaskLevelData() {
    return TravelManager::IsReachable(LandType::HaskLand) &&
           NewbieTaskManager::GetMainLandLevel() >= Land::Of(LandType::HaskLand).opensFrom;
}

void LotteryUtil::CanShowLotteryUseTip(CurrencyID currency) {
    constexpr int enough = 10, secondsOfDay = 24 * 3600;
    if (currency != CurrencyID::LotteryTick_Premium && currency != CurrencyID::LotteryTick_Coin) return;
    // Tickets that arrive elsewhere than on the main land don't open the tip; the next change of
    // that amount there asks again.
    if (Currencies::GetCurrencyAmount(currency) < enough || !Hud::Instance() || !Hud::Instance()->isMainLand()) return;
    const std::string mark = "LotteryUse_" + ToText(currency);
    // Days are counted as a whole number: a midnight at Unix second 1700006400 gives 19676. The
    // number fits an int and is the same throughout the day.
    const int today = int(TvDate::Now().Midnight().ToUnixSeconds() / secondsOfDay);
    if (UPlayerUtils::GetInt(mark) == today || !HaveHaskLevelData()) return;
    // Saved only after all other conditions hold, so a player who can't reach the island yet
    // doesn't use up the day's invitation. Each currency has its own mark.
    UPlayerUtils::Save(mark, today);
    PopupManager::Show(std::make_shared<LotteryUseTipDefinition>(currency), PopupAdditionMode::ENQUEUE);
}

// ---- pieces and qualities ----

bool LotteryUtil::IsKnown(const MatchObjectDefinition& kind) {
    // The comparison relies on the order of the enumeration: each state after Undiscovered counts.
    // Pieces that were drawn and lie in the bag count too, whatever their state.
    return kind.m_discoveryState > DiscoveryItemStateID::Undiscovered ||
           HaskObjectDefinitionManager::bag.HasCurDrawnInBag(kind.PrefabName);
}
bool LotteryUtil::IsHouse(const MatchObjectDefinition& kind) {
    const auto* piece = HaskObjectDefinitionManager::Instance()->GetHaskObjectDefinition(kind.PrefabName);
    return piece && piece->OutTagType == Enums::HaskOutTagType::Room;
}

std::string LotteryUtil::GetColorHtml(int quality) {
    static constexpr const char* colors[]{"c4ae92", "89be68", "82bbd1", "c1a1cd", "ea9742"};
    // A quality outside 0 to 4 gets the first colour instead of reading past the array.
    return colors[quality >= 0 && quality < int(std::size(colors)) ? quality : 0];
}
Color LotteryUtil::ColorOf(int quality) {
    Color color;
    ReadValue(TemplateValue("#" + GetColorHtml(quality)), color);
    return color;
}
std::string LotteryUtil::GetTypeColor(int quality) {
    // The colour counts from 0 but the text key from 1: quality 1 gives [89be68], the text of
    // Category_2, then [-], which ends the colour.
    return fmt::format("[{}]{}[-]", GetColorHtml(quality),
                       ScriptLocalization::Get(fmt::format("Dialogs/HomeDecoration/Category_{}", quality + 1)));
}

std::vector<Spectator::Lottery> Spectator::Lotteries() {
    std::vector<Lottery> all;
    for (const LotteryBase& each : LotteryBase::All()) {
        // The record is a pointer to a member: each lottery tells which field of the shop's save
        // is its own. Saving and loading find their fields in the same way.
        const SaveData_Lottery& state = ShopSaveManager::state.*each.record;
        all.push_back({ToText(each.type), state.todayDrawCount, state.todayFreeDrawCount, state.guaranteedValue});
    }
    return all;
}

// ---- saving ----

void LotteryUtil::OnSave(SaveData_Shop& shop) {
    for (const LotteryBase& each : LotteryBase::All()) {
        SaveData_Lottery& saved = shop.*each.record;
        saved.lotteryTicket = Currencies::GetCurrencyAmount(each.ticket);
        // A lottery without a points currency stores 0, and OnLoad skips it, so NONE is never
        // asked for or set as a currency.
        saved.lotteryPoints = each.points == CurrencyID::NONE ? 0 : Currencies::GetCurrencyAmount(each.points);
    }
}
void LotteryUtil::OnLoad(const SaveData_Shop& shop) {
    for (const LotteryBase& each : LotteryBase::All()) {
        Currencies::SetCurrencyAmount(each.ticket, (shop.*each.record).lotteryTicket, true);
        if (each.points != CurrencyID::NONE)
            Currencies::SetCurrencyAmount(each.points, (shop.*each.record).lotteryPoints, true);
    }
}

/*
 * Runs the lotteries from one list of what differs between them. A draw first checks that the
 * lottery has data and that enough draws are left today, then takes the free draw or the price,
 * and only after that picks things, hands them over, tells the deed and saves. Counts, misses and
 * the time of the next free draw lie in the shop's saved state, which State() reaches through the
 * record pointer of an entry.
 */
#include "features/rewards/lottery/LotteryBase.h"

#include <algorithm>

#include "features/account/LogUtils.h"
#include "features/decoration/HaskObjectDefinitionManager.h"
#include "features/rewards/lottery/LotteryTables.h"
#include "features/rewards/lottery/LotteryUtil.h"
#include "features/shops/state/ShopSaveManager.h"
#include "game/core/Globals.h"
#include "game/core/time/SyncTime.h"
#include "game/economy/Currencies.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/widgets/PriceTag.h"

// ---- what differs ----

const std::vector<LotteryBase>& LotteryBase::All() {
    using enum CurrencyID;
    static constexpr int minute = 60, hour = 3600;
    // Of() takes the LotteryType as an index into this list, so the entries must stand in the
    // order of that enumeration. The list is static and const, so panels can keep pointers and
    // references to its entries.
    static const std::vector<LotteryBase> all{
        {.type = LotteryType::Premium_Draw,
         .currency = Premium,
         .ticket = LotteryTick_Premium,
         .points = LotteryScore_Premium,
         .oneDrawCost = ConstUtils::OneDrawCost_Premium,
         .freeEvery = 48 * hour,
         .freeADay = MaxDailyDrawCount,
         .deed = DeedID::DrawForPremium,
         .record = &SaveData_Shop::lottery_Premium},
        {.type = LotteryType::Coin_Draw,
         .currency = Emblems,
         .ticket = LotteryTick_Coin,
         .oneDrawCost = ConstUtils::OneDrawCost_Coin,
         .freeEvery = 5 * minute,
         .freeADay = 3,
         .deed = DeedID::DrawForCoins,
         .record = &SaveData_Shop::lottery_Coin},
        {.type = LotteryType::Limit_Draw,
         .currency = Premium,
         .ticket = LotteryTick_Limit,
         .points = LotteryScore_Limit,
         .oneDrawCost = ConstUtils::OneDrawCost_Premium,
         .deed = DeedID::DrawForPremium,
         .record = &SaveData_Shop::lottery_Limit},
    };
    return all;
}
const LotteryBase& LotteryBase::Of(LotteryType type) { return All()[size_t(type)]; }

// Each day begins anew with whoever asks first, so that marks know of it, too.
SaveData_Lottery& LotteryBase::State() const {
    SaveData_Lottery& state = ShopSaveManager::state.*record;
    const int64_t today = TvDate::Now().Midnight().ToFileTime();
    // nextRestDrawTime holds the midnight of the day that last asked, so the counts go to 0 once,
    // at the first call of a later day. The misses in guaranteedValue carry over from day to day.
    if (state.nextRestDrawTime < today) state.todayDrawCount = state.todayFreeDrawCount = 0;
    state.nextRestDrawTime = today;
    return state;
}

const LotteryInfoData* LotteryBase::Data() const {
    const LotteryInfoData* data =
        type == LotteryType::Limit_Draw
            ? LotteryUtil::CurLimitData()
            : LotteryInfoData::Find(type == LotteryType::Coin_Draw ? LotteryInfoData::coin : LotteryInfoData::premium);
    return data && data->CanGive() ? data : nullptr;
}

ItemData LotteryBase::PriceOf(int count) const {
    // Tickets pay for all the draws or for none: with 7 of them, ten draws cost ten times
    // oneDrawCost and the 7 stay.
    if (Currencies::GetCurrencyAmount(ticket) >= count) return {ticket, count};
    return {currency, count * oneDrawCost};
}

// ---- counts and times ----

int LotteryBase::TodayDrawLeftCount() const { return std::max(0, MaxDailyDrawCount - State().todayDrawCount); }
int LotteryBase::NextGuarateedValue() const { return mostMisses - State().guaranteedValue; }
int LotteryBase::TodayFreeDrawLeftCount() const { return std::max(0, freeADay - State().todayFreeDrawCount); }

// A clock that was ahead once leaves no longer wait than any other.
double LotteryBase::SecondsToFreeDraw() const {
    int64_t& next = State().nextFreeDrawTime;
    // This writes to the saved state. Coins wait 300 seconds at most, so a time that lies two days
    // ahead becomes 300 seconds from now.
    if (TvDate::SecondsTo(next) > freeEvery) next = TvDate::Now().AddSeconds(freeEvery).ToFileTime();
    return TvDate::SecondsTo(next);
}
bool LotteryBase::HaveFreeDraw() const {
    return TodayFreeDrawLeftCount() > 0 && SecondsToFreeDraw() <= 0 && TodayDrawLeftCount() > 0 && Data();
}

// ---- the draw ----

static size_t IndexByWeight(const std::vector<int>& weights, size_t from) {
    int total = 0;
    for (size_t i = from; i < weights.size(); ++i) total += weights[i];
    // With weights 50, 30 and 20, a drawn 60 loses 50 and stops at index 1, as 10 is below 30. The
    // result counts from the start of the list even when from is higher. The weights must add up
    // to more than 0.
    int drawn = Globals::RandomInt(0, total - 1);
    size_t index = from;
    while (drawn >= weights[index]) drawn -= weights[index++];
    return index;
}

const LotterySuitItemData& LotteryBase::DrawOne(const LotteryInfoData& data) const {
    SaveData_Lottery& state = State();
    ++state.todayDrawCount;
    const size_t best = data.qualities.size() < 2 ? 0 : data.qualities.size() - 2;
    size_t index = IndexByWeight(data.weights, 0);
    // After nine misses the count becomes 10 here, and the first pick gives way to one among the
    // last two qualities. With four qualities best is 2, so index 2 or 3 comes out and the misses
    // start again at 0. With two or fewer best is 0, and no draw is a miss.
    if (++state.guaranteedValue > mostMisses) index = IndexByWeight(data.weights, best);
    if (index >= best) state.guaranteedValue = 0;
    const LotterySuitData* suit = Globals::RandomElement(data.SuitsOf(data.qualities[index]));
    return *Globals::RandomElement(suit->GetSuitItems());
}

// A house stands there only once, so another one becomes what its row says.
static LotteryFind Give(const std::string& name) {
    MatchObjectDefinition& kind = *MatchObjectDefinition::Find(name);
    // This must be asked before the next line marks the thing as discovered, or nothing would be
    // new. A house that comes twice in ten draws is new the first time and known the second.
    LotteryFind find{&kind, !LotteryUtil::IsKnown(kind)};
    kind.m_discoveryState = DiscoveryItemStateID::Discovered;
    auto row = std::ranges::find(LotterySuitItemData::lotteryItemDatas, name, &LotterySuitItemData::prefabName);
    const bool isOwnedHouse = !find.isNew && LotteryUtil::IsHouse(kind);
    if (isOwnedHouse && row != LotterySuitItemData::lotteryItemDatas.end() && row->refund.itemCount > 0) {
        find.refund = row->refund;
        Currencies::Credit(find.refund.currencyID, find.refund.itemCount);
    }
    HaskObjectDefinitionManager::Instance()->SetHaskObjectInBag(name);
    return find;
}

std::vector<LotteryFind> LotteryBase::Draw(int count) const {
    const LotteryInfoData* data = Data();
    if (!data) return {};
    if (TodayDrawLeftCount() < count) {
        TipsManager::ShowTipKey(TodayDrawLeftCount() < 1 ? "Dialogs/HomeDecoration_1" : "Dialogs/HomeDecoration_10");
        return {};
    }
    SaveData_Lottery& state = State();
    if (count == 1 && HaveFreeDraw()) {
        state.nextFreeDrawTime = TvDate::Now().AddSeconds(freeEvery).ToFileTime();
        ++state.todayFreeDrawCount;
    } else if (!PriceTag::Pay(PriceOf(count)))
        return {};

    std::vector<LotteryFind> finds;
    // The first ten coin draws are paid for like others but give a fixed list. They don't pass
    // through DrawOne, so the day's count and the misses stay as they are. When no name in the
    // list is found, ordinary draws follow.
    if (type == LotteryType::Coin_Draw && count == 10 && !state.haveClickTenDrawGuide) {
        state.haveClickTenDrawGuide = true;
        for (const std::string& name : LotterySuiteItemGuideData::lotteryItemDatas)
            if (MatchObjectDefinition::Find(name)) finds.push_back(Give(name));
    }
    if (finds.empty()) {
        for (int i = 0; i < count; ++i) {
            const LotterySuitItemData& item = DrawOne(*data);
            if (points != CurrencyID::NONE) Currencies::Credit(points, item.score);
            finds.push_back(Give(item.prefabName));
        }
        LogUtils::Send("homeraffle", {{"id", int(type)}, {"count", count}});
    }
    Deeds::Tell({deed, int(finds.size())});
    TvSaveLoad::AutoSaveLevel();
    return finds;
}

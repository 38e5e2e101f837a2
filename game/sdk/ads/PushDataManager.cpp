/*
 * Looks up pools, units and positions, and gives null for what isn't there. The pointers lead into
 * the maps held here, so they last only as long as their entries.
 */
#include "game/sdk/ads/PushDataManager.h"

#include <algorithm>

#include "game/sdk/ads/AdHelper.h"

// `EventData` reads "channel", "unit", "unitType" and "pool" back from this, so these keys must
// stay the same on both sides.
Json AdDetail::toJson(AdType pool) const {
    return {{"channel", mAdPlat},
            {"ecpm", JsonHelper::Number(mAdUnitECPM)},
            {"limit", mAdUnitLimit},
            {"unitType", int(mAdUnitType)},
            {"appId", mAdAppID},
            {"appKey", mAdAppKey},
            {"unit", mAdUnitID},
            {"pool", int(pool)}};
}

const AdCoverParam* PushDataManager::findConvertParam(int position) const {
    auto found = mConvertParams.find(position);
    return found == mConvertParams.end() ? nullptr : &found->second;
}

AdPool* PushDataManager::FindPool(AdType type) {
    auto found = mAdMap.find(type);
    return found == mAdMap.end() ? nullptr : &found->second;
}

AdDetail* PushDataManager::findAdDetail(AdType type, const std::string& network, const std::string& unit) {
    if (AdPool* pool = FindPool(type))
        for (const auto& each : pool->units)
            if (each->mAdPlat == network && each->mAdUnitID == unit) return each.get();
    return nullptr;
}

void PushDataManager::sort() {
    // Sorts the owning pointers, not the units, so an `AdDetail*` held elsewhere stays valid.
    // Finding the best unit first depends on this order.
    for (auto& [type, pool] : mAdMap)
        std::ranges::sort(pool.units, std::ranges::greater(), [](const auto& unit) { return unit->mAdUnitECPM; });
}

bool PushDataManager::checkCanPlayToday(int position, AdType type) {
    AdPool* pool = FindPool(type);
    if (!pool) return false;
    if (type == AdType::AD) {
        const AdCoverParam* cover = findConvertParam(position);
        if (!cover || AdHelper::GetAdPlayedTimesToDayAtPosition(position) >= cover->maxPlayTimeOneDay) return false;
    }
    // One unit with plays left today is enough; whether it is loaded isn't asked.
    return std::ranges::any_of(pool->units, [](const auto& unit) { return AdHelper::isPushItemHasPlayTimeToday(*unit); });
}

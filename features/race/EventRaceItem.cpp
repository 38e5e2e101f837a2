/*
 * Draws neighbours by name, lets their points grow by the hour, and sorts a copy of them together
 * with the player, who enters as the item without a name.
 */
#include "features/race/EventRaceItem.h"

#include "engine/host/Log.h"
#include "features/race/RaceTables.h"
#include "game/core/Globals.h"
#include "game/text/LanguageManager.h"

SAVE_FIELDS(EventRaceItem, Key(0, &R::name), Key(1, &R::score), Key(2, &R::roleIconIndex), Key(3, &R::frameIndex))

void EventRaceItem::Grow(int playerScore, const RaceParamData& by, float bonus, bool isOnline) {
    constexpr float farAhead = 1.5f, percent = 100, slowsAt = 5000;
    // With 1000 points of the player, a neighbour at 1501 rests and one at 1500 still grows.
    if (isOnline && float(playerScore) * farAhead < float(score)) return;
    const RangeF(&shares)[2] = isOnline ? by.online : by.offline;
    // The divisor rises by one with every 5000 points: 4999 gives 1, 5000 gives 2, so growth slows
    // as scores rise.
    const float slow = std::floor(float(score) / slowsAt) + 1;
    // Both from the points before this hour.
    const int own = score <= playerScore ? int((shares[0].Random() + bonus) / percent / slow * float(score)) : 0;
    score += own + int(shares[1].Random() / percent / slow * float(playerScore));
}

std::vector<EventRaceItem> EventRaceItem::Draw(int count) {
    std::vector<RandomNameData> names = RandomNameData::all;
    std::vector<EventRaceItem> items;
    if (int(names.size()) < count) {
        Log::Error("可随机玩家姓名数据太少");
        return items;
    }
    for (int i = 0; i < count; ++i) {
        RandomNameData name = Globals::RemoveRandomElement(names);
        items.push_back({.name = LanguageManager::IsChaineseLanguage() ? name.CN_Name : name.EN_Name});
    }
    return items;
}

std::vector<EventRaceItem> EventRaceItem::Rank(std::vector<EventRaceItem> all, int playerScore) {
    // Put in front before a stable sort, the player stays ahead of those with as many points.
    all.insert(all.begin(), {.score = playerScore});
    std::ranges::stable_sort(all, std::greater(), &EventRaceItem::score);
    int rank = 0;
    for (EventRaceItem& each : all) each.rank = ++rank;
    return all;
}

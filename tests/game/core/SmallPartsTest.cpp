// Small tools that no island uses yet, each with what it must answer.
#include <gtest/gtest.h>

#include "engine/host/Clock.h"
#include "engine/text/Date.h"
#include "game/assets/PrefabDB.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/UberBounds.h"
#include "game/core/time/TimestapUtil.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/save/storage/TvPersistance.h"
#include "game/ui/motion/ParticleManager.h"
#include "tests/game/DataFolder.h"

// Asks small helpers for one answer each and compares texts, so that one table can hold ages,
// names, bounds and keys together. Clock and date are fixed first, since the ages are reckoned
// from now. A second test stores an object on the device and reads it back after a reload.
TEST(SmallParts, AnswerAsTheyShould) {
    constexpr int64_t now = 1'720'008'300;  // 2024-07-03 12:05 UTC
    Clock::Drive(0);
    Date::SetNow(Date::FromUnixSeconds(now));
    auto ago = [](double seconds) { return TimestapUtil::DateStringFromNow(std::to_string(now - int64_t(seconds))); };
    constexpr double day = 86400;
    UberBounds bounds(0, 4, 0, 2);
    // The size of 4 by 2 is kept, so the edges move to 8, 12, 9 and 11; the edge at 12 still
    // counts as inside.
    bounds.CenterOn(10, 10);
    // A week starts after its full length: seven days are still days, eight are a week. Parts are
    // dropped, so 5 hours and 100 seconds give 5 hours, and an age of 0 is shown as one second.
    const std::tuple<const char*, std::string, std::string> cases[] = {
        {"a quarter", ago(91 * day), "3个月前"},
        {"two months", ago(61 * day), "2个月前"},
        {"a month", ago(31 * day), "1个月前"},
        {"two weeks", ago(15 * day), "2周前"},
        {"a week", ago(8 * day), "1周前"},
        {"seven days are no week yet", ago(7 * day), "7天前"},
        {"hours", ago(5 * 3600 + 100), "5小时前"},
        {"minutes", ago(1800), "30分钟前"},
        {"now", ago(0), "1秒前"},
        {"milk", ExtensionUtils::GetIngredientName(IngredientType(0)), "Ingredient_Milk"},
        {"no food", ExtensionUtils::GetIngredientName(IngredientType(8)), ""},
        {"bounds", fmt::format("{} {} {} {}", bounds.Left, bounds.Right, bounds.Bottom, bounds.Top), "8 12 9 11"},
        {"inside them", fmt::format("{} {}", bounds.ContainsX(12), bounds.ContainsY(11.1f)), "true false"},
        {"key of an effect", ParticleManager::GetKey("Sparks", "7"), "7Sparks"},
        {"an unknown template", PrefabRef("Nothing_1").Prefab() ? "there" : "none", "none"},
    };
    for (const auto& [what, answer, wanted] : cases) EXPECT_EQ(answer, wanted) << what;
    Clock::Reset();
}

TEST(SmallParts, KeepWholeValuesOnTheDevice) {
    DataFolder folder;
    TvPersistance::SetObject("marks", std::vector<int>{1, 2, 3});
    Preferences::Reload();
    EXPECT_EQ(TvPersistance::GetObject<std::vector<int>>("marks"), (std::vector<int>{1, 2, 3}));
    // A value of another type gives nothing instead of being converted.
    EXPECT_FALSE(TvPersistance::GetObject<std::string>("marks"));
    TvPersistance::Delete("marks");
    EXPECT_FALSE(TvPersistance::Has("marks"));
    EXPECT_FALSE(TvPersistance::GetObject<int>("marks"));
}

// The dictionary's order and defaults, weighted picks, ranges and pools.
#include <gtest/gtest.h>

#include "game/core/Globals.h"
#include "game/core/ObjectPool.h"
#include "game/core/tables/WeightedPicks.h"

// Pins down the small building blocks of the game by their results: where a dictionary puts its
// entries, how often weighted draws give each outcome, and what bags, pools and single components
// do once something is used up or destroyed. Draws are checked by counting ten thousand of them
// after a fixed seed. Cases that create scene objects reset the scene at their end.
TEST(UberDictionary, ReadsMissingKeysAsDefaultsAndReusesFreedPlaces) {
    UberDictionary<std::string, int> counts("counts", "test");
    // Reading a missing key gives 0 without storing it, or adding A below would throw.
    EXPECT_EQ(counts["A"], 0);
    for (const char* key : {"A", "B", "C", "D"}) counts.Add(key, 1);
    EXPECT_TRUE(counts.Remove("B"));
    EXPECT_TRUE(counts.Remove("C"));
    EXPECT_FALSE(counts.Remove("C"));
    counts.Set("D", 4);  // stays where it is
    counts.Add("E", 5);
    counts.Add("F", 6);
    counts.Add("G", 7);
    // Freed places are used again, the last one first: E takes C's place, F takes B's, and G goes
    // to the end. Code that walks the dictionary can't count on the order of adding.
    EXPECT_EQ(counts.GetKeysAsStrings(), (std::vector<std::string>{"A", "F", "E", "D", "G"}));
    EXPECT_EQ(counts.Values(), (std::vector{1, 6, 5, 4, 7}));
    EXPECT_EQ(counts.Count(), 5);

    // Adding an existing key throws and leaves its value alone. Set is the way to replace one.
    EXPECT_THROW(counts.Add("A", 9), std::invalid_argument);
    EXPECT_EQ(counts["A"], 1);

    UberDictionary<CurrencyID, std::unique_ptr<int>> owned;
    owned.Add(CurrencyID::Stone, std::make_unique<int>(3));
    int* stone = owned[CurrencyID::Stone];
    // A hundred more entries make the storage grow. The pointer handed out before must stay valid,
    // as the number lives on the heap and only its owner moves.
    for (int i = 100; i < 200; ++i) owned.Add(CurrencyID(i), nullptr);
    EXPECT_EQ(owned[CurrencyID::Stone], stone);
    EXPECT_EQ(owned[CurrencyID::Premium], nullptr);
    EXPECT_EQ(owned.GetKeysAsStrings()[0], "Stone");
}

// Draws often enough that each outcome's share shows.
template <class Draw>
static std::map<int, int> Shares(Draw&& draw) {
    // The same seed each time makes the counts repeatable, so a rounded share can't fail now and
    // then.
    Globals::SeedRandom(7);
    std::map<int, int> shares;
    for (int i = 0; i < 10000; ++i) ++shares[draw()];
    // Rounds to the nearest twentieth: 2480 of 10000 draws become (2480 + 250) / 500 = 5. An
    // outcome drawn only a few times stays in the map with share 0, so an impossible one is still
    // noticed.
    for (auto& [outcome, share] : shares) share = (share + 250) / 500;  // in twentieths
    return shares;
}
using ExpectedShares = std::map<int, int>;

TEST(Chance, DrawsKeepTheirBoundsAndWeights) {
    EXPECT_EQ(Shares([] { return RangeI(2, 5).Random(); }), (ExpectedShares{{2, 5}, {3, 5}, {4, 5}, {5, 5}}));
    EXPECT_EQ(Shares([] { return Globals::RandomInt(5, 5); }), (ExpectedShares{{5, 20}}));
    // Numbers of this size are further apart than 1 as floats, so a draw that went through float
    // would merge neighbours. Subtracting 99,999,994 names the five outcomes 1 to 5.
    EXPECT_EQ(Shares([] { return Globals::RandomInt(99'999'995, 99'999'999) - 99'999'994; }),
              (ExpectedShares{{1, 4}, {2, 4}, {3, 4}, {4, 4}, {5, 4}}));
    WeightedList<int> list;
    list.Add(1, 2);
    list.Add(2, 0);
    list.Add(3, 6);
    // The weights 2, 0 and 6 add up to 8, so 1 gets 5 twentieths and 3 gets 15. The value without
    // weight must not come up even once.
    EXPECT_EQ(Shares([&] { return list.GetRandomElementWeighted(); }), (ExpectedShares{{1, 5}, {3, 15}}));
    EXPECT_EQ(Shares([] {
                  return Globals::RandomElementWeighted(std::vector<std::pair<int, float>>{{1, 1}, {2, 3}});
              }),
              (ExpectedShares{{1, 5}, {2, 15}}));
    // The total itself can be drawn and counts for the first value.
    EXPECT_EQ(Shares([] { return WeightI("2_8,3_11").Random(); }), (ExpectedShares{{2, 9}, {3, 11}}));
    // With a total of 0 the only possible draw is the total itself, which goes to the first value.
    EXPECT_EQ(WeightI("5_0").Random(), 5);
    EXPECT_THROW(WeightI("5"), std::invalid_argument);
    EXPECT_EQ(Globals::RandomElementWeighted(std::vector<std::pair<int, float>>{}), 0);
    EXPECT_NEAR(Globals::IntegerNoise(0), -0.2818f, 0.0001f);
}

TEST(ChanceBag, HandsOutEachRemovedPairOnce) {
    ChanceBag<int> bag{{1, 0.1f}, {2, 0.7f}, {3, 0.2f}};
    std::set<int> drawn;
    while (const auto* pair = bag.RandomPair()) {
        // The pair points into the bag, so its item is read before the pair is removed. An empty
        // bag gives a null pair, which ends the loop.
        drawn.insert(pair->Item);
        bag.Remove(pair);
    }
    EXPECT_EQ(drawn, (std::set{1, 2, 3}));
    EXPECT_FALSE(bag.HasElements());
    EXPECT_EQ(bag.Random(), 0);
}

TEST(ObjectPool, SkipsCopiesReturnedTwiceOrDestroyed) {
    SceneObject &home = SceneObject::Create("Pool"), &original = SceneObject::Create("Coin");
    ObjectPool pool(home, original, 2);
    EXPECT_EQ(pool.Count(), 2);
    SceneObject &first = pool.Request(), &second = pool.Request();
    EXPECT_TRUE(first.IsActive());
    pool.Return(first);
    pool.Return(first);
    pool.Return(second);
    // Three returns of two copies leave two in the pool. Counting the first twice would later hand
    // it to two users.
    EXPECT_EQ(pool.Count(), 2);
    first.Destroy();
    EXPECT_EQ(&pool.Request(), &second);
    // The pool is empty by now, so this request makes a further copy rather than bringing back the
    // destroyed one.
    EXPECT_NE(&pool.Request(), &first);
    Scene::Reset();
}

class Lamp : public Component, public SingleMono<Lamp> {
    DESCRIBED(Lamp, Component)
};
DESCRIBE(Lamp)

TEST(SingleMono, FindsTheLivingOneOrMakesIt) {
    EXPECT_FALSE(Lamp::Exists());
    Lamp& placed = SceneObject::Create("Hall").Add<Lamp>();
    EXPECT_EQ(Lamp::Instance(), &placed);
    // Destroys at once, so the lamp is gone without a frame having to pass. The next Instance
    // makes a new object named after its type.
    placed.Object().DestroyNow();
    EXPECT_FALSE(Lamp::Exists());
    EXPECT_EQ(Lamp::Instance()->Object().Name(), "Lamp");
    Scene::Reset();
}

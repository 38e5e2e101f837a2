// What characters order, cook and give.
#include "features/food/FoodIngredientManager.h"
#include "features/food/FoodManager.h"
#include "game/economy/IslandLevels.h"
#include "game/save/records/PlayerRecord.h"
#include "tests/game/objects/IslandTest.h"

namespace {

using FM = FoodManager;

// Drives FoodManager through its static lists and reads the outcome there. UnLockFood opens the
// dishes of a level and changes which ingredients are in use, AddOrder gives a role a dish,
// StartMake takes the ingredients, and EndMake puts the finished dish on the board. The lists
// outlive a test, so the fixture empties them first. One test plays through the levels at random;
// the others set up a case by hand, down to the seeds and ingredients on the board.
class Food : public IslandTest {
protected:
    Food() { Forget(); }
    // As for a new player.
    static void Forget() {
        FM::recordFoodData.clear();
        FM::newFoodIDList.clear();
        FM::PlayerIngredientList.clear();
        FM::PlayerRemoveIngredientList.clear();
        FM::curUnlockFoodID = 0;
        FoodIngredientManager::stock = {};
    }
    static bool IsInUse(IngredientType type) { return std::ranges::count(FM::PlayerIngredientList, type) > 0; }
    static void Serve(int role) {
        std::erase_if(FM::recordFoodData, [&](const FoodDataVO& each) { return each.roleIndex == role; });
    }
    // Asks for all four roles, whoever was served; a role that still has its order keeps it, so
    // the list comes back to four.
    static void Order() {
        for (int role = 0; role < 4; ++role) FM::AddOrder(role);
    }
    static void Restart(const std::function<void()>& meanwhile) {
        SaveData_PlayerData record;
        PlayerShares::Save(record);
        meanwhile();
        PlayerShares::Load(&record);
        FM::GetPlayerIngredientList(*Game::CurrentLevel());
    }
};

// Five hundred players, from the first dish to the last level: each serves as many as it happens.
TEST_F(Food, NobodyWaitsForWhatCantBeHad) {
    // Dishes are numbered from 1, so their count is also the number of the last one.
    const int last = FM::foodDataList[int(FM::foodDataList.Count())].UnLockLevel;
    ASSERT_GT(last, 30);
    for (int player = 0; player < 500; ++player) {
        Forget();
        for (int level = 2; level <= last + 2; ++level) {
            FM::UnLockFood(level);
            // Goes round once more than the number drawn, so a draw of 0 still checks the orders
            // of this level.
            for (int served = Globals::RandomInt(0, 12); served >= 0; --served) {
                Order();
                for (const FoodDataVO& order : FM::recordFoodData)
                    for (const FoodData::Need& need : order.Food().needs)
                        ASSERT_TRUE(IsInUse(need.type)) << order.Food().FoodDefinitionName << " at level " << level;
                // With fewer than four dishes unlocked there may be fewer orders, so their number
                // is checked from the fourth dish on.
                if (FM::curUnlockFoodID >= 4) {
                    ASSERT_EQ(FM::recordFoodData.size(), 4u) << "at level " << level;
                }
                Serve(Globals::RandomInt(0, 3));
            }
        }
        EXPECT_EQ(FM::PlayerIngredientList.size(), 5u);
        EXPECT_EQ(FM::PlayerRemoveIngredientList.size(), 3u);
    }
}

TEST_F(Food, WhatCooksIsServedThoughItsIngredientRetires) {
    const int withRaspberries = FM::foodDataList[10].UnLockLevel;
    FM::UnLockFood(withRaspberries - 1);
    // Two orders that need eggs, one of them already started. When the next level retires eggs,
    // the started one stays and the other is dropped.
    FM::recordFoodData = {{.foodID = 1, .roleIndex = 0, .isStartMakeing = true}, {.foodID = 2, .roleIndex = 1}};
    FM::UnLockFood(withRaspberries);
    EXPECT_FALSE(IsInUse(IngredientType::鸡蛋));
    EXPECT_TRUE(FM::GetFoodVO(0)) << "the eggs are in the pan";
    EXPECT_FALSE(FM::GetFoodVO(1));
    EXPECT_TRUE(FM::isNewIngredient);
    FM::UnLockFood(withRaspberries + 1);
    EXPECT_FALSE(FM::isNewIngredient) << "it came with the level before";
}

TEST_F(Food, AHomeFromBeforeThereWasFoodLearnsItAtOnce) {
    Level& home = *Game::CurrentLevel();
    // Nothing is unlocked after Forget, so the call below has to catch up twelve dishes from the
    // level alone.
    home.curLevel = FM::foodDataList[12].UnLockLevel;
    FM::GetPlayerIngredientList(home);
    EXPECT_EQ(FM::curUnlockFoodID, 12);
    EXPECT_EQ(FM::CropInUse("Factory_Egg_2"), "Factory_Sugar_2") << "nobody asks for eggs any more";
    Order();
    EXPECT_EQ(FM::recordFoodData.size(), 4u);
    home.curLevel = 1;
}

TEST_F(Food, ADishCooksByTheClock) {
    SyncTime::Reset();
    const Date begin{2024, 1, 5, 12};
    Date::SetNow(begin);
    FM::UnLockFood(2);
    FM::AddOrder(0);
    FoodDataVO* order = FM::GetFoodVO(0);
    order->foodID = 2;  // an omelette, of 3 eggs and 2 bottles of milk, in a minute
    // 5 eggs are enough but 1 milk is one too few, so the start fails as a whole. With the second
    // milk it takes 3 eggs and leaves 2, and the repeated StartMake takes no more.
    FoodIngredientManager::AddCount(IngredientType::鸡蛋, 5);
    FoodIngredientManager::AddCount(IngredientType::牛奶, 1);
    EXPECT_FALSE(order->StartMake());
    EXPECT_EQ(FoodIngredientManager::GetIngredientCount(IngredientType::鸡蛋), 5) << "nothing was taken";
    FoodIngredientManager::AddCount(IngredientType::牛奶, 1);
    EXPECT_TRUE(order->StartMake());
    EXPECT_FALSE(order->StartMake());
    EXPECT_EQ(FoodIngredientManager::GetIngredientCount(IngredientType::鸡蛋), 2);

    Date::SetNow(begin.AddSeconds(20));
    EXPECT_EQ(order->RemainTime(), 40);
    Restart([&] { Date::SetNow(begin.AddHours(-2)); });
    // Loading fills the list of orders again, so the pointer from before must not be used.
    order = FM::GetFoodVO(0);
    EXPECT_EQ(order->RemainTime(), 40) << "a clock that is set back lengthens nothing";
    // The clock is still an hour short of begin, but it has moved an hour on since the last load,
    // more than the 40 seconds left.
    Restart([&] { Date::SetNow(begin.AddHours(-1)); });
    order = FM::GetFoodVO(0);
    EXPECT_EQ(order->GetState(), FoodMakeState::Ready);

    FillBoard(0);
    EXPECT_FALSE(FM::EndMake(0));
    EXPECT_TRUE(FM::GetFoodVO(0)) << "it waits for room";
    First("Test_Wall").DestroyDrawnObject();
    Frames(2);
    EXPECT_TRUE(FM::EndMake(0));
    Frames(2);
    EXPECT_EQ(Count("Food_Omelette"), 1);
    EXPECT_FALSE(FM::GetFoodVO(0));
}

TEST_F(Food, SeedsBecomeTheCropsThatAreNeeded) {
    auto caught = [&] {
        DrawnObject* seed = DrawnObject::Create("FloatingSeed_Flying_Root");
        seed->SetRootPosition(Place(0, 0).Center);
        Frames(3);
        seed->Tapped();
        EXPECT_TRUE(UntilRest());
        // Takes the first object as the crop, which is right while the board holds nothing else;
        // so the crop is destroyed before the next catch.
        DrawnObject* crop = DrawnObject::GetAllDrawnObjects().at(0);
        std::string name = crop->Definition->PrefabName;
        crop->DestroyDrawnObject();
        Frames(2);
        return name;
    };
    EXPECT_FALSE(caught().starts_with("Factory_")) << "there is no food yet";
    FM::PlayerIngredientList = {IngredientType::鸡蛋};
    EXPECT_EQ(caught(), "Factory_Egg_1");
}

TEST_F(Food, ATapCollectsAllIngredients) {
    Put("Ingredient_Egg", 0, 0).Tapped();
    Put("Ingredient_Egg", 1, 0);
    Put("Ingredient_Milk", 2, 0);
    // The first egg went with its own tap. This tap takes the egg itself, the other egg and the
    // milk: 3 eggs and 1 milk in all.
    Put("Ingredient_Egg", 3, 0).Tapped();
    Frames(2);
    EXPECT_EQ(Count("Ingredient_Egg") + Count("Ingredient_Milk"), 0);
    EXPECT_EQ(FoodIngredientManager::GetIngredientCount(IngredientType::鸡蛋), 3);
    EXPECT_EQ(FoodIngredientManager::GetIngredientCount(IngredientType::牛奶), 1);
}

}  // namespace

/*
 * Checks that a key keeps its first value in a factory and in the container of factories, and that
 * a queue hands out its entries in the order they came.
 */
#include "game/core/framework/Factories.h"

#include <gtest/gtest.h>

#include "game/core/framework/ConcurrentQueue.h"

TEST(FactoriesTest, TheFirstOfAKeyStays) {
    auto factory = std::make_shared<AbstractFactory<int, int>>();
    factory->Add(1, std::make_shared<int>(5));
    // Before Init an added value is dropped, so the count stays 0.
    EXPECT_EQ(factory->Count(), 0);
    factory->Init(false);
    for (int value : {5, 6}) factory->Add(1, std::make_shared<int>(value));
    EXPECT_EQ(*factory->Get(1), 5);
    EXPECT_TRUE(FactoryContainer::Register("numbers", factory, false));
    EXPECT_FALSE(FactoryContainer::Register("numbers", std::make_shared<AbstractFactory<int, int>>(), false));
    // The refused second factory didn't replace the first, which comes back here.
    EXPECT_EQ(FactoryContainer::Remove("numbers"), factory);
    EXPECT_EQ(FactoryContainer::Size(), 0);
}

TEST(FactoriesTest, TheQueueKeepsItsOrder) {
    ConcurrentQueue<int> queue({1, 2});
    queue.Enqueue(3);
    EXPECT_EQ(queue.CopyToArray(), (std::vector{1, 2, 3}));
    EXPECT_EQ(queue.Dequeue(), 1);
    queue.Clear();
    // An empty queue throws at once instead of waiting for an entry.
    EXPECT_THROW(queue.Dequeue(), std::out_of_range);
}

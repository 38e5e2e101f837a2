// Gives what was paid for. Whatever way a purchase is confirmed, it ends here: a pack of either table, whole or not at
// all. What shops and dialogs show afterwards gives nothing.
//
//     static const bool joined = PaidGoods::Join("BattlePass", [](const Order&) { pass.Open(); });
//
// Some packs have an effect beside their goods. Such a pack is sold once its feature has joined.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/core/time/SyncTime.h"
#include "game/economy/ItemData.h"

struct Order {
    std::string pack;             // its id in either table
    std::string boughtOn = {};    // the island; empty when that isn't known any more
    Date paidAt = TvDate::Now();  // on the player's clock; his letter may be older than today
};

class PaidGoods {
public:
    // An id that ends with "*" stands for all that begin so. Who gives things of his own tells whether they exist.
    // Several may join for a pack. When one throws nothing else is given, and the rest comes another time.
    static bool Join(std::string pack, std::function<void(const Order&)> effect,
                     std::function<bool(const std::string& pack)> canGive = {});

    // Its goods exist, and whoever it has an effect on is there.
    static bool CanGive(const std::string& pack);
    // The same, and that now is the time.
    static bool CanGiveNow(const Order& order);
    // All of them; false when nothing was given. Call it between two saves only: what it gives is saved together.
    static bool Give(const std::vector<Order>& orders);
    static bool GivePack(const std::string& pack) { return Give({{pack}}); }
    // By the numbers from 301 on with which the publisher gives some of them; empty for any other.
    static std::string PackOfItem(int itemId);

    // Goods arrive once the player's game is read, and never between two scenes.
    static bool IsTime();
};

// What the tasks of each list count. Tables name the members, or their numbers.
#pragma once

#include "engine/scene/Enumeration.h"

ENUMERATION(DailyTaskType,  //
            None,
            抓住漂浮物,      // what drifts by
            商店购买物品,    // buy in the shop
            收集金币,        // collect coins
            投喂动物,        // feed animals
            幸运抽奖,        // lottery
            任意合并一次,    // any merge
            向工人求助,      // hire workers
            使用金币,        // spend coins
            使用绿钞,        // spend gems
            金币抽奖,        // lottery for coins
            绿钞抽奖,        // lottery for gems
            室外摆放,        // furnish outdoors
            室内摆放,        // furnish indoors
            收获气球增益,    // harvest the balloon's boost
            收获体力树,      // the energy tree
            收获摇钱树,      // the coin tree
            收获体力增益,    // the energy boost
            收获绿钞加工厂)  // the gem works

// As the next, these are the ids of the tasks.
ENUMERATION(WeeklyTaskType,  //
            None,
            幸运抽奖,          // lottery
            商店领取免费礼盒,  // the shop's free box
            使用彩虹石,        // rainbow stones
            商店购买物品,      // buy in the shop
            采集建筑,          // harvest buildings
            合成顶级风车,      // merge the largest pinwheel
            使用钞票,          // spend gems
            完成五合操作,      // merge by fives
            派遣工人,          // send workers
            消耗超级工人,      // use super workers
            使用金币,          // spend coins
            收集食材,          // collect ingredients
            打开种子袋,        // open bags of seeds
            投喂动物,          // feed animals
            获得投喂宝箱)      // boxes for feeding

ENUMERATION(NewbieTaskType,  //
            None,
            唤醒角色1,          // wake a character
            累计登录两天,       // come on two days
            合成两名工人,       // merge two workers
            挖光两个资源,       // dig out two places
            完成订单1,          // an order
            获得两个礼盒,       // get two gift boxes
            打开两个礼盒,       // open two gift boxes
            解锁建筑地基,       // free a foundation
            解开迷雾,           // lift fog
            采集5个马铃薯,      // five potatoes
            完成主线任务,       // a mission
            采集任意资源,       // dig anywhere
            完成订单2,          // a second order
            唤醒角色2,          // wake the second character
            幸运抽奖,           // lottery
            采集任意资源2,      // dig anywhere again
            任意合并一次,       // any merge
            完成建造,           // build a house
            完成主线任务2,      // a second mission
            打开礼盒,           // open a gift box
            合并农作物,         // merge crops
            完成订单3,          // a third order
            抓住漂浮物,         // what drifts by
            建造邮局车,         // build the mail van
            开采矿藏,           // mine
            合成资源,           // merge resources
            采集任意资源3,      // dig anywhere once more
            打开宝藏,           // open a treasure
            一次合并五个风车1,  // five pinwheels at once
            消费一名超级工人,   // use a super worker
            幸运抽奖2,          // lottery again
            消耗体力,           // spend energy
            一次合并五个风车2,  // five pinwheels at once, again
            采集建筑,           // harvest buildings
            派遣工人,           // send workers
            使用金币,           // spend coins
            全部完成)           // all done

ENUMERATION(TaskGuideType,  //
            None,
            五合二合成2个铜币,              // two copper coins of five
            收集5个漂浮物,                  // five drifting things
            五合二合成2把钥匙,              // two keys of five
            五合二合成2个银币,              // two silver coins of five
            合成一个大礼包,                 // merge a large parcel
            挖掘3次稻草资源车,              // dig the hay cart three times
            五合二合成2个资源堆,            // two heaps of five
            收集农作物,                     // harvest crops
            完成一个农场的建造,             // build a farm
            使用农场回收资源,               // harvest the farm
            使用超级工人完成3个建筑的修建,  // three buildings with super workers
            使用合成石合成7级农场的建造)    // the seventh farm with a rainbow stone

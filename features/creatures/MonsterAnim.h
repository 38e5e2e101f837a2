// How a dragon moves at its work.
#pragma once

class Monster;

class MonsterAnim {
public:
    static void PlayHarvest(Monster& dragon);
    static void StopHarvest(Monster& dragon);
    // It hammers from all sides, and what it works on flashes.
    static void PlayBuild(Monster& dragon);
    static void StopBuild(Monster& dragon);
};
